/*
 * Works out from the player's blob and the game data which battle pass season runs and what can be
 * collected, and resets the player for a new season. StartSeason writes the state that the queries
 * read later. The reward queries go through FindPlayerActiveSeason, then FindTiersForSeason, and
 * rely on its order. The progress methods take tiers that are already sorted and share one search,
 * TryGetProgress. The class keeps no state of its own: callers pass in the time, and also hold the
 * list of subscriptions that removing task handlers needs.
 */
namespace Spirefold;

/// <summary>Which season the player is in, how far along, and what is there to collect.</summary>
public static class BattlePassSeasonHelper
{
    /// <summary>The flag that says the premium pass was bought.</summary>
    public const string PremiumBattlePassGrantEntryFlag = "battle_pass_premium";

    // From the player's own start, whatever the season's record says.
    private static readonly TimeSpan SeasonLength = TimeSpan.FromDays(21);

    /// <summary>
    /// Negative once the season is over: a start on day 1 leaves one day on day 21 and minus one on
    /// day 23.
    /// </summary>
    public static TimeSpan GetSeasonTimeRemaining(PlayerBlob blob, DateTimeOffset now) =>
        blob.BattlePassSeasonData.SeasonStartTime.Value + SeasonLength - now;

    /// <summary>
    /// Null without a season id, while the feature is locked, or when the player's time has run
    /// out. The StartTime and EndTime of the season aren't checked here.
    /// </summary>
    public static ProtoBattlePassSeason? FindPlayerActiveSeason(IProtoDatabase database, DateTimeOffset timestamp, PlayerBlob blob)
    {
        var seasonId = blob.BattlePassSeasonData.SeasonId.Value;
        if (string.IsNullOrEmpty(seasonId) || !GrantHelper.IsFeatureUnlocked(blob, ProtoFeature.BattlePass))
        {
            return null;
        }

        // Exactly zero time left still counts as active; one tick later the season is gone.
        return GetSeasonTimeRemaining(blob, timestamp) < TimeSpan.Zero ? null : database.GetDataByTypeAndId<ProtoBattlePassSeason>(seasonId);
    }

    /// <summary>
    /// Goes by the season's own dates, not the player's. Both ends are excluded, and where seasons
    /// overlap the first one in the database's order wins.
    /// </summary>
    public static ProtoBattlePassSeason? FindActiveSeason(IProtoDatabase database, DateTimeOffset timestamp) =>
        database.EnumerateDataByType<ProtoBattlePassSeason>().FirstOrDefault(s => s.StartTime < timestamp && timestamp < s.EndTime);

    /// <summary>The first other season in the game data; its dates don't matter.</summary>
    public static ProtoBattlePassSeason? FindNextActiveSeason(IProtoDatabase database, DateTimeOffset timestamp, string? currentSeasonId) =>
        database.EnumerateDataByType<ProtoBattlePassSeason>().FirstOrDefault(s => s.id != currentSeasonId);

    /// <summary>New tasks, no points, no premium pass.</summary>
    public static void StartSeason(IProtoDatabase database, PlayerBlob blob, DateTimeOffset timestamp, ProtoBattlePassSeason season)
    {
        // The entry stays and is set to 0, which IsPremiumPurchased reads as not bought. A player
        // without the entry needs no change.
        if (blob.Flags.ContainsKey(PremiumBattlePassGrantEntryFlag))
        {
            blob.Flags[PremiumBattlePassGrantEntryFlag] = 0;
        }

        var data = blob.BattlePassSeasonData;
        // Has to come before the assignments below: it copies a blank record over the old one, so
        // anything set earlier would be lost.
        data.CopyFrom(new BattlePassSeasonData());
        data.SeasonId.Value = season.id;
        // Marks the points as not seen yet, which differs from having seen 0.
        data.LastSeenProgress.Value = -1;
        data.SeasonStartTime.Value = timestamp;
        BattlePassTaskHelper.RefreshDailyTasks(database, blob, timestamp);
        BattlePassTaskHelper.RefreshSeasonTasks(database, blob, timestamp, season);
        // Tiers open by this balance alone, so points left from the last season would open tiers
        // of the new one at once.
        if (blob.Wallet.HasCurrency(PlayerBlob.CurrencyBPPointId))
        {
            blob.Wallet.GetCurrency(PlayerBlob.CurrencyBPPointId).SetStartingData();
        }

        blob.IsDirty = true;
    }

