using Spirefold.Engine;
using NativeHandle = Quarn.Ads.NativeInterface.NativeHandle;

namespace Quarn.Ads;

/// <summary>
/// A place for advertisements. One that was made before the session started has no native object: it does nothing. Callbacks reach a
/// placement only while somebody holds it, and until it is disposed.
/// </summary>
public abstract class AdPlacement : IDisposable
{
    private static readonly PerHost<WeakReferenceMap<AdPlacement>> Existing = new(static () => new WeakReferenceMap<AdPlacement>());

    private readonly string destroyMethod;
    private bool disposed;

    protected AdPlacement(NativeHandle handle, string destroyMethod)
    {
        (Handle, this.destroyMethod) = (handle, destroyMethod);
        Existing.Value.Add(handle, this);
    }

    public event EventHandler? AdDisplayed;

    public event EventHandler? AdClicked;

    public event EventHandler? AdFailedToDisplay;

    /// <summary>With the stage at which memory was too short.</summary>
    public event Action<object, string>? AdFailedMemoryThreshold;

    public NativeHandle Handle { get; }

    public void Dispose()
    {
        if (!disposed)
        {
            disposed = true;
            NativeInterface.CallFor(Handle, destroyMethod);
            Existing.Value.Remove(Handle);
        }
    }

    /// <param name="message">The native object's hash code and, for some events, a colon and a value.</param>
    internal static void RaiseEventForNativeMessage<TPlacement>(string message, AdEvent adEvent)
        where TPlacement : AdPlacement
    {
        var parts = message.Split(':');
        if (NativeHandle.CreateWithNativeMessage(parts[0]) is { } handle && Existing.Value.Get(handle) is TPlacement placement)
        {
            placement.Raise(adEvent, parts.ElementAtOrDefault(1) ?? "");
        }
    }

    internal virtual void Raise(AdEvent adEvent, string value)
    {
        switch (adEvent)
        {
            case AdEvent.Displayed:
                Raise(AdDisplayed);
                break;
            case AdEvent.Clicked:
                Raise(AdClicked);
                break;
            case AdEvent.FailedToDisplay:
                Raise(AdFailedToDisplay);
                break;
            case AdEvent.FailedMemoryThreshold:
                AdFailedMemoryThreshold?.Invoke(this, value);
                break;
        }
    }

    protected static NativeHandle Create(string method, string? slotName) =>
        slotName is null ? NativeHandle.Zero : NativeInterface.Create(method, NativeBridge.Activity, slotName);

    protected void Raise(EventHandler? handler) => handler?.Invoke(this, EventArgs.Empty);
}

internal enum AdEvent
{
    Loaded,
    Displayed,
    Clicked,
    Dismissed,
    Skipped,
    FailedToLoad,
    FailedToDisplay,
    FailedMemoryThreshold,
}
