/*
 * Constants with this package's name and version, compiled into whatever uses them.
 */
namespace Quarn.Qdk.Services.Storage;

public static class PackageInfo
{
    public const string PackageName = "Quarn.Qdk.Services.Storage";
    public const string PackageVersion = "1.2.2";
}