    /// <summary>
    /// Sorted by points because the callers stop at the first tier out of reach.
    /// </summary>
    public static ProtoBattlePassTier[] FindTiersForSeason(IProtoDatabase database, ProtoBattlePassSeason season) =>
        [.. database.EnumerateDataByType<ProtoBattlePassTier>().Where(t => t.SeasonId == season.id).OrderBy(static t => t.PointRequirement)];

    public static bool IsPremiumPurchased(PlayerBlob blob) =>
        blob.Flags.TryGetValue(PremiumBattlePassGrantEntryFlag, out var purchased) && purchased > 0;

    /// <summary>
    /// Counts rewards, not tiers: a tier with both its free and its premium reward waiting adds 2.
    /// </summary>
    public static int CollectableTierRewardCount(IProtoDatabase database, DateTimeOffset timestamp, PlayerBlob blob)
    {
        TryGetCollectableTierRewards(database, timestamp, blob, out var free, out var premium);
        return free.Count + premium.Count;
    }

    public static bool IsAnyTierRewardCollectable(IProtoDatabase database, DateTimeOffset timestamp, PlayerBlob blob) =>
        CollectableTierRewardCount(database, timestamp, blob) > 0;

    /// <summary>
    /// Both lists are set even when the result is false, and are then empty. It only looks: no tier
    /// is marked as collected here, so asking again gives the same rewards.
    /// </summary>
    public static bool TryGetCollectableTierRewards(
        IProtoDatabase database,
        DateTimeOffset timestamp,
        PlayerBlob blob,
        out List<ProtoGrantEntry?> freeRewards,
        out List<ProtoGrantEntry?> premiumRewards)
    {
        (freeRewards, premiumRewards) = ([], []);
        if (FindPlayerActiveSeason(database, timestamp, blob) is not { } season)
        {
            return false;
        }

        var data = blob.BattlePassSeasonData;
        var isPremium = IsPremiumPurchased(blob);
        var points = blob.Wallet.GetCurrency(PlayerBlob.CurrencyBPPointId).GetAmount();
        // Stopping early is right only because the tiers are sorted. With requirements 100, 200
        // and 300 and 250 points, the first two are looked at.
        foreach (var tier in FindTiersForSeason(database, season).TakeWhile(t => t.PointRequirement <= points))
        {
            if (HasReward(tier.FreeGrant) && !data.IsTierFlagSet(tier.id, BattlePassSeasonData.TierFlag.FreeCollected))
            {
                freeRewards.Add(tier.FreeGrant);
            }

            // Free and premium are checked apart, each with its own flag, so a player who buys the
            // pass late still gets the premium rewards of tiers whose free ones were already
            // taken.
            if (isPremium && HasReward(tier.PremiumGrant) && !data.IsTierFlagSet(tier.id, BattlePassSeasonData.TierFlag.PremiumCollected))
            {
                premiumRewards.Add(tier.PremiumGrant);
            }
        }

        return freeRewards.Count + premiumRewards.Count > 0;
    }

    /// <summary>Those of a past day count as well.</summary>
    public static int CollectableTaskCount(BattlePassSeasonData seasonData) => AllTasks(seasonData).Count(IsCollectable);

    /// <summary>It is finished, and its points wait.</summary>
    public static bool IsCollectable(BattlePassTaskData task) => task.Requirement >= 1 && task.Progress.Value >= task.Requirement && !task.Collected.Value;

    public static bool IsAnyTaskCollectable(BattlePassSeasonData seasonData) => CollectableTaskCount(seasonData) > 0;

    /// <summary>The one that the player works towards; the last when all are reached.</summary>
    public static ProtoBattlePassTier? GetCurrentTierFromSortedTiers(ProtoBattlePassTier[]? tiers, int bppoints) =>
        tiers.EmptyIfNull().FirstOrDefault(t => t.PointRequirement > bppoints) ?? tiers?.LastOrDefault();

    /// <summary>
    /// Every tier counts as a goal here, so the index is that of the first tier not reached, or of
    /// the last one.
    /// </summary>
    public static bool TryGetCurrentTierProgress(
        ProtoBattlePassTier[]? tiers, int bppoints, out int tierIndex, out float progress, out int lowerBound, out int upperBound) =>
        TryGetProgress(tiers, bppoints, static _ => true, out tierIndex, out progress, out lowerBound, out upperBound);

