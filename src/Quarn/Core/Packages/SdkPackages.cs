namespace Quarn.Core.Util;

/// <summary>The packages that the services know this library by. Another one is a line here.</summary>
public static class SdkPackages
{
    /// <summary>By the name of the package, which is that of its namespace.</summary>
    public static IReadOnlyDictionary<string, string> Versions { get; } = new Dictionary<string, string>
    {
        [QLogger.PackageInfo.PackageName] = QLogger.PackageInfo.PackageVersion,
        [Quarn.Qdk.Services.Identity.PackageInfo.PackageName] = Quarn.Qdk.Services.Identity.PackageInfo.PackageVersion,
        [Quarn.Qdk.Services.Storage.PackageInfo.PackageName] = Quarn.Qdk.Services.Storage.PackageInfo.PackageVersion,
        [Quarn.Qdk.Services.Profile.PackageInfo.PackageName] = Quarn.Qdk.Services.Profile.PackageInfo.PackageVersion,
        [Quarn.Qdk.Services.Finder.PackageInfo.PackageName] = Quarn.Qdk.Services.Finder.PackageInfo.PackageVersion,
        [Quarn.Qdk.Services.Track.PackageInfo.PackageName] = Quarn.Qdk.Services.Track.PackageInfo.PackageVersion,
        [Quarn.Qdk.Services.Log.PackageInfo.PackageName] = Quarn.Qdk.Services.Log.PackageInfo.PackageVersion,
        [Quarn.Qdk.Services.Guilds.PackageInfo.PackageName] = Quarn.Qdk.Services.Guilds.PackageInfo.PackageVersion,
        [Quarn.Qdk.Services.Conversation.PackageInfo.PackageName] = Quarn.Qdk.Services.Conversation.PackageInfo.PackageVersion,
        [Quarn.Qdk.Services.Vantle.PackageInfo.PackageName] = Quarn.Qdk.Services.Vantle.PackageInfo.PackageVersion,
        [Quarn.Qdk.Services.Vantle.GuildsPackageInfo.PackageName] = Quarn.Qdk.Services.Vantle.GuildsPackageInfo.PackageVersion,
        [Quarn.Qdk.Services.Vantle.ConversationPackageInfo.PackageName] = Quarn.Qdk.Services.Vantle.ConversationPackageInfo.PackageVersion,
        [Quarn.Metrics.Analytics.PackageInfo.PackageName] = Quarn.Metrics.Analytics.PackageInfo.PackageVersion,
        [Quarn.Metrics.QTrack.PackageInfo.PackageName] = Quarn.Metrics.QTrack.PackageInfo.PackageVersion,
    };
}
