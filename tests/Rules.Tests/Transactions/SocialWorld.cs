/*
 * Supplies the records that the social transactions look up by id, and helpers that bring a blob
 * or a task into a known state. The cases refer to the records by id and work out their expected
 * values from the amounts in them. A case calls the helpers while it prepares its blob, before its
 * transaction runs.
 */
using static Rules.Tests.Player.PlayerTestData;
using CostCase = Spirefold.ProtoStoreEntry.CostOneofCase;

namespace Rules.Tests.Transactions;

/// <summary>What there is around the city: a store, a battle pass, a hero's action, quests.</summary>
internal static class SocialWorld
{
    /// <summary>
    /// Records also point to each other by id: tiers to season1, dance to stage, and each quest to
    /// the next. The three quests form a ring, so a walk along nextQuestId has to notice when it is
    /// back at the start; looking for an unknown quest passes each of them once and then stops.
    /// </summary>
    public static readonly (string Id, ProtoData Record)[] Records =
    [
        ("pack", new ProtoLootPack { Grants = [Grant(ProtoGrantItemType.Currency, "Cash", 5), Grant(ProtoGrantItemType.HeroCitizen, "Hero1")] }),
        ("coins", new ProtoStoreEntry
        {
            CostCase = CostCase.Currency, CostCurrencyId = "Cash", CostCurrencyAmount = 10, Cooldown = TimeSpan.FromHours(1),
            TimeEnd = Now, Grants = [Grant(ProtoGrantItemType.Currency, "Coin", 9000)],
        }),
        ("purse", new ProtoStoreEntry
        {
            CostCase = CostCase.DynamicCash, CostDynamicCashPercentWallet = 0.25f, Grants = [Grant(ProtoGrantItemType.Currency, "Coin", 1)],
        }),
        ("gems", new ProtoStoreEntry
        {
            CostCase = CostCase.InAppPurchase, CostIapProductCode = "gems", Grants = [Grant(ProtoGrantItemType.Currency, "Cash", 50)],
        }),
        ("season1", new ProtoBattlePassSeason { SeasonTaskCount = 1 }),
        ("season2", new ProtoBattlePassSeason { SeasonTaskCount = 1 }),
        ("far", new ProtoBattlePassTier { SeasonId = "season1", PointRequirement = 10, FreeGrant = Grant(ProtoGrantItemType.Currency, "Cash", 4), PremiumGrant = Grant(ProtoGrantItemType.Currency, "Cash", 9) }),
        ("tier", new ProtoBattlePassTier { SeasonId = "season1", FreeGrant = Grant(ProtoGrantItemType.Currency, "Cash", 4) }),
        ("like", new ProtoBattlePassTask { goalType = BattlePassTaskGoalType.VISIT_LIKE, grants = [Grant(ProtoGrantItemType.Currency, "BPPoint", 30)] }),
        ("dance", new ProtoCitizenAction { CitizenId = "Hero1", LootCurrency1 = "Cash", LootAmount1 = 4, HeroActionId = "stage" }),
        ("stage", new ProtoScriptedHeroActions { IntialPerformanceDuration = 10, FinalPerformanceDuration = 20 }),
        ("BuildingHighrise", new ProtoBuilding()),
        ("drop", new ProtoMinigame { CooldownSeconds = 100 }),
        ("first", new ProtoQuest { first = true, nextQuestId = "second", RewardGrants = [Grant(ProtoGrantItemType.Flag, "ships")] }),
        ("second", new ProtoQuest { nextQuestId = "third", RewardGrants = [Grant(ProtoGrantItemType.Flag, "trains")] }),
        ("third", new ProtoQuest { nextQuestId = "first", RewardGrants = [Grant(ProtoGrantItemType.Flag, "planes")] }),
        ("maxPurchaseHistoryLogs", new ProtoSetting("maxPurchaseHistoryLogs", "2")),
        ("terms_of_service_version", new ProtoSetting("terms_of_service_version", "3")),
        ("BlacklistedPlayerNames", new ProtoSetting("BlacklistedPlayerNames", "admin")),
    ];

    /// <summary>
    /// Puts the player into season1, the season both tiers belong to, with the given start time.
    /// The premium flag, the daily tasks' start and the last seen progress are left alone, so a
    /// case that depends on them sets them itself.
    /// </summary>
    public static void InSeason(PlayerBlob blob, DateTimeOffset since, int points = 0)
    {
        // The points are added to what the purse holds, and ignoreMax keeps a maximum from cutting
        // them short.
        blob.Wallet.GetCurrency("BPPoint").IncrementFreeAmount(points, null, ignoreMax: true);
        blob.CompletedFTUEs.Add("pass");
        blob.BattlePassSeasonData.SeasonId.Value = "season1";
        blob.BattlePassSeasonData.SeasonStartTime.Value = since;
    }

    /// <summary>
    /// The requirement is 3, so progress 3 can be collected and 2 can not. The task is only
    /// returned; the caller adds it to the daily tasks.
    /// </summary>
    public static BattlePassTaskData LikeTask(int progress)
    {
        var task = new BattlePassTaskData { TaskId = "like", Requirement = 3 };
        task.Progress.Value = progress;
        return task;
    }
}
