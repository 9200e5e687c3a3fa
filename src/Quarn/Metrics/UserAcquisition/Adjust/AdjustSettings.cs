using Quarn.Core.QLogger;

namespace Quarn.Metrics.UserAcquisition.Adjust;

/// <summary>How the program is known to the attribution service. It holds secrets, so it has no text of its own.</summary>
public sealed class AdjustSettings
{
    private readonly Dictionary<string, string> tokens = [];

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

    public string? GetEventToken(string eventName) => tokens.GetValueOrDefault(eventName);

    public bool HasEventDefinition(string eventName) => tokens.ContainsKey(eventName);

    public AdjustSettings Add(TrackerEvent happening, string token)
    {
        tokens[happening.ToString()] = token;
        return this;
    }

    /// <summary>An event of the game's own.</summary>
    public AdjustSettings AddCustomEvent(string eventName, string token)
    {
        if (Enum.IsDefined(typeof(TrackerEvent), eventName))
        {
            Log<AdjustSettings>.Error(
                "Event {0} conflicts with a predefined Tracker event. Please specify the event token for this event through the provided property.", eventName);
        }
        else
        {
            tokens[eventName] = token;
        }

        return this;
    }
}
