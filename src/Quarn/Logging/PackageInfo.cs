/*
 * Constants with the package's name and version, fixed when callers are compiled.
 */
namespace Quarn.Core.QLogger;

public static class PackageInfo
{
    public const string PackageName = "Quarn.Core.QLogger";
    public const string PackageVersion = "2.1.1";
}
