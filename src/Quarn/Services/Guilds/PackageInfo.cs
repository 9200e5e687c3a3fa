namespace Quarn.Qdk.Services.Guilds;

public static class PackageInfo
{
    public const string PackageName = "Quarn.Qdk.Services.Guilds";
    public const string PackageVersion = "2.3.2";
}
