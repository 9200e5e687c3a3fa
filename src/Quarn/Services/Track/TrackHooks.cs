/*
 * Lets the tracking client announce a new app load id, a refreshed one, or a number of generated
 * calls. Each public raising method first asks IsUsable, then wraps its values in event arguments
 * and hands them to Raise, which runs the handlers before it returns. After Dispose nothing is
 * delivered.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;

namespace Quarn.Qdk.Services.Track;

public abstract class HooksBaseEventArgs : EventArgs;

public sealed class AppLoadIdInitializedEventArgs(long appLoadId) : HooksBaseEventArgs
{
    public long AppLoadId { get; } = appLoadId;
}

public sealed class AppLoadIdRefreshedEventArgs(long appLoadId) : HooksBaseEventArgs
{
    public long AppLoadId { get; } = appLoadId;
}

/// <param name="trackType">The <see cref="TrackApi.TrackType"/> of the calls.</param>
public sealed class TrackCallsGeneratedEventArgs(string? trackType, int count) : HooksBaseEventArgs
{
    public string? TrackType { get; } = trackType;

    public int Count { get; } = count;
}

/// <summary>What the tracking client tells about itself, on the thread where it happens.</summary>
public abstract class TrackHooksBase : IDisposable
{
    public abstract event EventHandler<AppLoadIdInitializedEventArgs>? AppLoadIdInitialized;

    public abstract event EventHandler<AppLoadIdRefreshedEventArgs>? AppLoadIdRefreshed;

    public abstract event EventHandler<TrackCallsGeneratedEventArgs>? TrackCallsGenerated;

    public abstract void Dispose();
}

public sealed class TrackHooks : TrackHooksBase
{
    /// <summary>
    /// Never goes back to false, so disposed hooks can't be used again.
    /// </summary>
    private bool disposed;

    public override event EventHandler<AppLoadIdInitializedEventArgs>? AppLoadIdInitialized;

    public override event EventHandler<AppLoadIdRefreshedEventArgs>? AppLoadIdRefreshed;

    public override event EventHandler<TrackCallsGeneratedEventArgs>? TrackCallsGenerated;

    public void RaiseAppLoadIdInitialized(long appLoadId)
    {
        if (IsUsable(nameof(RaiseAppLoadIdInitialized)))
        {
            Raise(AppLoadIdInitialized, new AppLoadIdInitializedEventArgs(appLoadId), nameof(AppLoadIdInitialized));
        }
    }

    public void RaiseAppLoadIdRefreshed(long appLoadId)
    {
        if (IsUsable(nameof(RaiseAppLoadIdRefreshed)))
        {
            Raise(AppLoadIdRefreshed, new AppLoadIdRefreshedEventArgs(appLoadId), nameof(AppLoadIdRefreshed));
        }
    }

    public void RaiseTrackCallsGenerated(string? trackType, int count)
    {
        if (IsUsable(nameof(RaiseTrackCallsGenerated)))
        {
            Raise(TrackCallsGenerated, new TrackCallsGeneratedEventArgs(trackType, count), nameof(TrackCallsGenerated));
        }
    }

    /// <summary>
    /// Only sets the flag. Handlers stay attached, and subscribers remove their own, as
    /// TrackHeartbeat does.
    /// </summary>
    public override void Dispose() => disposed = true;

    /// <summary>
    /// The precondition is reached only after disposal, where it is bound to fail and reports the
    /// operation's name. Before that, no message is built.
    /// </summary>
    private bool IsUsable(string operation) =>
        !disposed || Preconditions.False(disposed, $"TrackHooks was already disposed when calling {operation}()");

    /// <summary>
    /// Keeps a subscriber's exception away from the tracking code that raised the event. The
    /// handlers run as one list, so a failure ends the round: if the second of three throws, the
    /// first has run, the third is not called, and the error is logged under the event's name.
    /// </summary>
    private void Raise<T>(EventHandler<T>? handlers, T args, string name)
    {
        try
        {
            // The list is null when nobody has subscribed.
            handlers?.Invoke(this, args);
        }
        catch (Exception exception)
        {
            Log<TrackHooks>.Error(exception, name + "() failed");
        }
    }
}
