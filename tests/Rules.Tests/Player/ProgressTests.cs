/*
 * Checks the rules by which a player's progress moves: city score, quests, battle pass tasks and
 * season tiers. Each test builds its own player with CreateBlob, adding the records it needs, then
 * changes the player's data or calls a static helper and compares the resulting values. Score and
 * wallet changes are also followed through their Changed events, while the quest and battle pass
 * helpers are called directly and take the time as an argument. Setup order matters, since the
 * helpers read season, tiles and wallet as they stand at the call.
 */
using static Rules.Tests.Player.PlayerTestData;

namespace Rules.Tests.Player;

public sealed class ProgressTests
{
    /// <summary>
    /// The score is kept as a running value and can also be counted afresh, and the two differ
    /// while the land is locked: placing the tiles gives 5 + 3 + 5 = 13, the fresh count only 8.
    /// </summary>
    [Fact]
    public void CityScoreFollowsTilesLandAndCitizens()
    {
        var blob = CreateBlob();
        var city = blob.Cities["city_1"];
        var reasons = new List<string>();
        blob.CityScore.Changed += e => reasons.Add($"{e.Reason} {e.ReferenceId} {e.NewValue - e.OldValue}");

        city.TileDict[TileCoordinates.Index(0, 0)] = new TileData("House1", 1);
        // This replaces the tile at the same index, so House2 adds only its difference to House1:
        // 8 - 5 = 3.
        city.TileDict[TileCoordinates.Index(0, 0)] = new TileData("House2", 1);
        city.TileDict[TileCoordinates.Index(2, 2)] = new TileData("House1", 1);
        Assert.Equal(13, blob.CityScore.Value);
        Assert.Equal(8, CityScore.CalculateCityScoreFromBuildings(blob.ProtoDB, blob));
        // Unlocking the land causes a fresh count, which now includes the house at (2, 2). It
        // gives 13 again and therefore reports a change of 0.
        city.UnlockedSubdivisions.Add("land");
        blob.Citizens.Add(new CitizenData { Id = "Hero1" });
        blob.ExtraCityScore.Value = 10;
        // Setting the same value again raises no second event.
        blob.ExtraCityScore.Value = 10;
        Assert.Equal(["Building House1 5", "Building House2 3", "Building House1 5", "Synchronize  0", "Citizen  2", "Extra  10"], reasons);

        // A full count takes citizens off; the game server has the same rule.
        city.UnlockedSubdivisions.Clear();
        // With the land gone the house at (2, 2) drops out: 8 from buildings, less 2 for the
        // citizen, plus 10 extra make 16.
        Assert.Equal(8 - 2 + 10, blob.CityScore.Value);
    }

    /// <summary>
    /// Walks from q1 to q2 and on to no quest. The ref variable starts as null and holds the active
    /// quest after a call, or null once the chain has ended.
    /// </summary>
    [Fact]
    public void QuestsAdvanceCompleteAndPayOut()
    {
        var blob = CreateBlob(
            ("q1", new ProtoQuest
            {
                first = true, goalType = QuestGoalType.COLLECT, goalCurrency = "Coin", goalAmount = 100, nextQuestId = "q2",
                RewardGrants = [Grant(ProtoGrantItemType.Currency, "Cash", 5)],
            }),
            ("q2", new ProtoQuest { goalType = QuestGoalType.BUILD, goalTileId = "House1", goalAmount = 1 }));
        ProtoQuest? quest = null;
        QuestHelper.Collect(blob, blob.ProtoDB, "Coin", 60, ref quest, Now);
        // A minigame does not count for a COLLECT quest, so progress stays at 60.
        QuestHelper.Minigame(blob, blob.ProtoDB, ref quest, Now);
        Assert.Equal(("q1", 60), (quest!.id, blob.QuestProgress.Value));
        // 60 + 70 = 130 passes the goal of 100. The 30 left over are not carried into q2, which
        // starts at 0.
        QuestHelper.Collect(blob, blob.ProtoDB, "Coin", 70, ref quest, Now);
        Assert.Equal(("q2", 0, 5), (quest!.id, blob.QuestProgress.Value, blob.Wallet.GetCurrency("Cash").GetAmount()));
        // A building with its construction time set does not count, while the same tile without
        // one completes q2. As q2 names no next quest, the variable then becomes null.
        QuestHelper.Build(blob, blob.ProtoDB, new TileData("House1", 1) { ConstructionTime = Now }, ref quest, Now);
        Assert.NotNull(quest);
        QuestHelper.Build(blob, blob.ProtoDB, new TileData("House1", 1), ref quest, Now);
        Assert.Null(quest);
    }

