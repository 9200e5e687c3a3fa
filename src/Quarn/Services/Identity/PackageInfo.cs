namespace Quarn.Qdk.Services.Identity;

public static class PackageInfo
{
    public const string PackageName = "Quarn.Qdk.Services.Identity";
    public const string PackageVersion = "5.1.2";
}
