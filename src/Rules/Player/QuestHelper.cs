namespace Spirefold;

/// <summary>
/// The player works on one quest of a chain at a time. Each goal operation takes the current quest, or null to look it up,
/// and leaves the one that is current afterwards.
/// </summary>
public static class QuestHelper
{
    /// <summary>Why the wallet grows when one is done.</summary>
    public const string RewardSource = "quest";

    /// <summary>Null at the end of the chain.</summary>
    public static ProtoQuest? GetQuest(PlayerBlob blob, IProtoDatabase database)
    {
        if (blob.CompletedQuest.Value is not { } completed)
        {
            return database.EnumerateDataByType<ProtoQuest>().FirstOrDefault(static q => q.first);
        }

        return database.GetDataByTypeAndId<ProtoQuest>(completed)?.nextQuestId is { } next
            ? database.GetDataByTypeAndId<ProtoQuest>(next)
            : null;
    }

    public static void ForceComplete(PlayerBlob blob, IProtoDatabase database, ref ProtoQuest? quest, DateTimeOffset timestamp)
    {
        quest ??= GetQuest(blob, database);
        if (quest is not null)
        {
            quest = AddProgress(blob, database, Math.Max(0, quest.goalAmount - blob.QuestProgress.Value), quest, timestamp);
        }
    }

    public static void Build(PlayerBlob blob, IProtoDatabase database, TileData tileData, ref ProtoQuest? quest, DateTimeOffset timestamp) =>
        Advance(blob, database, QuestGoalType.BUILD, q => !tileData.IsUnderConstruction && tileData.Id == q.goalTileId, 1, ref quest, timestamp);

    public static void Collect(
        PlayerBlob blob, IProtoDatabase database, string? currencyId, int amount, ref ProtoQuest? quest, DateTimeOffset timestamp) =>
        Advance(blob, database, QuestGoalType.COLLECT, q => q.goalCurrency == currencyId, amount, ref quest, timestamp);

    public static void CoinsPerHour(PlayerBlob blob, IProtoDatabase database, int amount, ref ProtoQuest? quest, DateTimeOffset timestamp) =>
        Advance(blob, database, QuestGoalType.COINS_PER_HOUR, q => amount >= q.goalAmount, amount, ref quest, timestamp);

    public static void Minigame(PlayerBlob blob, IProtoDatabase database, ref ProtoQuest? quest, DateTimeOffset timestamp) =>
        Advance(blob, database, QuestGoalType.MINIGAME, static _ => true, 1, ref quest, timestamp);

    public static void CityScore(PlayerBlob blob, IProtoDatabase database, ref ProtoQuest? quest, DateTimeOffset timestamp)
    {
        quest ??= GetQuest(blob, database);
        Advance(
            blob, database, QuestGoalType.CITY_SCORE, q => blob.CityScore.Value >= q.goalAmount, quest?.goalAmount ?? 0, ref quest, timestamp);
    }

    public static void ViewProject(PlayerBlob blob, IProtoDatabase database, ref ProtoQuest? quest, DateTimeOffset timestamp) =>
        Advance(blob, database, QuestGoalType.PROJECT_VIEW, static _ => true, 1, ref quest, timestamp);

    public static void CompleteProject(PlayerBlob blob, IProtoDatabase database, ref ProtoQuest? quest, DateTimeOffset timestamp) =>
        Advance(blob, database, QuestGoalType.PROJECT_COMPLETE, static _ => true, 1, ref quest, timestamp);

    public static void BuildAnyExcept(PlayerBlob blob, IProtoDatabase database, TileData tileData, ref ProtoQuest? quest, DateTimeOffset timestamp) =>
        Advance(
            blob,
            database,
            QuestGoalType.BUILD_ANY_EXCEPT,
            q => !tileData.IsUnderConstruction && !tileData.IsEmpty && tileData.Id != q.goalTileId,
            1,
            ref quest,
            timestamp);

    public static void MergeZone(
        PlayerBlob blob, IProtoDatabase database, int numResults, string buildingId, ref ProtoQuest? quest, DateTimeOffset timestamp) =>
        Advance(
            blob,
            database,
            QuestGoalType.MERGE_ZONE,
            q => database.GetDataByTypeAndId<ProtoBuilding>(buildingId) is { } building && building.ZoneData!.Type == q.GoalZoneType,
            numResults,
            ref quest,
            timestamp);

    private static void Advance(
        PlayerBlob blob,
        IProtoDatabase database,
        QuestGoalType goalType,
        Func<ProtoQuest, bool> isMet,
        int amount,
        ref ProtoQuest? quest,
        DateTimeOffset timestamp)
    {
        quest ??= GetQuest(blob, database);
        if (quest?.goalType == goalType && isMet(quest))
        {
            quest = AddProgress(blob, database, amount, quest, timestamp);
        }
    }

    // Progress stops at the goal, so the quest is complete when it gets there.
    private static ProtoQuest? AddProgress(PlayerBlob blob, IProtoDatabase database, int amount, ProtoQuest quest, DateTimeOffset timestamp)
    {
        blob.QuestProgress.Value = Math.Min(blob.QuestProgress.Value + amount, quest.goalAmount);
        if (blob.QuestProgress.Value != quest.goalAmount)
        {
            return quest;
        }

        // Done before it is paid for: coins that it brings may count for the next quest, and must not complete this one again.
        blob.QuestProgress.Value = 0;
        blob.CompletedQuest.Value = quest.id;
        if (quest.RewardGrants is { } rewards)
        {
            var reason = new CurrencyChangeFields { Action = CurrencyChangeFields.ActionGameGrant, SourceType = RewardSource };
            GrantHelper.ApplyToPlayer(new GrantContext(blob, new TrackChangeFields { Currency = reason }, timestamp), rewards);
        }

        return GetQuest(blob, database);
    }
}
