/*
 * Holds the finder package's name and version as compile-time constants.
 */
namespace Quarn.Qdk.Services.Finder;

public static class PackageInfo
{
    public const string PackageName = "Quarn.Qdk.Services.Finder";
    public const string PackageVersion = "1.1.2";
}
