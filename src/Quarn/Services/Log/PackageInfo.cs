namespace Quarn.Qdk.Services.Log;

public static class PackageInfo
{
    public const string PackageName = "Quarn.Qdk.Services.Log";
    public const string PackageVersion = "2.1.2";
}