    /// <summary>Whatever comes into the purse counts for the quest, also what a quest itself brings.</summary>
    [Fact]
    public void CoinsOfAQuestCountForTheNextOneOnly()
    {
        var blob = CreateBlob(
            ("q1", new ProtoQuest
            {
                first = true, goalType = QuestGoalType.COLLECT, goalCurrency = "Coin", goalAmount = 100, nextQuestId = "q2",
                RewardGrants = [Grant(ProtoGrantItemType.Currency, "Coin", 60)],
            }),
            ("q2", new ProtoQuest { goalType = QuestGoalType.COLLECT, goalCurrency = "Coin", goalAmount = 500 }));
        // Read before the listener is attached, so that the creation of the Coin entry does not
        // reach it.
        var purse = blob.Wallet.GetCurrency("Coin").GetAmount();
        // Passes on the balance after the change, not the difference, and turns other actions into
        // 0.
        blob.Wallet.Changed += change => Collect(change.Action == EventAction.IncreaseAmount ? change.AmountAfter : 0);

        // These 100 complete q1, whose 60 coins raise Changed while this call is still running,
        // and the nested Collect counts for q2. A purse of 10 gives 10 + 60 = 70 as both balance
        // and progress.
        Collect(100);

        Assert.Equal(("q1", purse + 60, purse + 60), (blob.CompletedQuest.Value, blob.QuestProgress.Value, blob.Wallet.GetCurrency("Coin").GetAmount()));

        void Collect(int amount)
        {
            // A variable of its own for each call keeps the nested Collect from overwriting the
            // quest that the outer one is working with.
            ProtoQuest? quest = null;
            QuestHelper.Collect(blob, blob.ProtoDB, "Coin", amount, ref quest, Now);
        }
    }

    /// <summary>
    /// Two players set up alike must serialize to the same bytes, so the draw of tasks has to be
    /// repeatable.
    /// </summary>
    [Fact]
    public void BattlePassTasksAreDrawnAlikeAndTakeTheirProgress()
    {
        var (first, second) = (Play(), Play());
        Assert.Equal(first.SerializeAsLatestSupportedVersion(), second.SerializeAsLatestSupportedVersion());

        var data = first.BattlePassSeasonData;
        // Three of the four task records are drawn; the PAINT task stays out.
        Assert.Equal(3, data.DailyTasks.Count);
        Assert.Equal(new DateTimeOffset(2030, 6, 1, 2, 0, 0, TimeSpan.FromHours(-8)), data.DailyTaskStartTime.Value);
        BattlePassTaskHelper.AddProgress(first.ProtoDB, first, BattlePassTaskGoalType.PLAY_MINIGAME, Now, 3);
        Assert.All(data.DailyTasks, t => Assert.Equal(t.TaskId == "minigame" ? 3 : 0, t.Progress.Value));
        // The season lasts 21 days, as ReachedTiersCanBeCollectedOnce shows, so progress made
        // after 22 days is dropped and the sum stays 3.
        BattlePassTaskHelper.AddProgress(first.ProtoDB, first, BattlePassTaskGoalType.PLAY_MINIGAME, Now.AddDays(22), 1);
        Assert.Equal(3, data.DailyTasks.Sum(t => t.Progress.Value));

        // Nobody is asked to play where there is no game.
        Assert.Equal(["people", "score"], Play(hasStadium: false).BattlePassSeasonData.DailyTasks.Select(t => t.TaskId).Order());

        static PlayerBlob Play(bool hasStadium = true)
        {
            // The minigame task has a minimum of 5 above its maximum of 3, so the draw also has to
            // cope with a reversed range.
            var blob = CreateBlob(
                ("season", new ProtoBattlePassSeason()),
                ("minigame", new ProtoBattlePassTask { first = true, goalType = BattlePassTaskGoalType.PLAY_MINIGAME, minAmount = 5, maxAmount = 3 }),
                ("people", new ProtoBattlePassTask { first = true, goalType = BattlePassTaskGoalType.GAIN_POPULATION, minAmount = 5, maxAmount = 9 }),
                ("score", new ProtoBattlePassTask { first = true, goalType = BattlePassTaskGoalType.GAIN_CITY_SCORE, minAmount = 1, maxAmount = 99 }),
                ("locked", new ProtoBattlePassTask { first = true, goalType = BattlePassTaskGoalType.PAINT, minAmount = 1, maxAmount = 1 }),
                ("stadium", new ProtoBuilding { MinigameData = new ProtoBuildingMinigame { Home = "drop" } }));
            blob.CompletedFTUEs.Add("pass");
            blob.BattlePassSeasonData.SeasonId.Value = "season";
            blob.BattlePassSeasonData.SeasonStartTime.Value = Now;
            if (hasStadium)
            {
                // The stadium has to stand before the refresh, because the minigame task is drawn
                // only if the city has a building with minigame data.
                blob.Cities["city_1"].TileDict[1] = new TileData("stadium", 1);
            }

            BattlePassTaskHelper.RefreshDailyTasks(blob.ProtoDB, blob, Now);
            return blob;
        }
    }

