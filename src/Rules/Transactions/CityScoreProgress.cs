namespace TransactionSystem;

/// <summary>What follows when a city's score may have grown: the current quest and the battle pass ask for it.</summary>
internal static class CityScoreProgress
{
    public static void Report(IProtoDatabase database, PlayerBlob blob, DateTimeOffset now)
    {
        ProtoQuest? quest = null;
        QuestHelper.CityScore(blob, database, ref quest, now);
        BattlePassTaskHelper.GainCityScore(database, blob, now);
    }
}
