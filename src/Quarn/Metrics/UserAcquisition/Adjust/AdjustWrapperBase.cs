using Quarn.Core.EngineUtil;
using Spirefold.Engine;

namespace Quarn.Metrics.UserAcquisition.Adjust;

/// <summary>What the attribution service's own library is told at its start. It may hold a secret, so it has no text of its own.</summary>
public sealed class AdjustConfig(string appToken, TrackerEnvironment environment)
{
    public string AppToken { get; } = appToken;

    public TrackerEnvironment Environment { get; } = environment;

    public TrackerLogLevel LogLevel { get; init; }

    public bool EventBufferingEnabled { get; init; }

    public bool SendInBackground { get; init; }

    public bool AllowAdServicesInfoReading { get; init; }

    public bool IsSkAdNetworkHandlingOff { get; init; }

    public IReadOnlyList<long> AppSecret { get; set; } = [];

    public Action<AdjustEventSuccess?>? EventSuccess { get; init; }

    public Action<AdjustEventFailure?>? EventFailure { get; init; }

    public Action<AdjustAttribution>? AttributionChanged { get; init; }

    public Action<string?>? DeferredDeeplink { get; init; }
}

/// <param name="Parameters">In the order in which they are sent.</param>
public sealed record AdjustEvent(string Token, IReadOnlyList<KeyValuePair<string, string>> Parameters, double? Revenue = null, string? Currency = null);

/// <param name="Adid">The library's id of this device.</param>
public sealed record AdjustEventSuccess(string? Message, string? EventToken, string? Adid);

public sealed record AdjustEventFailure(string? Message, string? EventToken);

/// <inheritdoc cref="AdjustEventSuccess"/>
public sealed record AdjustAttribution(string? Adid);

/// <summary>The border to the attribution service's own library. Its answers come on the main thread, in a later frame.</summary>
public abstract class AdjustWrapperBase
{
    public abstract SceneObject CreateAdjustSceneObject();

    public abstract void Initialize(AdjustConfig config);

    /// <summary>Goes with everything that is told afterwards.</summary>
    public abstract void AddSessionCallbackParameter(string key, string value);

    public abstract void SetEnabled(bool enabled);

    public abstract void TrackEvent(AdjustEvent happened);
}

/// <summary>There is no such library for desktops. This one sends nothing, and says that all went well.</summary>
public sealed class AdjustWrapper : AdjustWrapperBase
{
    public const string AdjustObjectName = "Adjust";

    private Answers? answers;

    public override SceneObject CreateAdjustSceneObject()
    {
        answers = HiddenObject.Make<Answers>(AdjustObjectName);
        return answers.SceneObject;
    }

    public override void Initialize(AdjustConfig config) => answers!.Config = config;

    public override void AddSessionCallbackParameter(string key, string value)
    {
    }

    public override void SetEnabled(bool enabled)
    {
    }

    public override void TrackEvent(AdjustEvent happened)
    {
        if (answers is { IsDestroyed: false })
        {
            answers.Add(happened.Token);
        }
    }

    private sealed class Answers : Component
    {
        private readonly Queue<string> tokens = [];

        public AdjustConfig? Config { get; set; }

        public void Add(string token)
        {
            tokens.Enqueue(token);
            Enabled = true;
        }

        protected override void OnUpdate()
        {
            for (var left = tokens.Count; left > 0; left--)
            {
                Config?.EventSuccess?.Invoke(new AdjustEventSuccess("", tokens.Dequeue(), ""));
            }

            Enabled = tokens.Count > 0;
        }
    }
}
