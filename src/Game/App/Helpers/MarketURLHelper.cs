/*
 * Maps a platform to the setting that holds its market address, then reads that setting from the
 * database passed in. An unlisted platform is logged as a warning.
 */
using Quarn.Core.Platform;
using Quarn.Core.QLogger;

namespace Spirefold;

/// <summary>Where newer versions of the game are to be had.</summary>
public static class MarketURLHelper
{
    private static readonly LoggerBase Log = LoggerFactory.Instance.ForName(nameof(MarketURLHelper));

    private static readonly Dictionary<Platform, SettingName> Markets = new()
    {
        [Platform.iOS] = Settings.IosMarketUrl,
        [Platform.Android] = Settings.AndroidMarketUrl,
        [Platform.Amazon] = Settings.AmazonMarketUrl,
    };

    /// <summary>Empty for a platform without a market.</summary>
    public static string GetPlatformMarketURL(Platform platform, IProtoDatabase protoDB)
    {
        if (Markets.TryGetValue(platform, out var setting))
        {
            // A missing setting also gives an empty text, but without the warning, as the platform
            // itself is known.
            return protoDB.GetSetting(setting)?.stringValue ?? "";
        }

        Log.Warn("There is no market url for platform - {0}", platform);
        return "";
    }
}
