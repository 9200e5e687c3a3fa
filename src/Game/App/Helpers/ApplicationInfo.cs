/*
 * Takes the build number from the end of the application version.
 */
using System.Globalization;
using Spirefold.Engine;

namespace Spirefold;

public static class ApplicationInfo
{
    /// <summary>The build's number: the last one of the version.</summary>
    public static long Version => GetBuild(Device.ApplicationVersion);

    internal static long GetBuild(string version)
    {
        // "1.4.207" gives 207; without a dot LastIndexOf is -1, so the whole string is parsed.
        var build = version[(version.LastIndexOf('.') + 1)..];
        return long.TryParse(build, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new ArgumentException($"Unable to parse build version string into an integer! {build}");
    }
}
