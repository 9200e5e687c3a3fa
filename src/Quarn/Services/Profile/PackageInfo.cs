namespace Quarn.Qdk.Services.Profile;

public static class PackageInfo
{
    public const string PackageName = "Quarn.Qdk.Services.Profile";
    public const string PackageVersion = "0.2.2";
}
