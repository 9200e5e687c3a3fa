namespace TransactionSystem;

/// <summary>The game data may have lost a task since it was drawn. Nobody could finish it, so the day of such tasks is over, and new ones come.</summary>
public sealed class PatcherDailyTasks : IPatcher
{
    public void PatchBlob(PlayerBlob blob)
    {
        var season = blob.BattlePassSeasonData;
        if (season.DailyTasks.Any(t => blob.ProtoDB.GetDataByTypeAndId<ProtoBattlePassTask>(t.TaskId ?? "") is null))
        {
            season.DailyTaskStartTime.Value = default;
        }
    }

    public void PatchTransaction(Transaction transaction)
    {
    }
}
