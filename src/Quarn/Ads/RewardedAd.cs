using Spirefold.Engine;
using NativeHandle = Quarn.Ads.NativeInterface.NativeHandle;

namespace Quarn.Ads;

/// <summary>Who watches it to the end gets a reward. It ends with <see cref="AdDismissedWithResult"/>, never with the plain event.</summary>
public sealed class RewardedAd(string? slotName) : PrecachedAd(CreateForApplication(slotName), "destroyRewardedAd")
{
    /// <summary>Whether the reward was earned.</summary>
    public event Action<object, bool>? AdDismissedWithResult;

    public override bool Available => NativeInterface.CallFor<bool>(Handle, "isAvailable");

    public string? OfferImageUrl => NativeInterface.CallFor<string>(Handle, "getOfferImageURL");

    public Reward? Reward =>
        NativeInterface.CallFor<NativeObject>(Handle, "getReward") is { } reward ? Reward.FindOrCreateReward(new NativeHandle(reward)) : null;

    public override void Precache() => NativeInterface.CallFor(Handle, "precacheRewardedAd");

    public override void Show() => NativeInterface.CallFor(Handle, "showRewardedAd", NativeBridge.Activity);

    /// <summary>Tells the supplier that the player had the choice.</summary>
    public void DidOfferAd() => NativeInterface.CallFor(Handle, "didOfferAd");

    public void DidNotOfferAd() => NativeInterface.CallFor(Handle, "didNotOfferAd");

    internal override void Raise(AdEvent adEvent, string value)
    {
        if (adEvent == AdEvent.Dismissed)
        {
            AdDismissedWithResult?.Invoke(this, value == "1");
        }
        else
        {
            base.Raise(adEvent, value);
        }
    }

    private static NativeHandle CreateForApplication(string? slotName) => slotName is null
        ? NativeHandle.Zero
        : NativeInterface.Create("createRewardedAd", NativeBridge.Activity.Call<NativeObject>("getApplicationContext"), slotName);
}
