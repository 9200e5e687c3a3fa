/*
 * Names the analytics package and its version as compile-time constants.
 */
namespace Quarn.Metrics.Analytics;

public static class PackageInfo
{
    public const string PackageName = "Quarn.Metrics.Analytics";
    public const string PackageVersion = "3.0.2";
}
