namespace Quarn.Ads;

/// <summary>Something else than an advertisement in an advertisement's place: the game shows it, and tells what became of it.</summary>
public sealed class CustomContent(string lineItemId, string slotName, string jsonPayload) : IDisposable
{
    private bool disposed;

    public string LineItemId { get; } = lineItemId;

    public string SlotName { get; } = slotName;

    public string JSONPayloadString { get; } = jsonPayload;

    public void TrackDisplayed() => NativeInterface.Call("trackDisplayedCustomContent", LineItemId);

    public void TrackFailedToDisplay(string message) => NativeInterface.Call("trackFailedToDisplayCustomContent", LineItemId, message);

    public void TrackClicked(string url) => NativeInterface.Call("trackClickedCustomContent", LineItemId, url);

    /// <summary>The loader tells whether the address could be opened.</summary>
    public void TrackAndHandleClicked(string url) => NativeInterface.Call("trackAndHandleClickedCustomContent", LineItemId, url);

    public void Dispose()
    {
        if (!disposed)
        {
            disposed = true;
            NativeInterface.Call("destroyCustomContent", LineItemId);
        }
    }
}
