/*
 * Answers the calls of NativeInterface where there is no advertising library. NativeInterface
 * registers this class and its nested ones under the native class names, and a call such as
 * "isStarted" corresponds to IsStarted here. Start reports a failure through the usual message
 * path, queries answer false or null, and the setters do nothing. Because the Create methods
 * answer null, calls about an advertisement stop in CallFor, so "showBannerAd" needs no
 * counterpart here.
 */
using Spirefold.Engine;

namespace Quarn.Ads;

/// <summary>Nobody supplies a desktop with advertisements: no session begins, and nothing is ever available. Each method has its native name.</summary>
internal sealed class NoAdvertising
{
    /// <summary>
    /// Posted because Receive has to run on the main thread. RaiseEventForNativeMessage divides the
    /// text at the colon into SDK.qade and the sentence, which must therefore contain no colon of
    /// its own. A null appId doesn't come this far, as StartAdsRunner checks it.
    /// </summary>
    public static void Start(object activity, object authorization, string appId, int clientId, object context, object options) =>
        MainThread.Post(static () => NativeInterface.MessageReceiver?.Receive(
            "OnSessionStartFailure", $"{nameof(AdsRunner.SDK.qade)}:There are no advertisements on this device."));

    public static void StartStandInAdLoad(object activity)
    {
    }

    public static void Pause()
    {
    }

    public static void Resume()
    {
    }

    public static bool IsStarted() => false;

    public static bool IsPaused() => false;

    public static void SetEnvironment(string environment)
    {
    }

    public static string? Version() => null;

    public static void EnableLog(bool isEnabled)
    {
    }

    public static void EnableMemoryLog(bool isEnabled)
    {
    }

    /// <summary>
    /// AdsRunner keeps the setting itself, so its getter still gives back what was set.
    /// </summary>
    public static void EnableMemoryThreshold(bool isEnabled)
    {
    }

    public static void SetMemoryThresholdValue(long value)
    {
    }

    public static object? CreateBannerView(object activity, string slotName) => null;

    public static object? CreateInterstitialAd(object activity, string slotName) => null;

    public static object? CreatePrestitialAd(object activity, string slotName) => null;

    public static object? CreateRewardedAd(object context, string slotName) => null;

    /// <summary>
    /// The loader gets a handle without an object, and LoadCustomContent then returns without a
    /// call or an event.
    /// </summary>
    public static object? CreateCustomContentLoader() => null;

    /// <summary>
    /// With null, a hash code in a message leads to NoReward, and in the same way to NoCredit
    /// below.
    /// </summary>
    public static object? GetRewardFromMap(int hash) => null;

    public static object? GetCreditFromMap(int hash) => null;

    /// <summary>
    /// Custom content is named by its id, not by a native object, so CallFor doesn't hold these
    /// calls back and they arrive here.
    /// </summary>
    public static void DestroyCustomContent(string lineItemId)
    {
    }

    public static void TrackDisplayedCustomContent(string lineItemId)
    {
    }

    public static void TrackFailedToDisplayCustomContent(string lineItemId, string message)
    {
    }

    public static void TrackClickedCustomContent(string lineItemId, string url)
    {
    }

    public static void TrackAndHandleClickedCustomContent(string lineItemId, string url)
    {
    }

    internal sealed class Authorization
    {
        /// <summary>
        /// StartAdsRunner asks for this before it looks at appId, which can therefore be null.
        /// </summary>
        public static Authorization GetSharedInstance(string? appId) => new();
    }

    /// <summary>Forgets what it is told.</summary>
    internal sealed class TargetingContext
    {
        /// <summary>
        /// NativeHandle's constructor calls "hashCode" on the object it wraps, and this answers.
        /// </summary>
        public int HashCode() => GetHashCode();

        public void SetAppNetworkUserId(string value)
        {
        }

        public void SetPlayerId(string value)
        {
        }

        public void SetQLiveId(string value)
        {
        }

        public void SetQLiveToken(string value)
        {
        }

        public void SetFacebookId(string value)
        {
        }

        public void SetFacebookToken(string value)
        {
        }

        public void SetHvlId(string value)
        {
        }

        public void SetHvlToken(string value)
        {
        }

        public void SetUserAuthInfo(string snId, string snQid, string snAuthToken)
        {
        }

        public void AddGlobalTargetingParameter(string key, string value)
        {
        }

        public void RemoveGlobalTargetingParameter(string key)
        {
        }

        public void RemoveAllGlobalTargetingParameters()
        {
        }
    }

    /// <summary>Forgets what it is told.</summary>
    internal sealed class ConfigOptions
    {
        public int HashCode() => GetHashCode();

        public void SetDevelopmentModeEnabled(bool value)
        {
        }

        public void SetBannerHiddenLoadEnabled(bool value)
        {
        }

        public void SetStandInAdLoadEnabled(bool value)
        {
        }

        public void SetAdaptiveRotateEnabled(bool value)
        {
        }

        public void SetContinueLoadingEnabled(bool value)
        {
        }

        public void SetMopubTracingEnabled(bool value)
        {
        }

        public void SetMoatEnabled(bool value)
        {
        }

        public void SetAmazonPrebidEnabled(bool value)
        {
        }
    }
}
