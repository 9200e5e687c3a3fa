using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Identity;

namespace Quarn.Tests.Services;

public sealed class IdMappingTests
{
    private readonly ScriptedService service = new();

    [Fact]
    public async Task PersonsAndPlayersAreFound()
    {
        service.Answers["playerId/get"] = ["""{"list":[7,{"playerIds":{"5":{"77":{"snId":1,"playerId":"900"}}}}]}""", "{}"];
        service.Answers["qids/map"] = ["""{"abc":{"18":"42","created":true}}"""];
        var players = new PlayerIdService(service, service.Settings with { QuarnAppId = "5" });
        var session = new ServiceSession(null, new Qid(1), default, default, null);
        Assert.Equal(900, (await players.GetPidsForPrimaryQids(session, [new Qid(77)])).QidMappings[new Qid(77)].PlayerId.Value);
        Assert.Equal("Unexpected response.", (await players.GetPidsForPrimaryQids(session, [new Qid(77)])).ErrorInfo!.Message);
        Assert.False((await players.GetPidsForPrimaryQids(session, [])).IsSuccessful);
        var persons = await new QidsService(service).MapSnuidsToQids(Snid.Facebook, [new Snuid("abc")]);
        Assert.Equal(new QidMappingData(new Snuid("abc"), new Qid(42), IsCreated: true), persons.Mappings[new Snuid("abc")]);
        Assert.Equal(new Qid(42), persons.QidMappings[new Snuid("abc")]);
    }
}
