/*
 * Names the package; TrackAppLoadIdProvider reports the version as "qdk_version".
 */
namespace Quarn.Qdk.Services.Track;

public static class PackageInfo
{
    public const string PackageName = "Quarn.Qdk.Services.Track";
    public const string PackageVersion = "2.4.2";
}
