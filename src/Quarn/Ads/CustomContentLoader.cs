/*
 * Asks the native library for custom content for a slot and reports the outcome as events.
 * LoadCustomContent sends the request. Answers reach the static On methods as one text divided by
 * bars, which starts with the loader's hash code. Find uses that code to get the loader from
 * ExistingLoaders, and the remaining parts become the event's arguments. Read turns each loaded
 * item into a CustomContent.
 */
using System.Text;
using Quarn.Core.QLogger;
using Spirefold.Engine;
using NativeHandle = Quarn.Ads.NativeInterface.NativeHandle;

namespace Quarn.Ads;

/// <summary>Loads what a supplier has for a place of the game's own. What it loaded outlives it.</summary>
public sealed class CustomContentLoader : IDisposable
{
    private static readonly PerHost<WeakReferenceMap<CustomContentLoader>> ExistingLoaders = new(static () => new WeakReferenceMap<CustomContentLoader>());

    private bool disposed;

    public CustomContentLoader()
    {
        Handle = NativeInterface.Create("createCustomContentLoader");
        // Registered so that Find can match a message to this loader. Dispose takes it out, and
        // later messages for it are dropped.
        ExistingLoaders.Value.Add(Handle, this);
    }

    public event EventHandler<ContentLoadedEventArgs>? ContentLoaded;

    public event EventHandler<ContentLoadedEventArgs>? ContentFailedToLoad;

    public event EventHandler<ClickEventArgs>? HandledClick;

    public event EventHandler<ClickEventArgs>? FailedHandleClick;

    public NativeHandle Handle { get; }

    public void LoadCustomContent(string adSlotName)
    {
        if (Handle.NativeObject is { } loader)
        {
            NativeInterface.Call("loadCustomContent", NativeBridge.Activity, loader, adSlotName);
        }
    }

    public void Dispose()
    {
        if (!disposed)
        {
            disposed = true;
            NativeInterface.CallFor(Handle, "destroyCustomContentLoader");
            ExistingLoaders.Value.Remove(Handle);
        }
    }

    /// <summary>
    /// "42|home|7:home:e30=" tells loader 42 that slot home has one item, number 7, with the
    /// payload {}. Read gives null for a damaged item and OfType removes it, so the array can be
    /// empty but holds no null.
    /// </summary>
    internal static void OnContentLoaded(string message) => Find(message, static (loader, parts) => loader.ContentLoaded?.Invoke(
        loader, new ContentLoadedEventArgs { AdSlotName = parts.ElementAtOrDefault(1), CustomContents = [.. parts.Skip(2).Select(Read).OfType<CustomContent>()] }));

    internal static void OnContentFailedToLoad(string message) => Find(message, static (loader, parts) => loader.ContentFailedToLoad?.Invoke(
        loader, new ContentLoadedEventArgs { AdSlotName = parts.ElementAtOrDefault(1), ErrorMessage = parts.ElementAtOrDefault(2) }));

    /// <summary>
    /// Exactly four parts are expected. With another count the event is still raised, but its
    /// arguments are null.
    /// </summary>
    internal static void OnHandledClick(string message) => Find(message, static (loader, parts) => loader.HandledClick?.Invoke(
        loader, parts is [_, var slot, var item, var url] ? new ClickEventArgs(slot, item, url, null) : new ClickEventArgs(null, null, null, null)));

    internal static void OnFailedHandleClick(string message) => Find(message, static (loader, parts) => loader.FailedHandleClick?.Invoke(
        loader,
        parts is [_, var slot, var item, var url, var error] ? new ClickEventArgs(slot, item, url, error) : new ClickEventArgs(null, null, null, null)));

    private static void Find(string message, Action<CustomContentLoader, string[]> raise)
    {
        var parts = message.Split('|');
        // This handle has a hash but no native object. That is enough here, because Equals
        // compares hashes alone.
        if (NativeHandle.CreateWithNativeMessage(parts[0]) is { } handle && ExistingLoaders.Value.Get(handle) is { } loader)
        {
            raise(loader, parts);
        }
    }

    /// <summary>A damaged item costs no other.</summary>
    private static CustomContent? Read(string item)
    {
        try
        {
            // The payload travels as Base64, whose alphabet has neither colons nor bars, so JSON
            // can't upset either split. Bad Base64 throws FormatException too, so both kinds of
            // damage end in the catch below.
            return item.Split(':') is [var lineItem, var slot, var payload, ..]
                ? new CustomContent(lineItem, slot, Encoding.UTF8.GetString(Convert.FromBase64String(payload)))
                : throw new FormatException("An item has three parts.");
        }
        catch (FormatException exception)
        {
            Log<CustomContentLoader>.Warn(exception, "Custom content is left out.");
            return null;
        }
    }

    public sealed class ContentLoadedEventArgs : EventArgs
    {
        public CustomContent[]? CustomContents { get; init; }

        public string? ErrorMessage { get; init; }

        public string? AdSlotName { get; init; }
    }

    public sealed class ClickEventArgs(string? adSlotName, string? lineItemId, string? urlString, string? errorMessage) : EventArgs
    {
        public string? AdSlotName { get; } = adSlotName;

        public string? LineItemId { get; } = lineItemId;

        public string? UrlString { get; } = urlString;

        public string? ErrorMessage { get; } = errorMessage;
    }
}
