/*
 * Lets other code hear of events in the program's life without the analytics service knowing who
 * listens. Subscribers add handlers through the events of AnalyticsHooksBase, which keep them in
 * one EventTable instead of a field each. Whoever raises an event builds its arguments and calls
 * Raise on AnalyticsHooks, which finds the handlers by the type of those arguments. After Dispose,
 * Raise reports the call and reaches no handler.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;

namespace Quarn.Metrics.Analytics;

/// <summary>What happens to the program and its player, told after the analytics service has done its part. Handlers run in order.</summary>
public abstract class AnalyticsHooksBase : IDisposable
{
    /// <summary>
    /// As with the events below, the argument type is the only thing that tells this one from the
    /// others in the table. A new event therefore needs an argument type of its own, or its
    /// handlers would be mixed with another's.
    /// </summary>
    public event EventHandler<AppStartedEventArgs> AppStarted { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<AppShutdownEventArgs> AppShutdown { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<AppPausedEventArgs> AppPaused { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<AppResumedEventArgs> AppResumed { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<UserAuthenticatedEventArgs> UserAuthenticated { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<SetGameLanguageEventArgs> SetGameLanguage { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<StartInteractiveEventArgs> StartInteractive { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<StopInteractiveEventArgs> StopInteractive { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<HeartBeatEventArgs> HeartBeat { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<TrackFrameTimeEventArgs> TrackFrameTime { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<RecordedEventArgs> RecordedEvent { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<DiscardedRecordedEventArgs> DiscardedRecordedEvent { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<CodeFlowEventArgs> CodeFlow { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<MissingCodeFlowEventArgs> MissingCodeFlow { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<SuccessfulPurchaseEventArgs> SuccessfulPurchase { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<RenewSessionEventArgs> RenewSession { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<CrashEventArgs> Crash { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<LevelUpEventArgs> LevelUp { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<FtueCompletedEventArgs> FtueCompleted { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<TutorialCompletedEventArgs> TutorialCompleted { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<UserRegisteredEventArgs> UserRegistered { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<CountEventArgs> Count { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<GameActionEventArgs> GameAction { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<LocalNotificationScheduledEventArgs> LocalNotificationScheduled { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<LocalNotificationCanceledEventArgs> LocalNotificationCanceled { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<LocalNotificationClickedEventArgs> LocalNotificationClicked { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<PushNotificationClickedEventArgs> PushNotificationClicked { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<GameEconomyActionEventArgs> GameEconomyAction { add => Events.Add(value); remove => Events.Remove(value); }

    /// <summary>
    /// Internal, so that code in other assemblies can subscribe through the events but can't look
    /// up handlers and call them.
    /// </summary>
    internal EventTable Events { get; } = new();

    public abstract void Dispose();
}

/// <summary>
/// The side that raises. Code that holds only the base class can subscribe, while Raise and IsHeard
/// need this type.
/// </summary>
public sealed class AnalyticsHooks : AnalyticsHooksBase
{
    /// <summary>
    /// Read by Raise alone. IsHeard looks just at the table, so its answer doesn't tell whether an
    /// event would still be delivered.
    /// </summary>
    private bool disposed;

    /// <summary>Ask before you describe what happens in every frame.</summary>
    public bool IsHeard<T>()
        where T : HooksBaseEventArgs => Events.Find<T>() is not null;

    /// <summary>A handler that throws ends the event, and nothing else.</summary>
    public void Raise<T>(T args)
        where T : HooksBaseEventArgs
    {
        // The event's name for the two messages below: AppPausedEventArgs becomes AppPaused, and
        // so RaiseAppPaused() or AppPaused() failed.
        var name = typeof(T).Name.Replace("EventArgs", "", StringComparison.Ordinal);
        if (disposed)
        {
            // The condition is known to be true here, so the check fails on purpose: it is the way
            // to report a late call. The return then keeps the event from the handlers.
            Preconditions.False(disposed, $"AnalyticsHooks was already disposed when calling Raise{name}()");
            return;
        }

        try
        {
            // The handlers form one delegate and run one after another on the calling thread, so a
            // slow one holds up the caller. With no handler, Find gives null and nothing happens.
            Events.Find<T>()?.Invoke(this, args);
        }
        catch (Exception exception)
        {
            // Catching here protects the code that raised the event. Of three handlers, if the
            // second throws, the first has run, the third is skipped, and the caller goes on as
            // usual.
            Log<AnalyticsHooks>.Error(exception, name + "() failed");
        }
    }

    /// <summary>
    /// Only sets the flag. The handlers stay in the table, subscribing still works, and a second
    /// call changes nothing.
    /// </summary>
    public override void Dispose() => disposed = true;
}
