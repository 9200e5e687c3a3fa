using Quarn.Core.JsonUtil;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Track;

namespace Quarn.Tests.Services;

/// <summary>What the tracking service reads.</summary>
public sealed class TrackCallTests : IDisposable
{
    private const string Now = "\"clientDeviceTs\":1893456000";

    private readonly JsonTrackCallFactory calls = new();

    public TrackCallTests() => TimeUtil.OverrideDateTimeUtc = DateTime.UnixEpoch.AddSeconds(1893456000);

    public void Dispose() => TimeUtil.OverrideDateTimeUtc = null;

    [Fact]
    public void CallsHaveTheirKeysInOrderAndOptionalOnesOnlyWhenSet()
    {
        Check("count", $$"""{"counter":"a",{{Now}},"value":null,"kingdom":"k","genus":"g"}""", calls.CreateCountTrack("a", taxonomy: new Taxonomy("k", "", Genus: "g")));
        Check("countDetail", $$"""{{{Now}},"string1":"x","string2":null,"number1":3}""", calls.CreateCountDetailTrack(["x", null], [3], null, null, null));
        Check(
            "economy",
            $$"""{"amount1":2,"currency1":"coin",{{Now}},"amount3":1.5}""",
            calls.CreateEconomyTrack(2, "coin", null, null, null, null, null, null, 1.5, null, null, null));
        Check(
            "social",
            $$"""{"action":"visit",{{Now}},"targetSnid":18,"targetPlayerIds":["7"]}""",
            calls.CreateSocialTrack("visit", null, null, null, null, null, null, null, null, null, Snid.Quarn, null, [new Pid(7)]));
        Check("associate", $$"""{"attribute":"a","value1":null,{{Now}},"overrideSnid":"18","qid":9}""", calls.CreateAssociateTrack("a", null, null, null, null, null, null, Snid.Quarn, new Qid(9)));

        void Check(string type, string json, JsonTrackCall? call) => Assert.Equal((type, json), (call!.TrackType, $"{{{call.SerializeData()}}}"));
    }

    [Fact]
    public void WhatTheServiceWouldRefuseIsNoCall()
    {
        Assert.Null(calls.CreateCountTrack(""));
        Assert.Null(calls.CreateCountDetailTrack(new string[9], null, null, null, null));
        Assert.Null(calls.CreateEncryptAssociateTrack(["phylum"], "k", "v", null, null, null, null, null, null));
        Assert.Null(calls.CreateAppFriendTrack(AppFriendAction.Add, null, [], null, null, [new Pid(1), new Pid(2)]));
        Assert.Null(new TrackEventBuilder("count.x", "1").DatumIfSet("a", "").Build());
    }

    [Fact]
    public void StoredEventsComeBackAsTheyWere()
    {
        var serializer = new TrackJobSerializer(calls);
        var call = calls.CreateCountTrack("a,b\n\"", 5)!;
        (call.BatchUuid, call.BatchIndex, call.Tag) = ("u", 3, TrackCallTag.HeartbeatStat);
        var schema = new TrackEventBuilder("x.y", "1.0.0").HighPriority().Datum("n", 1).Datum("n", 2).DatumIfSet("day", new DateTime(2021, 3, 4)).Build()!;

        var stored = serializer.Serialize(new TrackEvent(call))!;
        Assert.StartsWith("{\"trackCall\":\"\\\"counter", stored);
        Assert.EndsWith(",\"bUuid\":\"u\",\"bIndex\":3,\"tag\":1},count|v1", stored);
        var readCall = Read(stored);
        Assert.Equal((call, "u", 3, TrackCallTag.HeartbeatStat), ((JsonTrackCall)readCall.TrackCall!, readCall.BatchUuid, readCall.BatchIndex, readCall.TrackCall!.Tag));
        var readSchema = Read(serializer.Serialize(schema)!);
        Assert.Equal(($$"""{"n":2,"day":"2021-03-04",{{Now}}}""", true, -1), ($"{{{readSchema}}}", readSchema.HighPriority, readSchema.BatchIndex));
        Assert.Equal("\"counter\":\"old\"", Read("\"counter\":\"old\",count").SerializeData());
        Assert.Null(serializer.Deserialize("{}", "count|v3"));

        TrackEventBase Read(string line) => serializer.Deserialize(line[..line.LastIndexOf(',')], line[(line.LastIndexOf(',') + 1)..])!;
    }

    [Fact]
    public async Task TheAnswerSaysWhichEventsWereRefused()
    {
        var server = new RecordingClient();
        var hooks = new TrackHooks();
        var service = new TrackServiceJson(server, new TrackAppLoadIdProvider(new InMemoryPreferences(), server, hooks, null, false), hooks);
        _ = service.CurrentAppLoadId;
        server.Requests.Clear();
        TrackEvent[] events = [.. Enumerable.Range(0, 3).Select(static i => new TrackEvent("n", "1", $$"""{"i":{{i}}}"""))];
        events[2].BatchUuidAndIndex("old", 7);
        server.Trouble = () => Task.FromResult(new ServiceClientResult<string>(
            $$"""{"batches":2,"batchResults":[{"batchUuid":"{{events[0].BatchUuid}}","httpCode":200,"records":[{"index":1,"httpCode":400,"errorCode":5}]}]}""", null, null));

        var results = (await service.LogEvents(events)).SuccessValue.EventResults;

        Assert.Equal([true, false, true], results.Select(static r => r.IsSuccessful));
        Assert.Equal(new TrackEventError(5, "", EventHasBeenLogged: false), results[1].ErrorValue);
        var (path, body) = Assert.Single(server.Requests);
        Assert.Equal("/track/events", path);
        Assert.StartsWith($$"""{"batches":[{"batchUuid":"{{events[0].BatchUuid}}","records":[{"i":0,"qtrackEvent":"n.1","index":0},{"i":1,"qtrackEvent":"n.1","index":1}]},{"batchUuid":"old","records":[{"i":2,"qtrackEvent":"n.1","index":7}]}],"overrideSnid":"18","playerId":"42","clientId":""", body);
        Assert.NotNull(Json.Deserialize(body));

        server.Trouble = static () => Task.FromResult(new ServiceClientResult<string>("""{"other":1}""", null, null));
        Assert.Equal("Unexpected response.", (await service.LogEvents(events)).ErrorInfo!.InnerError!.Message);
    }
}
