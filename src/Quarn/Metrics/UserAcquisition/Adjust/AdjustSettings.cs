using Quarn.Core.QLogger;

namespace Quarn.Metrics.UserAcquisition.Adjust;

/// <summary>How the program is known to the attribution service. It holds secrets, so it has no text of its own.</summary>
public sealed class AdjustSettings
{
    public string? AppToken { get; init; }

    /// <summary>An id and four numbers, each above 0; otherwise there is no secret.</summary>
    public IReadOnlyList<long> AppSecret { get; init; } = [];

    public bool EventBufferingEnabled { get; init; }

    public bool UsingPurchaseVerification { get; init; }

    public bool SendInBackground { get; init; }

    public bool AllowAdServicesInfoReading { get; init; }

    public bool DisableAdjustSkAdNetwork { get; init; } = true;

    /// <summary>Also tells the tracking service of each event.</summary>
    public bool EnableQTrackAdjustEvents { get; init; }

    /// <summary>One more than this may wait for the session.</summary>
    public int MaxEventQueueSize { get; init; } = 500;

    /// <summary>By the events' names.</summary>
    internal Dictionary<string, string> Tokens { get; init; } = [];

    public string? GetEventToken(string eventName) => Tokens.GetValueOrDefault(eventName);

    public bool HasEventDefinition(string eventName) => Tokens.ContainsKey(eventName);

    public AdjustSettings Add(TrackerEvent happening, string token)
    {
        Tokens[happening.ToString()] = token;
        return this;
    }

    /// <summary>An event of the game's own.</summary>
    public AdjustSettings AddCustomEvent(string eventName, string token)
    {
        if (IsCustom(eventName))
        {
            Tokens[eventName] = token;
        }

        return this;
    }

    internal static bool IsCustom(string eventName)
    {
        if (!Enum.IsDefined(typeof(TrackerEvent), eventName))
        {
            return true;
        }

        Log<AdjustSettings>.Error(
            "Event {0} conflicts with a predefined Tracker event. Please specify the event token for this event through the provided property.", eventName);
        return false;
    }
}
