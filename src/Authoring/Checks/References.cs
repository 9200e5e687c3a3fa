using static Spirefold.ProtoGrantItemType;

namespace Spirefold.Authoring;

/// <summary>Finds records that name others which don't exist.</summary>
internal static class References
{
    private static readonly IReadOnlyList<Func<ProtoDatabase, IEnumerable<(ProtoData From, string? To, bool Exists)>>> Rules =
    [
        Rule<ProtoBuilding, ProtoBuilding>(static b => [b.ConstructionData.UpgradeFrom, b.ConstructionData.UpgradeTo]),
        Rule<ProtoBuilding, ProtoRarity>(static b => [b.Rarity]),
        Rule<ProtoBuilding, ProtoCar>(static b => [b.CarType]),
        Rule<ProtoBuilding, ProtoMinigame>(static b => [b.MinigameData?.Home, b.MinigameData?.Visiting]),
        Rule<ProtoBuilding, ProtoData>(static b => [.. b.AreaOfEffect?.Items ?? [], .. Drops(b).Select(static d => d.ItemId)]),
        Rule<ProtoCityItem, ProtoCityLootTable>(static i => [i.LootTable]),
        Rule<ProtoCityLootTable, ProtoData>(static t => [.. (t.FixedDrops ?? []).Concat(t.WeightedDrops ?? []).Select(static d => d.ItemId)]),
        Rule<ProtoCity, ProtoSubdivision>(static c => c.Subdivisions!),
        Rule<ProtoCity, ProtoBuilding>(static c => c.StartingBuildings!.Select(static b => b.BuildingId)),
        Rule<ProtoCitizen, ProtoCitizen>(static c => [c.UpgradeFrom, c.UpgradeTo]),
        Rule<ProtoCitizen, ProtoRarity>(static c => [c.RarityId]),
        Rule<ProtoCitizenAction, ProtoCitizen>(static a => [a.CitizenId]),
        Rule<ProtoCitizenAction, ProtoScriptedHeroActions>(static a => [a.HeroActionId]),
        Rule<ProtoCitizenAction, ProtoCurrency>(static a => [a.LootCurrency1, a.LootCurrency2]),
        Rule<ProtoNpcCity, ProtoMinigame>(static c => [c.MinigameId]),
        Rule<ProtoLootPack, ProtoLootPackCategory>(static p => [p.CategoryId]),
        Rule<ProtoStoreEntry, ProtoCurrency>(static e => [e.CostCurrencyId]),
        Rule<ProtoStoreEntry, ProtoRarity>(static e => [e.RarityId]),
        Rule<ProtoProject, ProtoProjectSchedule>(static p => [p.ProjectScheduleId]),
        Rule<ProtoProjectSchedule, ProtoAdvisor>(static s => [s.Advisor]),
        Rule<ProtoProjectSchedule, ProtoCurrency>(static s => [s.Currency]),
        Rule<ProtoQuest, ProtoQuest>(static q => [q.nextQuestId]),
        Rule<ProtoQuest, ProtoBuilding>(static q => [q.goalTileId]),
        Rule<ProtoQuest, ProtoCurrency>(static q => [q.goalCurrency]),
        Rule<ProtoQuest, ProtoAdvisor>(static q => [q.Advisor]),
        Rule<ProtoBattlePassTask, ProtoBuilding>(static t => [t.building]),
        Rule<ProtoBattlePassTask, ProtoCritter>(static t => [t.critter]),
        Rule<ProtoBattlePassTask, ProtoCurrency>(static t => [t.currency]),
        Rule<ProtoBattlePassTier, ProtoBattlePassSeason>(static t => [t.SeasonId]),
        Rule<ProtoFTUE, ProtoFTUE>(static f => [f.spawnsFrom]),
        .. GrantRules(),
    ];

    public static IEnumerable<string> FindBroken(ProtoDatabase database) =>
        Rules.SelectMany(rule => rule(database)).Where(static r => !string.IsNullOrEmpty(r.To) && !r.Exists).Select(static r => $"{r.From.id} names {r.To}, which doesn't exist or is something else.");

    /// <summary>Everything that the record hands out.</summary>
    public static IEnumerable<ProtoGrantEntry> GrantsOf(ProtoData? record) => record switch
    {
        ProtoBuilding building => building.ConstructionData.UpgradeGrants,
        ProtoGrant grant => grant.Grants ?? [],
        ProtoLootTable table => table.LootItems.Select(static i => i.Grant!).Concat(table.ForcedRolls ?? []),
        ProtoLootPack pack => pack.Grants,
        ProtoStoreEntry entry => entry.Grants,
        ProtoProject project => project.RewardGrants ?? [],
        ProtoQuest quest => quest.RewardGrants ?? [],
        ProtoFTUE lesson => lesson.RewardGrants ?? [],
        ProtoBattlePassTask task => task.grants ?? [],
        ProtoBattlePassTier tier => [tier.FreeGrant!, tier.PremiumGrant!],
        ProtoPopulationMilestones milestones => milestones.Milestones!.SelectMany(static m => m.RewardGrants ?? []),
        _ => [],
    };

    private static IEnumerable<Func<ProtoDatabase, IEnumerable<(ProtoData, string?, bool)>>> GrantRules() =>
    [
        GrantRule<ProtoGrant>(ProtoGrantItemType.Grant),
        GrantRule<ProtoCurrency>(Currency, CurrencyPercentWallet),
        GrantRule<ProtoBuilding>(Building, BuildingXp, BuildingOnBoard),
        GrantRule<ProtoLootTable>(LootTableDrop),
        GrantRule<ProtoSubdivision>(SubDivision),
        GrantRule<ProtoLootPack>(LootPack),
        GrantRule<ProtoCitizen>(HeroCitizen),
    ];

    private static Func<ProtoDatabase, IEnumerable<(ProtoData, string?, bool)>> GrantRule<T>(params ProtoGrantItemType[] types)
        where T : ProtoData => Rule<ProtoData, T>(record => GrantsOf(record).Where(g => types.Contains(g.GrantType)).Select(static g => g.Id));

    private static Func<ProtoDatabase, IEnumerable<(ProtoData, string?, bool)>> Rule<TFrom, TTo>(Func<TFrom, IEnumerable<string?>> ids)
        where TFrom : ProtoData
        where TTo : ProtoData =>
        database => database.EnumerateDataByType<TFrom>().SelectMany(record => ids(record).Select(id => ((ProtoData)record, id, database.GetDataByTypeAndId<TTo>(id ?? "") is not null)));

    private static IEnumerable<ProtoCityLootDrop> Drops(ProtoBuilding building) =>
        (building.OutingData.LootDrops ?? [])
            .Concat(building.RoutingData?.LootDepart ?? [])
            .Concat(building.RoutingData?.LootArrive ?? [])
            .Concat(building.RoutingData?.LootReturn ?? [])
            .Concat(building.RoutingData?.LootArriveCar ?? []);
}