    /// <summary>Passes over tiers that have nothing for the player.</summary>
    public static bool TryGetNextTierRewardProgress(
        ProtoBattlePassTier[]? tiers,
        int bppoints,
        bool isPremiumPurchased,
        out int tierIndex,
        out float progress,
        out int lowerBound,
        out int upperBound) => TryGetProgress(
            tiers,
            bppoints,
            t => HasReward(t.FreeGrant) || (isPremiumPurchased && HasReward(t.PremiumGrant)),
            out tierIndex,
            out progress,
            out lowerBound,
            out upperBound);

    /// <summary>Seconds between two updates of a countdown.</summary>
    public static float GetTimerUpdateFrequency(TimeSpan timeRemaining) => timeRemaining switch
    {
        { Days: >= 1 } => 3600,
        { Hours: >= 1 } => 60,
        _ => 1,
    };

    /// <summary>Returns what it subscribed to, for <see cref="RemoveTaskHandlers{T}"/>.</summary>
    public static List<Observable<int>>? AddTaskProgressHandlers(BattlePassSeasonData? seasonData, EventHandler<EventArgs?> handler) =>
        AddTaskHandlers(seasonData, static t => t.Progress, handler);

    public static List<Observable<bool>>? AddTaskCollectedHandlers(BattlePassSeasonData? seasonData, EventHandler<EventArgs?> handler) =>
        AddTaskHandlers(seasonData, static t => t.Collected, handler);

    /// <summary>
    /// Takes the list that the matching add method returned, and the same handler. The list is
    /// emptied, so a second call detaches nothing but still returns true; only a null list gives
    /// false.
    /// </summary>
    public static bool RemoveTaskHandlers<T>(List<Observable<T>>? observables, EventHandler<EventArgs?> handler)
    {
        observables?.ForEach(o => o.Changed -= handler);
        observables?.Clear();
        return observables is not null;
    }

    /// <summary>
    /// The list is a snapshot. Tasks added later have no handler, and those since removed from the
    /// season can still be detached through it. Null season data gives null.
    /// </summary>
    private static List<Observable<T>>? AddTaskHandlers<T>(
        BattlePassSeasonData? seasonData, Func<BattlePassTaskData, Observable<T>> member, EventHandler<EventArgs?> handler)
    {
        var observables = seasonData is null ? null : AllTasks(seasonData).Select(member).ToList();
        observables?.ForEach(o => o.Changed += handler);
        return observables;
    }

    /// <summary>
    /// Daily tasks first, then season tasks, read from the live lists as the result is enumerated.
    /// </summary>
    public static IEnumerable<BattlePassTaskData> AllTasks(BattlePassSeasonData seasonData) =>
        seasonData.DailyTasks.AsEnumerable().Concat(seasonData.SeasonTasks);

    private static bool HasReward(ProtoGrantEntry? grant) => grant?.GrantType != ProtoGrantItemType.None;

    // The lower bound is the last tier reached, also when tiers between it and the goal are passed over.
    private static bool TryGetProgress(
        ProtoBattlePassTier[]? tiers,
        int bppoints,
        Func<ProtoBattlePassTier, bool> isGoal,
        out int tierIndex,
        out float progress,
        out int lowerBound,
        out int upperBound)
    {
        (tierIndex, progress, lowerBound, upperBound) = (0, 0, 0, 0);
        if (tiers is null or [])
        {
            return false;
        }

        // Stops at the first goal not yet reached, or at the last tier whether or not it is a
        // goal. With tiers at 100, 200 and 300 and 150 points, it stops at 200 with progress 0.5.
        // If the tier at 200 has nothing for the player, it goes on to 300, the lower bound stays
        // 100, and progress is 0.25.
        while (tierIndex < tiers.Length - 1 && !(tiers[tierIndex].PointRequirement > bppoints && isGoal(tiers[tierIndex])))
        {
            if (tiers[tierIndex].PointRequirement <= bppoints)
            {
                // Stays 0 until a tier is reached, so progress to the first one is measured from
                // no points.
                lowerBound = tiers[tierIndex].PointRequirement;
            }

            tierIndex++;
        }

        upperBound = tiers[tierIndex].PointRequirement;
        // The cast comes before the division, which would otherwise drop the fraction.
        progress = (bppoints - lowerBound) / (float)(upperBound - lowerBound);
        return true;
    }
}
