using Plugins.Game.GrantHelpers;

namespace Spirefold.Authoring;

/// <summary>Hundreds of players open ten thousand crates of each kind, and find what the store says of them.</summary>
public sealed class CrateTests
{
    private const int Players = 500;
    private const int CratesOfEach = 20;

    private readonly ProtoDatabase database = new();
    private PlayerBlob blob;

    public CrateTests()
    {
        Assert.True(database.LoadStream(new MemoryStream(GameData.Write())));
        blob = MakePlayer(17);
    }

    public static TheoryData<string> Packs => ["pack_daily", "pack_wood", "pack_silver", "pack_silver_9", "pack_gold", "pack_gold_10", "pack_street", "pack_quarter", "pack_skyline"];

    [Theory]
    [MemberData(nameof(Packs))]
    public void WhatIsInThemIsWhatTheStoreSays(string id)
    {
        var pack = blob.ProtoDB.GetDataByTypeAndId<ProtoLootPack>(id)!;

        // The first contents of some come in a fixed order, and the store names the next.
        while (LootOdds.FindNext(pack, blob) is { } next)
        {
            var found = Assert.Single(Open(pack));
            Assert.Equal((next.Id, next.Amount), (found.Id, found.Amount));
        }

        var told = LootOdds.Of(pack, blob).ToLookup(static d => (d.Source.Id, d.Source.Amount), static d => d.Chance!.Value).ToDictionary(static d => d.Key, static d => d.Sum());
        var cards = new List<ProtoGrantResult>();
        for (var player = 0; player < Players; player++)
        {
            blob = MakePlayer(player * 7_919);
            SkipFixedContents(pack);
            cards.AddRange(Enumerable.Range(0, CratesOfEach).SelectMany(_ => Open(pack)));
        }

        Assert.Equal(Players * CratesOfEach * LootOdds.CountCards(pack), cards.Count);
        Assert.Equal(100, told.Values.Sum(), 6);

        var seen = cards.CountBy(static c => (c.Id, c.Amount)).ToDictionary(static c => c.Key, c => c.Value * 100.0 / cards.Count);
        Assert.Equal(told.Keys.Order(), seen.Keys.Order());
        Assert.All(told, chance => Assert.Equal(chance.Value, seen[chance.Key], 0.5));
    }

    /// <summary>As many as the crate was made to have, to the percent.</summary>
    [Theory]
    [InlineData("pack_wood", 80, 18, 2, 0)]
    [InlineData("pack_silver", 45, 43, 11, 1)]
    [InlineData("pack_gold", 20, 45, 30, 5)]
    public void ACardIsAsRareAsTheBarShows(string id, int common, int rare, int epic, int legendary)
    {
        var drops = LootOdds.Of(blob.ProtoDB.GetDataByTypeAndId<ProtoLootPack>(id)!, blob);
        Assert.Equal([common, rare, epic, legendary], Rarities.InOrder.Select(rarity => Math.Round(drops.Where(d => d.RarityId == rarity).Sum(static d => d.Chance!.Value), 6)));
    }

    /// <summary>Whatever the player has opened before, each says a higher least city score than the one before it.</summary>
    [Fact]
    public void ADearerCrateForCoinsAlwaysPromisesMore()
    {
        var promises = database.EnumerateDataByType<ProtoStoreEntry>()
            .Where(static e => e is { Section: ProtoStoreEntry.SectionType.LootPacks, CostCurrencyId: PlayerBlob.CurrencyCoinId })
            .OrderBy(static e => e.CostCurrencyAmount)
            .Select(e => FindPromises(database.GetDataByTypeAndId<ProtoLootPack>(e.GetLootPack()!)!))
            .ToArray();
        Assert.All(promises.Zip(promises.Skip(1)), static pair => Assert.True(pair.First.Max() < pair.Second.Min(), $"{pair.First.Max()} and {pair.Second.Min()}"));
    }

    private List<int> FindPromises(ProtoLootPack pack)
    {
        var promises = new List<int>();
        while (LootOdds.FindNext(pack, blob) is { } next)
        {
            promises.Add(ScoreOf(next.Id));
            Open(pack);
        }

        return [.. promises, LootOdds.Of(pack, blob).Min(d => ScoreOf(d.Source.Id))];

        int ScoreOf(string? building) => ProtoBuilding.Find(database, building)!.CityScore;
    }

    private PlayerBlob MakePlayer(int seed)
    {
        var player = new PlayerBlob(database, null);
        player.LootTableSeed.Value = seed;
        return player;
    }

    private void SkipFixedContents(ProtoLootPack pack)
    {
        while (LootOdds.FindNext(pack, blob) is not null)
        {
            Open(pack);
        }
    }

    private List<ProtoGrantResult> Open(ProtoLootPack pack)
    {
        var found = GrantHelper.ApplyToPlayer(new GrantContext(blob, new(), DateTimeOffset.UnixEpoch), pack.Grants);
        blob.BuildingStorage.RemoveAllEntries();
        return found;
    }
}
