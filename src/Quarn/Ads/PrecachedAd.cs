/*
 * Gives full-screen advertisements their shared events and maps the library's callbacks to them.
 * Call Precache, wait for AdLoaded or for Available to turn true, then call Show. The subclasses
 * here supply the native method names, and CallFor adds their Handle to each call.
 */
using NativeHandle = Quarn.Ads.NativeInterface.NativeHandle;

namespace Quarn.Ads;

/// <summary>An advertisement that fills the screen. It is loaded before it is shown.</summary>
public abstract class PrecachedAd : AdPlacement
{
    /// <summary>
    /// Private protected, so a subclass has to be in this assembly. It passes the name of the
    /// native method that destroys its kind.
    /// </summary>
    private protected PrecachedAd(NativeHandle handle, string destroyMethod)
        : base(handle, destroyMethod)
    {
    }

    public event EventHandler? AdLoaded;

    public event EventHandler? AdDismissed;

    public event EventHandler? AdSkipped;

    public event EventHandler? AdFailedToLoad;

    public abstract bool Available { get; }

    public abstract void Precache();

    public abstract void Show();

    /// <summary>
    /// Four events are raised here, without the value. Others, such as Clicked, go to AdPlacement
    /// through the default branch.
    /// </summary>
    internal override void Raise(AdEvent adEvent, string value)
    {
        switch (adEvent)
        {
            case AdEvent.Loaded:
                Raise(AdLoaded);
                break;
            case AdEvent.Dismissed:
                Raise(AdDismissed);
                break;
            case AdEvent.Skipped:
                Raise(AdSkipped);
                break;
            case AdEvent.FailedToLoad:
                Raise(AdFailedToLoad);
                break;
            default:
                base.Raise(adEvent, value);
                break;
        }
    }
}

/// <summary>Between two scenes.</summary>
public sealed class InterstitialAd(string? slotName) : PrecachedAd(Create("createInterstitialAd", slotName), "destroyInterstitialAd")
{
    /// <summary>
    /// False when the handle has no native object, since CallFor then answers with the default and
    /// makes no call.
    /// </summary>
    public override bool Available => NativeInterface.CallFor<bool>(Handle, "isInterstitialAdAvailable");

    public string? OfferImageUrl => NativeInterface.CallFor<string>(Handle, "getOfferImageURL");

    public override void Precache() => NativeInterface.CallFor(Handle, "precacheInterstitialAd");

    public override void Show() => NativeInterface.CallFor(Handle, "showInterstitialAd");
}

/// <summary>Before the game begins.</summary>
public sealed class PrestitialAd(string? slotName) : PrecachedAd(Create("createPrestitialAd", slotName), "destroyPrestitialAd")
{
    public override bool Available => NativeInterface.CallFor<bool>(Handle, "isPrestitialAdAvailable");

    public override void Precache() => NativeInterface.CallFor(Handle, "precachePrestitialAd");

    public override void Show() => NativeInterface.CallFor(Handle, "showIfAvailable");
}
