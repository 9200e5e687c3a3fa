using Quarn.Core.ErrorHandling;

namespace Quarn.Qdk.Services.Oxa;

public enum OXAEventType
{
    View = 0,
    Result = 1,
}

/// <summary>What a player saw or did in an experiment. Without an experiment or a payload it stays empty.</summary>
public sealed class OXAEvent
{
    /// <param name="payload">As the assignment gave it.</param>
    public OXAEvent(string? experiment, OXAEventType type, string? payload, IDictionary<string, string>? attributes)
    {
        var checks = new MultiPreconditions();
        checks.True(!string.IsNullOrEmpty(experiment), "!string.IsNullOrEmpty(experiment)");
        checks.True(!string.IsNullOrEmpty(payload), "!string.IsNullOrEmpty(payload)");
        if (checks.IsSuccessful)
        {
            (Experiment, Type, Payload, Attributes) = (experiment, type, payload, attributes);
        }
    }

    public string? Experiment { get; }

    public OXAEventType Type { get; }

    public string? Payload { get; }

    public IDictionary<string, string>? Attributes { get; }
}
