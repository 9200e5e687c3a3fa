using Quarn.Core.JsonUtil;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Track;

namespace Quarn.Tests.Metrics;

/// <summary>Notes what it is told: a call by its type, an event by its schema.</summary>
internal sealed class RecordingTrackService : TrackServiceBase
{
    private readonly JsonTrackCallFactory calls = new();

    public List<(string Kind, Dictionary<string, object?> Data)> Records { get; } = [];

    public int Sent { get; private set; }

    public override long? AppLoadId => 1;

    public override long? CurrentAppLoadId => 1;

    /// <summary>Of the counts with this counter: their taxonomy with slashes between, and the value.</summary>
    public IEnumerable<string> Counts(string counter) => Records.Where(r => r.Data.GetValueOrDefault("counter") is string name && name == counter)
        .Select(static r => $"{string.Join('/', new[] { "kingdom", "phylum", "class", "family", "genus" }.Select(l => r.Data.GetString(l)).OfType<string>())}={r.Data.GetLong("value")}");

    public override void SendImmediately() => Sent++;

    public override JsonTrackCallFactory GetTrackCallFactory() => calls;

    public override Task<Result<TrackEventError>> LogEvent(TrackEventBase? trackEvent)
    {
        Records.Add((trackEvent!.EventName, Read(trackEvent.SerializeData())));
        return Task.FromResult(Result<TrackEventError>.Success());
    }

    public override long? InitializeAppLoadId(string? action = "DeprecatedAPI", bool analyticsTriggered = false) => 1;

    public override long? RefreshAppLoadId(string? action = "DeprecatedAPI", bool analyticsTriggered = false) => 1;

    public override Task<TrackMultiResult> LogMulti(IReadOnlyList<TrackCallBase> trackCalls) => throw new NotSupportedException();

    public override Task<TrackMultiResult> LogMultiCount(IReadOnlyList<TrackCallBase> trackCalls) => throw new NotSupportedException();

    public override Task<Result<LogBatchResult, LogBatchError>> LogBatch(IReadOnlyList<TrackCallBase> trackCalls) => throw new NotSupportedException();

    public override Task<Result<LogEventsResult, LogEventsError>> LogEvents(IReadOnlyList<TrackEventBase> trackEvents) => throw new NotSupportedException();

    public override Task<AnalyticsFlowResult> GetAnalyticsFlow(string? appId) => throw new NotSupportedException();

    public override Task<AnalyticsFlowResult> GetSandboxAndAnalyticsFlow(string? appId) => throw new NotSupportedException();

    protected override Task<Result> Send(TrackApi api, Func<JsonTrackCallFactory, JsonTrackCall?> create, string? trace, object? detail1, object? detail2)
    {
        var call = create(calls)!;
        Records.Add((call.TrackType!, Read(call.Json.ToString())));
        return Task.FromResult(Result.Success());
    }

    protected override Task<Result> SendForPlayer(TrackApi api, Pid? player, Func<JsonTrackCallFactory, Pid?, JsonTrackCall?> create) =>
        Send(api, factory => create(factory, player ?? new Pid(42)), null, null, null);

    protected internal override Task<SendKeyResult> RequestSendKey(string operation, Func<JsonFragment, bool> write) => throw new NotSupportedException();

    private static Dictionary<string, object?> Read(string members) => (Dictionary<string, object?>)Json.Deserialize($"{{{members}}}")!;
}
