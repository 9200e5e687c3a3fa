/*
 * Tables the cheat transactions with the outcome expected of each. A case pairs a transaction with
 * an optional failure type; Given prepares the player's blob beforehand, and Then pairs a reader
 * of the blob with the value it must give afterwards. Starting amounts such as 20 Cash, and
 * records such as the pond project, come from the shared test world in CityWorld, so a change
 * there can shift the numbers here. Several cheats appear twice, once where they work and once
 * where they are refused.
 */
using static Rules.Tests.Transactions.CityWorld;
using static Rules.Tests.Transactions.SocialWorld;
using static TransactionSystem.TransactionResultType;

namespace Rules.Tests.Transactions;

/// <summary>What testers do to a saved game, where cheats are allowed.</summary>
internal static class CheatCases
{
    /// <summary>
    /// Some expected values need working out. A flag at 1 with a step of 2 becomes 3, and the 9
    /// counts only when the step is null. Score 30 less 100, and population 20 less 50, stop at 0.
    /// CheatSetCurrency stores 5005 coins although Coin has a MaxAmount of 5000. Aiming at pond
    /// from no progress moves on to 1 and pays its 3 Cash, 20 to 23; from progress 2 it goes back
    /// to 0 and Cash stays at 20.
    /// </summary>
    public static readonly TransactionCase[] All =
    [
        new(new CheatResetFTUEs("pass", allFTUEs: false)) { Given = b => b.CompletedFTUEs.Add("pass"), Then = (b => b.CompletedFTUEs.Count, 0) },
        new(new CheatSetTimestampCheckingMode(TimestampCheckingMode.DisableAll))
        {
            Then = (b => b.TimestampCheckingMode.Value, TimestampCheckingMode.DisableAll),
        },
        new(new CheatSetBlob("{\"Flags\":{\"a\":1}}")) { Then = (b => (b.Flags["a"], b.Cities.Count), (1, 0)) },
        new(new CheatModifyGoldCap(true)) { Then = (b => b.Flags["CheatGoldCap"], 1) },
        new(new CheatResetPlayer()),
        new(new CheatSetBlobFlag("a", 2, 9)) { Given = b => b.Flags["a"] = 1, Then = (b => b.Flags["a"], 3) },
        new(new CheatSetBlobFlag("a", null, 9)) { Then = (b => b.Flags["a"], 9) },
        new(new CheatSetBlobFlag("", null, 9), InvalidMilestoneFlagId),

        // A hero who is there learns, whatever level is asked for, and rises with what is left of the experience.
        new(new CheatAddCitizen(Now, "Hero1")) { Then = (b => (b.Citizens[0].Number, b.Citizens[0].Name), (0, "Hero1")) },
        new(new CheatAddCitizen(Now, "Hero2"))
        {
            Given = b => b.Citizens.Add(new CitizenData { Id = "Hero1", Xp = 41 }),
            Then = (b => (b.Citizens.Single().Id, b.Citizens[0].Xp, b.Citizens[0].Level), ("Hero2", 2, 1)),
        },
        new(new CheatAddCitizen(Now, "nobody"), UnknownProtoDataID),
        new(new CheatLevelUpCitizen(Now, "Hero2")) { Given = AddHero, Then = (b => (b.Citizens[0].Id, b.Citizens[0].Level), ("Hero2", 1)) },
        new(new CheatLevelUpCitizens(Now)) { Given = AddHero, Then = (b => b.Citizens[0].Level, 1) },
        new(new CheatRemoveCitizen("Hero1")) { Given = AddHero, Then = (b => b.Citizens.Count, 0) },
        new(new CheatWipeCitizens()) { Given = AddHero, Then = (b => b.Citizens.Count, 0) },
        new(new CheatAddCityScore(-100, Now)) { Given = b => b.ExtraCityScore.Value = 30, Then = (b => b.ExtraCityScore.Value, 0) },
        new(new CheatAddPopulation(City, 5)),
        new(new CheatModifyTileData(City, 0, 0, "House2", -50, ""))
        {
            Given = b => b.Put(0, 0, "House1").Population = 20,
            Then = (b => (b.Tile(0, 0).Id, b.Tile(0, 0).Population), ("House2", 0)),
        },
        new(new CheatModifyTileData("nowhere", 0, 0, "House2", 0, ""), UnknownCity),
        new(new CheatUnlockAllLandSubdivisions(City)) { Then = (b => b.Cities[City].UnlockedSubdivisions.Single(), "land") },
        new(new CheatClearVisitData(City)) { Given = b => b.Cities[City].VisitData[At(0, 0)] = [], Then = (b => b.Cities[City].VisitData.Count, 0) },

        new(new CheatAddGrant(Now, "nothing", City, TileCoordinates.zero), UnknownProtoDataID),
        new(new CheatGrantStorageItem("House1", 3)) { Then = (b => b.BuildingStorage.GetEntryCount(), 3) },
        new(new CheatGrantStorageItem("House1", -3))
        {
            Given = b => b.BuildingStorage.AddEntry(new BuildingStorageEntry("House1")),
            Then = (b => b.BuildingStorage.GetEntryCount(), 0),
        },
        new(new CheatClearBuildingStorage())
        {
            Given = b => b.BuildingStorage.AddEntry(new BuildingStorageEntry("House1")),
            Then = (b => b.BuildingStorage.GetEntryCount(), 0),
        },
        new(new CheatLootPackCount { LootPackId = "pack", Count = 4 }) { Then = (b => b.LootPacks["pack"], 4) },
        new(new CheatLootPackCount { LootPackId = "pack", Count = -1 }, InvalidQuantity),
        new(new CheatSetCurrency("Coin", 5005, 7))
        {
            Then = (b => (b.Wallet.GetCurrency("Coin").GetFreeAmount(), b.Wallet.GetCurrency("Coin").GetPaidAmount()), (5005, 7)),
        },
        new(new CheatSetCurrency("Coin", -1, 7), NotEnoughCurrency),
        new(new CheatSetMinigameCooldown("drop", 30, Now)) { Then = (b => b.LastMinigameTimes["drop"], Now.AddSeconds(30 - 100)) },
        new(new CheatSetProjectScheduleProgress(Now, "parks", "pond", 0)) { Then = (b => (b.ProjectScheduleProgress["parks"], b.Amount("Cash")), (1, 23)) },
        new(new CheatSetProjectScheduleProgress(Now, "parks", "pond", 0))
        {
            Given = b => b.ProjectScheduleProgress["parks"] = 2,
            Then = (b => (b.ProjectScheduleProgress["parks"], b.Amount("Cash")), (0, 20)),
        },
        new(new CheatSetProjectScheduleProgress(Now, "parks", "zoo", 0), InvalidEnhancementIndex),

        new(new CheatCompleteBattlePassTask("like", Now))
        {
            Given = b =>
            {
                // The cheat needs an active season: the next case runs the same transaction
                // without this step and expects NoActiveBattlePassSeason.
                InSeason(b, Now);
                // Starts part of the way, at 1. The expected 3 then shows that the task is filled
                // up in one go, where a single step would give 2.
                b.BattlePassSeasonData.SeasonTasks.Add(LikeTask(progress: 1));
            },
            Then = (b => b.BattlePassSeasonData.SeasonTasks[0].Progress.Value, 3),
        },
        new(new CheatCompleteBattlePassTask("like", Now), NoActiveBattlePassSeason),
        new(new CheatExpireDailyTasks(Now))
        {
            Given = b =>
            {
                // A season alone is not enough for this cheat. The next case has only this step
                // and is still refused, so the start time below is needed too.
                InSeason(b, Now);
                // Gives the cheat a start time to move. It ends up exactly one day before Now,
                // which is what makes the daily tasks count as expired.
                b.BattlePassSeasonData.DailyTaskStartTime.Value = Now;
            },
            Then = (b => b.BattlePassSeasonData.DailyTaskStartTime.Value, Now.AddDays(-1)),
        },
        new(new CheatExpireDailyTasks(Now), NoActiveBattlePassSeason) { Given = b => InSeason(b, Now) },
        new(new CheatRefreshBattlePassTasks(Now)) { Given = b => InSeason(b, Now) },
        new(new CheatResetBattlePass(Now), NoActiveBattlePassSeason),
        new(new CheatResetBattlePassTierRewards(Now))
        {
            Given = b =>
            {
                // As with the other battle pass cheats, the season comes first;
                // CheatResetBattlePass in the case before has none and is refused.
                InSeason(b, Now);
                // Gives the reset a flag to remove, so that the expected count of 0 is its doing.
                b.BattlePassSeasonData.TierFlags["tier"] = 3;
            },
            Then = (b => b.BattlePassSeasonData.TierFlags.Count, 0),
        },
    ];

    /// <summary>
    /// Sets only the id, so level and experience keep their defaults and the level of 1 expected by
    /// the cases comes from the cheat. CheatLevelUpCitizen asks for Hero2 while this Hero1 is
    /// there, and the citizen ends up as Hero2.
    /// </summary>
    private static void AddHero(PlayerBlob blob) => blob.Citizens.Add(new CitizenData { Id = "Hero1" });
}
