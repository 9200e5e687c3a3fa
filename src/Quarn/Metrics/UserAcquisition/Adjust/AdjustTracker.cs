/*
 * Keeps an older surface over the attribution strategy: options that are filled in step by step,
 * and a tracker with static events. AdjustTracker turns the options into AdjustSettings once, in
 * its constructor, so tokens or flags changed later don't reach it. AdjustTrackerStrategy calls
 * the Tell overloads after its own instance events, so a static subscriber also hears outcomes of
 * strategies that aren't an AdjustTracker.
 */
using Quarn.Core.QLogger;
using Quarn.Metrics.UserAcquisition.ExternalFacades;
using Spirefold.Engine;

namespace Quarn.Metrics.UserAcquisition.Adjust;

/// <summary>An older form of <see cref="AdjustSettings"/>, for <see cref="AdjustTracker"/>. Each event keeps the first token that it is given.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class AdjustOptions(string appToken, TrackService trackService)
{
    /// <summary>
    /// Not readonly, because DeepClone sets it in an object initializer.
    /// </summary>
    private Dictionary<string, string> tokens = [];

    public string AppToken { get; } = appToken;

    public TrackService TrackService { get; } = trackService;

    public bool EventBufferingEnabled { get; set; }

    public bool UsingPurchaseVerification { get; set; }

    public bool SendInBackground { get; set; }

    public string? GetEventToken(TrackerEvent happening) => GetEventToken(happening.ToString());

    /// <summary>
    /// A name without a token gives null, but a null name throws.
    /// </summary>
    public string? GetEventToken(string eventName) => tokens.GetValueOrDefault(eventName);

    public bool HasEventDefinition(string eventName) => tokens.ContainsKey(eventName);

    public AdjustOptions Add(TrackerEvent happening, string token) => Define(happening.ToString(), token);

    /// <summary>An event of the game's own.</summary>
    public AdjustOptions AddCustomEvent(string eventName, string token) => AdjustSettings.IsCustom(eventName) ? Define(eventName, token) : this;

    /// <summary>
    /// Copies the dictionary, so tokens added to one side don't show up in the other. Both share
    /// the same TrackService.
    /// </summary>
    public AdjustOptions DeepClone() => new(AppToken, TrackService)
    {
        tokens = new(tokens),
        EventBufferingEnabled = EventBufferingEnabled,
        UsingPurchaseVerification = UsingPurchaseVerification,
        SendInBackground = SendInBackground,
    };

    /// <summary>
    /// Settings that have no counterpart here keep their defaults: DisableAdjustSkAdNetwork stays
    /// true, EnableQTrackAdjustEvents false and MaxEventQueueSize 500.
    /// </summary>
    internal AdjustSettings ToSettings() => new()
    {
        Tokens = new(tokens),
        AppToken = AppToken,
        EventBufferingEnabled = EventBufferingEnabled,
        UsingPurchaseVerification = UsingPurchaseVerification,
        SendInBackground = SendInBackground,
    };

    /// <summary>
    /// Defining "a" as "t1" and then as "t2" logs an error and keeps "t1", whereas
    /// AdjustSettings.Add would overwrite it. It returns this in both cases, so a chain of calls
    /// goes on.
    /// </summary>
    private AdjustOptions Define(string eventName, string token)
    {
        if (!tokens.TryAdd(eventName, token))
        {
            Log<AdjustOptions>.Error(
                "Event \"{0}\" has already been defined with token \"{1}\". Event tokens can only be set once. The event will keep its already configured definition.",
                eventName,
                tokens[eventName]);
        }

        return this;
    }
}

/// <summary>An older way to the same strategy. Its events tell what all strategies of the program are told.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class AdjustTracker(AdjustOptions options) : AdjustTrackerStrategy(options.TrackService, options.ToSettings(), new AdjustWrapper())
{
    private static readonly PerHost<Action<AdjustEventSuccess?>?> Successes = new();
    private static readonly PerHost<Action<AdjustEventFailure?>?> Failures = new();
    private static readonly PerHost<Action<AdjustAttribution>?> Attributions = new();

    /// <summary>
    /// Hides the base's instance event of the same name. Through the type AdjustTracker a caller
    /// gets this static event; through a reference of the base type, the one of that single
    /// strategy.
    /// </summary>
    public static new event Action<AdjustEventSuccess?> OnEventSuccess
    {
        add => Successes.Value += value;
        remove => Successes.Value -= value;
    }

    public static new event Action<AdjustEventFailure?> OnEventFailure
    {
        add => Failures.Value += value;
        remove => Failures.Value -= value;
    }

    public static new event Action<AdjustAttribution> OnAttributionChange
    {
        add => Attributions.Value += value;
        remove => Attributions.Value -= value;
    }

    /// <summary>
    /// The strategy calls this as its last step, so an exception from a subscriber can't keep the
    /// event from being ended.
    /// </summary>
    internal static void Tell(AdjustEventSuccess? success) => Successes.Value?.Invoke(success);

    internal static void Tell(AdjustEventFailure? failure) => Failures.Value?.Invoke(failure);

    internal static void Tell(AdjustAttribution attribution) => Attributions.Value?.Invoke(attribution);
}
