/*
 * Decides whether a record that isn't critical gets tracked. The caller describes the record in a
 * question, a SamplerBaseEventArgs of the fitting type, and passes it to ShouldTrack. That sets
 * the default answer, lets the handlers registered for the type change it, and returns what is
 * left in Tracked. Handlers are kept in an EventTable and found by the question's type, so each
 * kind of question has a record type of its own.
 */
using Quarn.Core.ErrorHandling;

namespace Quarn.Metrics.Analytics;

/// <summary>Asks whether one record is tracked. The last handler to set <see cref="Tracked"/> decides.</summary>
public abstract record SamplerBaseEventArgs
{
    /// <summary>
    /// The handlers' way to answer, since an event returns nothing. Each sees what the one before
    /// it left, so a handler without an opinion should leave it alone.
    /// </summary>
    public bool Tracked { get; set; }
}

/// <summary>
/// Has no details to give: the type alone says what is asked.
/// </summary>
public sealed record GameLanguageSamplerEventArgs : SamplerBaseEventArgs;

public sealed record LevelUpSamplerEventArgs : SamplerBaseEventArgs;

public sealed record FtueCompletedSamplerEventArgs : SamplerBaseEventArgs;

public sealed record PushNotificationSamplerEventArgs : SamplerBaseEventArgs;

public sealed record TutorialCompletedSamplerEventArgs(string? TutorialName) : SamplerBaseEventArgs;

/// <summary>
/// Parameters is only known to be a sequence, so each handler that reads it walks through it anew.
/// </summary>
public sealed record CountSamplerEventArgs(string Counter, IEnumerable<string?> Parameters) : SamplerBaseEventArgs;

public sealed record GameActionSamplerEventArgs(string GameAction, IEnumerable<string?> Parameters) : SamplerBaseEventArgs;

public sealed record LocalNotificationSamplerEventArgs(string TemplateName) : SamplerBaseEventArgs;

public sealed record GameEconomyActionSamplerEventArgs(string Currency, string CategoryAndFeaturePath) : SamplerBaseEventArgs;

public sealed record TrackFrameTimeSamplerEventArgs(GamePhase GamePhase, string UserData) : SamplerBaseEventArgs;

public sealed record RecordedEventSamplerEventArgs(string EventName, GamePhase GamePhase, string UserData) : SamplerBaseEventArgs;

/// <summary>Lets the program leave out records that it could do without. Sessions, purchases and crashes are tracked always.</summary>
public abstract class AnalyticsSamplerBase : IDisposable
{
    /// <summary>
    /// Handlers run inside ShouldTrack, and the caller waits for them, so they should be quick and
    /// must answer before they return.
    /// </summary>
    public event EventHandler<GameLanguageSamplerEventArgs> GameLanguage { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<LevelUpSamplerEventArgs> LevelUp { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<FtueCompletedSamplerEventArgs> FtueCompleted { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<TutorialCompletedSamplerEventArgs> TutorialCompleted { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<CountSamplerEventArgs> Count { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<GameActionSamplerEventArgs> GameAction { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<LocalNotificationSamplerEventArgs> LocalNotification { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<PushNotificationSamplerEventArgs> PushNotification { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<GameEconomyActionSamplerEventArgs> GameEconomyAction { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<TrackFrameTimeSamplerEventArgs> TrackFrameTime { add => Events.Add(value); remove => Events.Remove(value); }

    public event EventHandler<RecordedEventSamplerEventArgs> RecordedEvent { add => Events.Add(value); remove => Events.Remove(value); }

    /// <summary>The answer as long as no handler has another.</summary>
    public abstract bool DefaultTrackNonCritical { get; set; }

    /// <summary>
    /// Internal, so that other assemblies can add handlers but can't put questions to them
    /// directly.
    /// </summary>
    internal EventTable Events { get; } = new();

    public abstract void Dispose();
}

public sealed class AnalyticsSampler(bool trackNonCritical) : AnalyticsSamplerBase
{
    private bool disposed;

    /// <summary>
    /// Read anew for each question, so a change counts from the next one on.
    /// </summary>
    public override bool DefaultTrackNonCritical { get; set; } = trackNonCritical;

    public bool ShouldTrack<T>(T question)
        where T : SamplerBaseEventArgs
    {
        // Has to come before the handlers, or it would wipe out their answer. It also clears
        // whatever the caller had set.
        question.Tracked = DefaultTrackNonCritical;
        if (disposed)
        {
            // Fails on purpose, to report the late question. The caller still gets an answer, the
            // default.
            Preconditions.False(disposed, $"AnalyticsSampler was already disposed when asked for {typeof(T).Name}");
        }
        else
        {
            // With no handler this does nothing and the default stands. With a default of true, a
            // handler that sets false and a later one that sets true, the record is tracked.
            Events.Find<T>()?.Invoke(this, question);
        }

        return question.Tracked;
    }

    /// <summary>Comes with every frame, so it makes no question that nobody hears.</summary>
    public bool ShouldTrackFrameTime(GamePhase phase, string userData) => Events.Find<TrackFrameTimeSamplerEventArgs>() is null
        ? DefaultTrackNonCritical
        : ShouldTrack(new TrackFrameTimeSamplerEventArgs(phase, userData));

    /// <summary>
    /// Only sets the flag: the handlers stay in the table, but ShouldTrack no longer asks them.
    /// </summary>
    public override void Dispose() => disposed = true;
}
