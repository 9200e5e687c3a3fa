using Rules.Tests.Transactions;

namespace Spirefold.Authoring;

/// <summary>Plays the game's own data with the game's own rules.</summary>
public sealed class FirstHourTests
{
    private static readonly TileCoordinates FirstHome = Land.TileOf("village_first_home");
    private static readonly TileCoordinates SecondHome = Land.TileOf("village_second_home");

    private readonly PlayerBlob blob;
    private readonly TransactionWorld world;

    public FirstHourTests()
    {
        var database = new ProtoDatabase();
        Assert.True(database.LoadStream(new MemoryStream(GameData.Write())));
        blob = new PlayerBlob(database, null);
        world = new TransactionWorld(blob);
        Do(t => new NewPlayer(true, 5, t));
        Do(t => new SessionStart(t));
        Do(t => new NewCity(Land.HomeCity, t));
    }

    [Fact]
    public void ANewPlayerMergesBuildsAndEarnsTheFirstRewards()
    {
        Learn("FTUEInitial1");
        var promised = CityScore.CalculateCityScoreFromBuildings(blob.ProtoDB, blob) + MergeTiles.GetScoreGain(blob.ProtoDB, "BuildingHomeBasic_1", 2);
        Merge(SecondHome, FirstHome);
        Assert.Equal("BuildingHomeBasic_2", blob.Cities[Land.HomeCity].TileDict[FirstHome.index].Id);
        Assert.Equal(promised, CityScore.CalculateCityScoreFromBuildings(blob.ProtoDB, blob));

        Learn("FTUEInitial2");
        Do(t => new PlaceFromBuildingStorage(Land.HomeCity, Land.TileOf("village_free_lot").index, "BuildingHomeBasic_1", 0, t));
        Learn("FTUEInitial3", "FTUEInitial4", "FTUEInitial5", "FTUEInitial6", "FTUEInitial7");
        Assert.Contains(Land.FirstParcelId, blob.Cities[Land.HomeCity].UnlockedSubdivisions);

        Do(t => new CompleteProject("schedule_trade", Projects.IdOf("trade", 1), t));

        Learn("FTUEStore", "FTUEBattlePass");
        Do(t => new StartBattlePassSeason(t));
        Assert.Equal((3, BattlePass.SeasonTasks), (blob.BattlePassSeasonData.DailyTasks.Count, blob.BattlePassSeasonData.SeasonTasks.Count));
        Do(t => new PurchaseStoreEntry(t, "store_pack_daily", null));
        Do(t => new OpenLootPack(t, "pack_daily", false));
    }

    [Fact]
    public void EveryFeatureIsUnlockedByOneLessonOrProject()
    {
        var granted = blob.ProtoDB.GetDataByType<ProtoData>().Values.SelectMany(References.GrantsOf).Where(static g => g.GrantType == ProtoGrantItemType.Feature).Select(static g => g.Id!);

        Assert.Equal(Enum.GetNames<ProtoFeature>().Where(static n => n != nameof(ProtoFeature.None)).Order(), granted.Order());
    }

    [Fact]
    public void WhatUnlocksPointsBringsABuildingThatEarnsThem()
    {
        foreach (var project in blob.ProtoDB.GetDataByType<ProtoProject>().Values)
        {
            foreach (var points in project.RewardGrants!.Where(static g => g.GrantType == ProtoGrantItemType.Feature && g.Id!.StartsWith("UnlockEP", StringComparison.Ordinal)))
            {
                Assert.Contains(project.RewardGrants!, g => Earns(g.Id!, points.Id!["Unlock".Length..]));
            }
        }

        bool Earns(string building, string currency) =>
            blob.ProtoDB.GetDataByTypeAndId<ProtoBuilding>(building) is { } found
            && (found.OutingData.LootDrops ?? []).Concat(found.RoutingData?.LootArrive ?? []).Any(d => d.ItemId == currency);
    }

    [Fact]
    public void NoBuildingHasAnIdThatOldSavedGamesAreRidOf()
    {
        string[] ids = [.. blob.ProtoDB.GetDataByType<ProtoBuilding>().Keys];
        blob.DiscoveredIds.Clear();
        blob.DiscoveredIds.UnionWith(ids);

        new PatcherBuildingMigration().PatchBlob(blob);

        Assert.Equal(ids.Order(), blob.DiscoveredIds.Order());
    }

    [Fact]
    public void TheNeighbourHasACityToVisit()
    {
        var neighbour = blob.ProtoDB.GetDataByTypeAndId<ProtoNpcCity>(Neighbours.Elvary)!;
        var owner = new PlayerBlob(blob.ProtoDB, null);

        owner.Deserialize(neighbour.Blob, throwIfBadJson: true);

        Assert.InRange(owner.CityScore.Value, 2_000, 50_000);
        Assert.Equal(blob.Cities[Land.HomeCity].TileDict.Count, owner.Cities[neighbour.CityId!].TileDict.Count);
    }

    private void Learn(params string[] lessons) => Array.ForEach(lessons, lesson => Do(t => new CompleteFTUE(lesson, t)));

    private void Merge(TileCoordinates from, TileCoordinates onto)
    {
        var targets = new List<int>();
        MergeTiles.FindMergeTargets(blob.ProtoDB, blob, Land.HomeCity, from, onto, null, [], targets, [], ignoreWallet: false);
        Do(t => new MergeTiles(Land.HomeCity, blob.Cities[Land.HomeCity].TileDict[onto.index].Id, from.index, onto.index, [.. targets], t));
    }

    private void Do(Func<DateTimeOffset, Transaction> make)
    {
        world.Time.Now += TimeSpan.FromSeconds(10);
        Assert.Equal(TransactionResultType.Success, world.Run(make(world.Time.Now)).ResultType);
    }
}
