/*
 * Places, shows and hides a banner by passing its native object to the library.
 */
using Spirefold.Engine;

namespace Quarn.Ads;

/// <summary>A strip beside the game.</summary>
public sealed class BannerAd(string? slotName) : AdPlacement(Create("createBannerView", slotName), "destroyBannerAd")
{
    public void SetPosition(int x, int y, int width, int height)
    {
        // The native method wants the activity before the banner, so CallFor, which puts the
        // object first, doesn't fit.
        if (Handle.NativeObject is { } banner)
        {
            NativeInterface.Call("setFrame", NativeBridge.Activity, banner, x, y, width, height);
        }
    }

    public void Show() => NativeInterface.CallFor(Handle, "showBannerAd");

    public void Hide() => NativeInterface.CallFor(Handle, "hide");
}