    /// <summary>
    /// The 20 points reach t1 (10) and t2 (20) but not t3 (40). A grant of type None does not count
    /// as something to collect.
    /// </summary>
    [Fact]
    public void ReachedTiersCanBeCollectedOnce()
    {
        var blob = CreateBlob(
            ("season", new ProtoBattlePassSeason()),
            ("t1", Tier(10, ProtoGrantItemType.Flag, ProtoGrantItemType.None)),
            ("t2", Tier(20, ProtoGrantItemType.None, ProtoGrantItemType.Flag)),
            ("t3", Tier(40, ProtoGrantItemType.Flag, ProtoGrantItemType.Flag)));
        blob.CompletedFTUEs.Add("pass");
        blob.BattlePassSeasonData.SeasonId.Value = "season";
        // With the start 21 days back, Now is the last moment of the season, and one tick later
        // nothing can be collected.
        blob.BattlePassSeasonData.SeasonStartTime.Value = Now.AddDays(-21);
        blob.Wallet.GetCurrency("BPPoint").IncrementFreeAmount(20, null, false);

        Assert.Equal(1, Collectable(Now));
        Assert.Equal(0, Collectable(Now.AddTicks(1)));
        // Until here only the free grant of t1 counts; the premium entry adds the premium grant of
        // t2.
        blob.Flags[BattlePassSeasonHelper.PremiumBattlePassGrantEntryFlag] = 1;
        Assert.Equal(2, Collectable(Now));
        blob.BattlePassSeasonData.SetTierFlag("t1", BattlePassSeasonData.TierFlag.FreeCollected);
        Assert.Equal(1, Collectable(Now));

        var tiers = BattlePassSeasonHelper.FindTiersForSeason(blob.ProtoDB, BattlePassSeasonHelper.FindPlayerActiveSeason(blob.ProtoDB, Now, blob)!);
        // Without premium t2 offers nothing and is stepped over, so 15 points lie between t1 and
        // t3: (15 - 10) / (40 - 10) = 5 / 30.
        Assert.True(BattlePassSeasonHelper.TryGetNextTierRewardProgress(tiers, 15, false, out var index, out var progress, out var lower, out var upper));
        Assert.Equal((2, 10, 40, 5 / 30f), (index, lower, upper, progress));

        int Collectable(DateTimeOffset now) => BattlePassSeasonHelper.CollectableTierRewardCount(blob.ProtoDB, now, blob);

        static ProtoBattlePassTier Tier(int points, ProtoGrantItemType free, ProtoGrantItemType premium) =>
            new() { SeasonId = "season", PointRequirement = points, FreeGrant = Grant(free, "f"), PremiumGrant = Grant(premium, "p") };
    }
}
