/*
 * Forwards switches to the native options object as soon as they are set. Each setter passes its
 * native method's name to Set, which calls it on the object in Handle. No value is kept here, so
 * the properties can't be read back.
 */
using Spirefold.Engine;

namespace Quarn.Ads;

/// <summary>The library's switches. One that isn't set keeps the library's own value.</summary>
public sealed class AdClientConfigOptions
{
    public bool DevelopmentModeEnabled
    {
        set => Set("setDevelopmentModeEnabled", value);
    }

    public bool BannerHiddenLoadEnabled
    {
        set => Set("setBannerHiddenLoadEnabled", value);
    }

    public bool StandInAdLoadEnabled
    {
        set => Set("setStandInAdLoadEnabled", value);
    }

    /// <summary>
    /// The native name lacks the word Banner, so it can't be derived from the property's name.
    /// </summary>
    public bool AdaptiveBannerRotateEnabled
    {
        set => Set("setAdaptiveRotateEnabled", value);
    }

    public bool ContinueLoadingI12Enabled
    {
        set => Set("setContinueLoadingEnabled", value);
    }

    public bool MopubTracingEnabled
    {
        set => Set("setMopubTracingEnabled", value);
    }

    public bool MoatEnabled
    {
        set => Set("setMoatEnabled", value);
    }

    public bool AmazonPrebidEnabled
    {
        set => Set("setAmazonPrebidEnabled", value);
    }

    internal NativeInterface.NativeHandle Handle { get; } = new(new NativeObject(NativeInterface.ClientConfigOptionsClass));

    /// <summary>
    /// Without a native object the call is skipped and the value is lost.
    /// </summary>
    private void Set(string method, bool value) => Handle.NativeObject?.Call(method, value);
}
