/*
 * Gathers identifiers from three sources: constants, the current GameEnvironment and the build
 * settings. Properties with an initializer are worked out once, when the class is initialized, and
 * keep that value. Those written with an arrow ask their source at each read.
 */
using System.Globalization;
using Quarn.Core.Platform;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>What the online services know this game by.</summary>
public static class QuarnConstants
{
    public const string ComplianceUrl = "compliance/v1/apps";
    public const string SupportDeskGameTag = "brindle_match";
    public const string IAPCallbackSceneObjectName = "InAppPurchase";
    public const string Platform = "android";
    public const string GameSkuId = "1235";
    public const string Amazon = "Amazon";
    public const string DLCBuildNumber = "";
    public const long AppVersionRequiredByCloudSync = 1;

    /// <summary>Manifests that require another one are ignored.</summary>
    public const long AppVersionRequiredByDLC = 0;

    public const PushNotificationPlatform PushNotifPlatform = PushNotificationPlatform.Gcm;

    public static string MobileReleasedVersion => Device.ApplicationVersion;

    /// <summary>
    /// Formatted with the invariant culture, so the player's language cannot alter the digits or
    /// sign of the id.
    /// </summary>
    public static string AppId { get; } = GameEnvironment.Current.QuarnAppId.ToString(CultureInfo.InvariantCulture);

    public static string FacebookAppId { get; } = GameEnvironment.Current.FacebookAppId.ToString(CultureInfo.InvariantCulture);

    public static string FacebookAppNamespace => GameEnvironment.Current.FacebookAppNamespace;

    public static string BundleId => GameEnvironment.Current.BundleId;

    /// <summary>Never log it.</summary>
    public static string IapClientKey => GameEnvironment.Current.QuarnIapClientKey;

    public static string GooglePublicKey => BuildSettings.Get("STORE_PUBLIC_KEY") ?? "";

    /// <summary>
    /// Static initializers run from top to bottom, so this must stay below AppId, or the text would
    /// begin with the hyphen. Without a project number it ends with the hyphen.
    /// </summary>
    public static string PushNotifProduct { get; } = $"{AppId}-{BuildSettings.Get("PUSH_PROJECT_NUMBER")}";

    public static string DeviceName => Device.Model;
}
