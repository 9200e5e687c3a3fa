/*
 * Describes, as data, what single transactions do to a player's blob. A case names a transaction
 * and, where it is to be refused, the result type; Given changes the blob beforehand, and Then
 * pairs a reading of the blob afterwards with the value it must equal. Ids such as coins, far or
 * dance belong to records in SocialWorld, so amounts there and expected numbers here have to
 * change together. Many cases come in pairs that differ by one tick, one point or one flag, which
 * pins the exact place of a limit.
 */
using static Rules.Tests.Transactions.CityWorld;
using static Rules.Tests.Transactions.SocialWorld;
using static TransactionSystem.TransactionResultType;

namespace Rules.Tests.Transactions;

/// <summary>The store, loot packs, the battle pass, heroes, visits, the minigame, contests, and the player's account.</summary>
internal static class SocialCases
{
    /// <summary>
    /// The expected amounts work out from a blob that starts with 1000 Coin, 20 Cash and no
    /// citizens: buying 9000 Coin for 10 Cash ends at 10000 and 10, and a reward of 4 Cash ends at
    /// 24. What one case does to its blob is not carried into the next, so order does not matter,
    /// but a change to the starting amounts touches many cases.
    /// </summary>
    public static readonly TransactionCase[] All =
    [
        // A purchase fills the purse beyond its maximum, and again when the cooldown has just ended.
        new(new PurchaseStoreEntry(Now, "coins", null))
        {
            // The cooldown of coins is one hour, counted from the stored time of the last
            // purchase. Begun exactly one hour ago it is over, and the purchase writes Now in its
            // place; begun one tick later, as in the next case, it still blocks. The end of the
            // sale is inclusive too: TimeEnd is Now, so buying at Now works and one tick later is
            // refused.
            Given = b => b.StoreEntryCooldowns["coins"] = Now.AddHours(-1),
            Then = (b => (b.Amount("Coin"), b.Amount("Cash"), b.StoreEntryCooldowns["coins"]), (10000, 10, Now)),
        },
        new(new PurchaseStoreEntry(Now, "coins", null), InvalidPurchase) { Given = b => b.StoreEntryCooldowns["coins"] = Now.AddHours(-1).AddTicks(1) },
        new(new PurchaseStoreEntry(Now.AddTicks(1), "coins", null), InvalidPurchase),
        new(new PurchaseStoreEntry(Now, "coins", null), InvalidPurchase) { Given = b => b.Wallet.GetCurrency("Cash").DecrementAmount(11, null) },
        new(new PurchaseStoreEntry(Now, "purse", null)) { Then = (b => b.Amount("Cash"), 20 - 13) },
        new(new PurchaseStoreEntry(Now, "gems", Receipt("T4")))
        {
            Given = b =>
            {
                // The setting maxPurchaseHistoryLogs is 2, so adding T4 pushes out the oldest
                // entry, T1. Entries are recognised by transaction id and not by their whole text:
                // in the next case T4 is already there with another date, and the goods are not
                // granted a second time.
                b.PurchaseHistory.AddRange(["[T1 (long ago)]", "[T2 (ago)]"]);
                // The receipt carries the same request id, so this intent is settled and removed,
                // while the other one for the same product must survive. Single in the check
                // throws if both are left or neither.
                b.PurchaseIntents.Add(new PurchaseIntent(Now, "gems", "gems", "request"));
                b.PurchaseIntents.Add(new PurchaseIntent(Now, "gems", "gems", "other"));
            },
            Then = (
                b => (b.Wallet.GetCurrency("Cash").GetPaidAmount(), string.Join(' ', b.PurchaseHistory), b.PurchaseIntents.Single().RequestId.Value, b.TotalPurchasesAmount.Value),
                (50, "[T2 (ago)] [T4 (06/01/2030 12:00:00 +00:00)]", "other", 499)),
        },
        new(new PurchaseStoreEntry(Now, "gems", Receipt("T4")), GoodsAlreadyGranted) { Given = b => b.PurchaseHistory.Add("[T4 (today)]") },
        new(new PurchaseStoreEntry(Now, "gems", null), InvalidPurchase),
        new(new PurchaseIntentRecord(Now, "gems", "new"))
        {
            Given = b =>
            {
                // Ten intents are kept at most. The new one would be the eleventh, so old0 is
                // dropped: the count stays 10, and the list begins with old1 and ends with new.
                for (var i = 0; i < 10; i++)
                {
                    b.PurchaseIntents.Add(new PurchaseIntent(Now, "gems", "gems", $"old{i}"));
                }
            },
            Then = (b => (b.PurchaseIntents.Count, b.PurchaseIntents[0].RequestId.Value, b.PurchaseIntents[^1].RequestId.Value), (10, "old1", "new")),
        },
        new(new PurchaseIntentRecord(Now, "coins", "new"), InvalidPurchase),

        new(new OpenLootPack(Now, "pack", isPaidPack: true))
        {
            Given = b => b.LootPacks["pack"] = 1,
            Then = (b => (b.LootPacks["pack"], b.Wallet.GetCurrency("Cash").GetPaidAmount(), b.Citizens.Single().Id), (0, 5, "Hero1")),
        },
        new(new OpenLootPack(Now, "pack", isPaidPack: false), UnrecoverableError) { Given = b => b.LootPacks["pack"] = 0 },

        // 21 days after its start a season still runs; a moment later the next one may begin.
        new(new StartBattlePassSeason(Now))
        {
            Given = b =>
            {
                InSeason(b, Now.AddDays(-21).AddTicks(-1));
                // The premium flag and the 70 points belong to the old season. They are given
                // values other than zero so that the check can see the new season clear both.
                b.Flags["battle_pass_premium"] = 1;
                b.Wallet.GetCurrency("BPPoint").IncrementFreeAmount(70, null, ignoreMax: true);
            },
            Then = (
                b => (b.BattlePassSeasonData.SeasonId.Value, b.BattlePassSeasonData.LastSeenProgress.Value, b.Flags["battle_pass_premium"], b.Amount("BPPoint")),
                ("season2", -1, 0, 0)),
        },
        new(new StartBattlePassSeason(Now), NoActiveBattlePassSeason) { Given = b => InSeason(b, Now.AddDays(-21)) },
        new(new RefreshDailyTasks(Now))
        {
            Given = b =>
            {
                InSeason(b, Now);
                // A start time equal to the transaction's own time is accepted. The next case sets
                // it one tick earlier and is refused, although the season is the same in both.
                b.BattlePassSeasonData.DailyTaskStartTime.Value = Now;
            },
        },
        new(new RefreshDailyTasks(Now), NoActiveBattlePassSeason)
        {
            Given = b =>
            {
                InSeason(b, Now);
                b.BattlePassSeasonData.DailyTaskStartTime.Value = Now.AddTicks(-1);
            },
        },
        new(new CollectBattlePassTask("like", Now))
        {
            Given = b => b.BattlePassSeasonData.DailyTasks.Add(LikeTask(progress: 3)),
            Then = (b => (b.Amount("BPPoint"), b.BattlePassSeasonData.DailyTasks[0].Collected.Value), (30, true)),
        },
        new(new CollectBattlePassTask("like", Now), BattlePassTaskIncomplete) { Given = b => b.BattlePassSeasonData.DailyTasks.Add(LikeTask(progress: 2)) },
        new(new CollectBattlePassTask("like", Now), InvalidBattlePassTaskId),
        new(new CollectBattlePassTierReward("tier", isPremium: false, Now))
        {
            Given = b => InSeason(b, Now),
            Then = (b => (b.Amount("Cash"), b.BattlePassSeasonData.TierFlags["tier"]), (24, 1)),
        },
        new(new CollectBattlePassTierReward("tier", isPremium: true, Now), NoActiveBattlePassSeason) { Given = b => InSeason(b, Now) },
        new(new CollectBattlePassTierReward("far", isPremium: false, Now), BattlePassTaskIncomplete) { Given = b => InSeason(b, Now, points: 9) },
        new(new CollectBattlePassTierReward("far", isPremium: true, Now), BattlePassTaskIncomplete) { Given = b => InSeason(b, Now, points: 10) },
        new(new CollectBattlePassTierReward("far", isPremium: true, Now))
        {
            Given = b =>
            {
                // The tier needs 10 points, and this is exactly 10. The two cases before it each
                // miss one condition: 9 points for the free reward, and no premium flag for the
                // paid one. With both met, the premium grant of 9 raises Cash from 20 to 29; the
                // free grant of 4 is not paid along with it.
                InSeason(b, Now, points: 10);
                b.Flags["battle_pass_premium"] = 1;
            },
            Then = (b => b.Amount("Cash"), 29),
        },
        new(new MarkBattlePassProgressSeen(Now)) { Given = b => InSeason(b, Now), Then = (b => b.BattlePassSeasonData.LastSeenProgress.Value, 0) },
        new(new MarkBattlePassProgressSeen(Now), NoActiveBattlePassSeason)
        {
            Given = b =>
            {
                InSeason(b, Now);
                // Without points the progress is 0, so a last seen value of 0 leaves nothing new
                // to mark, and the transaction is refused. In the case before, the value is left
                // as the blob starts with it, and marking sets it to 0.
                b.BattlePassSeasonData.LastSeenProgress.Value = 0;
            },
        },

        // The hero's own neglect ends, the other's grows, and one who is never neglected stays so.
        new(new ExecuteCitizenAction("Hero1", "dance", 3, At(0, 0), Now))
        {
            Given = b =>
            {
                // Makes four citizens, numbers 0 to 3, of whom number 3 acts and ends with no
                // neglect points. Numbers 1 and 2 go from 0 to 1.
                AddCitizens(b, 3);
                // The largest int marks a citizen who is never neglected. Adding a point would
                // leave the range of int, so this value has to be passed over when the others
                // grow.
                b.Citizens[0].NeglectPoints = int.MaxValue;
                // One action is left afterwards, and it has the new end time: the 10 and 20
                // seconds in the stage record add up to 30 seconds after Now. An old entry that
                // stayed beside it would make Single throw.
                b.CitizenActions.Add(new CitizenActionData { Number = 1 });
            },
            Then = (
                b => (string.Join(' ', b.Citizens.Select(c => c.NeglectPoints)), b.CitizenActions.Single().EndTime, b.CitizenActionNumber, b.HeroActionTimeList.Single()),
                ("2147483647 1 1 0", Now.AddSeconds(30), 1, Now.AddSeconds(30))),
        },
        new(new ExecuteCitizenAction("Hero1", "dance", 3, 0, Now), MissingCitizen),
        new(new CollectCitizenAction(8, Now))
        {
            Given = b => b.CitizenActions.Add(new CitizenActionData { ActionNumber = 8, Id = "dance" }),
            Then = (b => (b.Amount("Cash"), b.CitizenActions.Count), (24, 0)),
        },
        new(new CollectCitizenAction(8, Now), MissingCitizenAction),
        new(new TrainCitizen(Now, [4, 0, 1, 2, 3]))
        {
            Given = b =>
            {
                // Six citizens, numbers 0 to 5. The first number in the list, 4, is the one
                // trained, and the other four are used up, which leaves 4 at level 1 and 5
                // untouched at level 0. The numbers must differ: with 2 given twice, the next case
                // ends in MissingCitizens.
                AddCitizens(b, 5);
                // Number 2 is among those used up, so its action has to go too, or it would belong
                // to a citizen who no longer exists.
                b.CitizenActions.Add(new CitizenActionData { Number = 2 });
            },
            Then = (b => (string.Join(' ', b.Citizens.Select(c => (c.Number, c.Level))), b.CitizenActions.Count), ("(4, 1) (5, 0)", 0)),
        },
        new(new TrainCitizen(Now, [4, 0, 1, 2, 2]), MissingCitizens) { Given = b => AddCitizens(b, 5) },
        new(new ReadyHero("Hero2"))
        {
            Given = b =>
            {
                AddCitizens(b, 0);
                b.HeroActionTimeList.Add(Now);
            },
            Then = (b => (b.Citizens[0].IsActionReady, b.HeroActionTimeList.Count), (true, 0)),
        },
        new(new ReadyHero("nobody"), UnknownProtoDataID),
        new(new InspectCitizen(1, 1))
        {
            Given = b =>
            {
                AddCitizens(b, 1);
                // Viewing copies Xp into PrevViewedXp; a value other than the default 0 is needed
                // to make that visible.
                b.Citizens[1].Xp = 6;
            },
            Then = (b => b.Citizens[1].PrevViewedXp, 6),
        },
        new(new WanderCitizen(1, 0)) { Given = b => AddCitizens(b, 2), Then = (b => string.Join(' ', b.Citizens.Select(c => c.Number)), "0 2 1") },

        new(new VisitCity(5, City, Now)) { Then = (b => (b.VisitNum, b.LastVisitTimes.Count), (0, 0)) },
        new(new AcknowledgeVisit(City, TileCoordinates.zero, 9))
        {
            Given = b => b.Cities[City].VisitData[At(0, 0)] = [new TileVisit(9, "a"), new TileVisit(8, "b"), new TileVisit(9, "c")],
            Then = (b => string.Join(' ', b.Cities[City].VisitData[At(0, 0)].Select(v => v.Data)), "b c"),
        },
        new(new AcknowledgeVisit("nowhere", TileCoordinates.zero, 9), UnknownCity),

        new(new SetMinigameResult(9, City, "drop", [new() { id = "Cash", amount = 5 }, new() { id = "Cash", amount = 6 }]))
        {
            // A new result replaces what was waiting for the same minigame, so Coin vanishes and
            // Cash is the only key. Cash is listed twice, with 5 and 6, and the later amount wins;
            // they are not added up to 11.
            Given = b => b.Minigames["drop"] = new() { ["Coin"] = new(4) },
            Then = (b => (b.Minigames["drop"].Single().Key, b.Minigames["drop"]["Cash"].Value, b.Cities[City].MinigameHosts["drop"]), ("Cash", 6, 9L)),
        },
        new(new SetMinigameResult(0, "nowhere", "drop", []), UnknownCity),
        new(new SetMinigameLastPlayTime("drop", Now)) { Then = (b => b.LastMinigameTimes["drop"], Now) },
        new(new AcknowledgeMinigameResult(City, "dropVisit", Now))
        {
            Given = b =>
            {
                // Coin goes to the purse, 1000 + 6000 = 7000, and Rep to the points of the current
                // contest, 4 + 5 = 9. The entry named gone adds nothing that is checked, and it
                // must not keep the others from being paid.
                b.Minigames["dropVisit"] = new() { ["Coin"] = new(6000), ["gone"] = new(1), ["Rep"] = new(5) };
                // Points are kept by contest number, which is worked out from the time, so this
                // line and the check must use the same moment as the transaction.
                b.Rep[AcknowledgeContest.GetContestNum(Now)] = 4;
            },
            Then = (b => (b.Amount("Coin"), b.Minigames.Count, b.Rep[AcknowledgeContest.GetContestNum(Now)]), (7000, 0, 9)),
        },
        new(new AcknowledgeMinigameResult("nowhere", "drop", Now), UnknownCity),
        new(new AcknowledgeContest(50, 1, Now))
        {
            Given = b =>
            {
                // The contests seven and six before the current one lie on either side of what is
                // kept, so one entry remains. The last acknowledged contest, 49, is below 50, so
                // this acknowledgement counts and stores one building; in the next case it is
                // already 50, and nothing is stored.
                var current = AcknowledgeContest.GetContestNum(Now);
                (b.Rep[current - 7], b.Rep[current - 6], b.ContestAck) = (1, 2, 49);
            },
            Then = (b => (b.Rep.Count, b.ContestAck, b.BuildingStorage.GetEntryCountForBuilding("BuildingHighrise")), (1, 50, 1)),
        },
        new(new AcknowledgeContest(50, 1, Now)) { Given = b => b.ContestAck = 50, Then = (b => b.BuildingStorage.GetEntryCount(), 0) },
        new(new SetLastSeenRank(50, 3)) { Then = (b => b.LastSeenRank[50], 3) },

        new(new NewPlayer(freshBlobsOnly: false, 77, Now))
        {
            Given = b => b.Flags["ships"] = 1,
            Then = (b => (b.Cities.Count, b.Flags.Count, b.Flags["ftue"], b.LootTableSeed.Value, b.Amount("Coin"), b.NewProjects["parks"]), (0, 1, 1, 77, 1000, DateTimeOffset.MinValue)),
        },
        new(new NewPlayer(freshBlobsOnly: true, 77, Now), BlobAlreadyInitialized) { Given = b => b.Initialized = true },
        new(new SessionStart(Now))
        {
            Given = b => b.DiscoveredIds.Add("House2"),
            Then = (b => (b.Wallet.GetCurrency("Coin").GetAdjustedMaxAmount(), b.Wallet.GetCurrency("EPGreen").GetAdjustedMaxAmount()), (0, 100)),
        },
        new(new IncrementSessionCount(Now))
        {
            Given = b => (b.SessionInfo.SessionCount.Value, b.SessionInfo.SessionTimestamp.Value) = (4, Now.AddHours(-12)),
            Then = (b => b.SessionInfo.SessionCount.Value, 5),
        },
        new(new IncrementSessionCount(Now))
        {
            Given = b => (b.SessionInfo.SessionCount.Value, b.SessionInfo.SessionTimestamp.Value) = (4, Now.AddHours(-13)),
            Then = (b => (b.SessionInfo.SessionCount.Value, b.SessionInfo.SessionTimestamp.Value), (1, Now)),
        },

        new(new ChangePlayerLocale("de_DE")) { Then = (b => b.Locale.Value, "de_DE") },
        new(new ChangePlayerLocale(""), InvalidLocale),
        new(new AcceptTermsOfService()) { Then = (b => b.Flags["TermsOfServiceVersion"], 3) },
        new(new AcceptTermsOfService()) { Given = b => b.Flags["TermsOfServiceVersion"] = 5, Then = (b => b.Flags["TermsOfServiceVersion"], 5) },
        new(new AppRating("Windows", "1.2", Now)) { Then = (b => b.AppRatingHistory["Windows"].ReleaseVersion, "1.2") },
        new(new AppRating("windows", "1.2", Now), InvalidPlatformIdentifier),
        new(new ViewedMotd(2, "{}")) { Then = (b => (b.MotdViews.Value, b.MotdOXA.Value), (2, "{}")) },
        new(new SetBlobFlag("seen", 4)) { Then = (b => b.Flags["seen"], 4) },
        new(new AddMilestoneStatFlag("day7")) { Given = b => b.Flags["day7"] = 0, Then = (b => b.Flags["day7"], 1) },
        new(new AddMilestoneStatFlag("day7"), MilestoneFlagIdAlreadyExists) { Given = b => b.Flags["day7"] = 1 },
        new(new CompleteFTUE("pass", Now)) { Then = (b => b.CompletedFTUEs.Single(), "pass") },
        new(new CompleteFTUE("nothing", Now), UnknownProtoDataID),

        // What the quests up to the last completed one unlock; a ring of quests comes to an end.
        new(new EnsureFTUEFlagsSet()) { Given = b => b.CompletedQuest.Value = "second", Then = (b => string.Join(' ', b.Flags.Keys), "ftue ships trains") },
        new(new EnsureFTUEFlagsSet()) { Given = b => b.CompletedQuest.Value = "gone", Then = (b => b.Flags.Count, 4) },
    ];

    /// <summary>
    /// Only the transaction id varies. The product code matches the one in the gems record, the
    /// request id matches the intent that the purchase settles, and the price is what the total of
    /// purchases grows by.
    /// </summary>
    private static PurchaseStoreEntry.InAppPurchaseInfo Receipt(string id) =>
        new() { PurchaseTransactionId = id, ProductCode = "gems", Store = "simulator", PriceAmount = 499, RequestId = "request" };

    /// <summary>From number 0 to the last, alike.</summary>
    private static void AddCitizens(PlayerBlob blob, int last)
    {
        // The last number is included, so 3 makes four citizens and 0 makes one.
        for (var number = 0; number <= last; number++)
        {
            // In a list that was empty before, the index equals the number, which lets the cases
            // write Citizens[1] for number 1.
            blob.Citizens.Add(new CitizenData { Number = number, Id = "Hero1" });
        }
    }
}
