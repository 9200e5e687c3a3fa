using Rules.Tests.Player;
using Quarn.Core.JsonUtil;

namespace Rules.Tests.Transactions;

public sealed class PatcherTests
{
    private readonly IPatcher patcher = BrindlePatcherSetup.Create(null);

    [Fact]
    public void CitiesGetTheirPrefix()
    {
        var blob = Read("""{"Cities":{"0":{"salt":1},"city_0":{"salt":2},"city_1":{"salt":3}}}""");
        Assert.Equal(["city_0", "city_1"], blob.Cities.Keys.Order());
        Assert.Equal((1, 3), (blob.Cities["city_0"].Salt, blob.Cities["city_1"].Salt));

        var moves = new[] { "0", "city_0", null }.Select(static id => new ModifyCity { CityId = id }).ToArray();
        Array.ForEach(moves, patcher.PatchTransaction);
        patcher.PatchTransaction(new SessionStart());
        Assert.Equal(["city_0", "city_0", null], moves.Select(static m => m.CityId));
    }

    [Theory]
    [InlineData("BuildingShop_0 BuildingShop_1 BuildingHomeCube_2 BuildingHomeMediterranian_2", "BuildingShop_1 BuildingShop_2 BuildingHomeMediterranean_3 BuildingHomeMediterranean_2")]
    [InlineData("BuildingSchoolyard BuildingBank Tree", "BuildingSchool_1 BuildingBank_1 Tree")]
    [InlineData("BuildingShop_1 BuildingHomeMediterranean_2", "BuildingShop_1 BuildingHomeMediterranean_2")]
    public void OldBuildingsAreRenumberedOnce(string before, string after)
    {
        var ids = before.Split(' ');
        var tiles = ids.Select(static (id, i) => (32896 + i, id)).ToDictionary(static t => t.Item1, static t => new Dictionary<string, object?> { ["n"] = t.id });
        var blob = Read(Json.Serialize(new Dictionary<string, object?>
        {
            ["Discovered"] = ids,
            ["Cities"] = new Dictionary<string, object?> { ["city_1"] = new Dictionary<string, object?> { ["citytiles"] = tiles } },
        }));
        Assert.Equal(after.Split(' '), blob.DiscoveredIds);
        Assert.Equal(after.Split(' '), ids.Select((_, i) => blob.Cities["city_1"].TileDict[32896 + i].Id));

        patcher.PatchBlob(blob);
        Assert.Equal(after.Split(' '), blob.DiscoveredIds);
    }

    [Theory]
    [InlineData("known", false)]
    [InlineData("gone", true)]
    public void ADayIsOverWhenOneOfItsTasksIsNoMoreInTheGame(string task, bool isOver)
    {
        var blob = PlayerTestData.CreateBlob(("known", new ProtoBattlePassTask()));
        blob.BattlePassSeasonData.DailyTasks.Add(new BattlePassTaskData { TaskId = task });
        blob.BattlePassSeasonData.DailyTaskStartTime.Value = PlayerTestData.Now;
        patcher.PatchBlob(blob);
        Assert.Equal(isOver, BattlePassTaskHelper.GetDailyTaskTimeRemaining(blob, PlayerTestData.Now) < TimeSpan.Zero);
    }

    private PlayerBlob Read(string json)
    {
        var blob = new PlayerBlob(PlayerTestData.CreateDatabase(), patcher);
        blob.Deserialize(json, throwIfBadJson: true);
        return blob;
    }
}
