/*
 * Holds the package's name and version as compile-time constants.
 */
namespace Quarn.Metrics.QTrack;

public static class PackageInfo
{
    public const string PackageName = "Quarn.Metrics.QTrack";
    public const string PackageVersion = "2.1.2";
}
