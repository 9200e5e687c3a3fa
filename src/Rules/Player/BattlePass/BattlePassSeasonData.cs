using Quarn.Core.JsonUtil;

namespace Spirefold;

/// <summary>How the player stands in the battle pass.</summary>
public sealed class BattlePassSeasonData
{
    [Flags]
    public enum TierFlag
    {
        None = 0,
        FreeCollected = 1,
        PremiumCollected = 2,
        CompletedAndViewed = 4,
    }

    /// <summary>Null or empty when no season has started.</summary>
    public Observable<string?> SeasonId { get; } = new();

    public Observable<DateTimeOffset> DailyTaskStartTime { get; } = new();

    public ObservableList<BattlePassTaskData> DailyTasks { get; } = [];

    public ObservableList<BattlePassTaskData> SeasonTasks { get; } = [];

    /// <summary>Bits of <see cref="TierFlag"/> by tier id.</summary>
    public ObservableDictionary<string, int> TierFlags { get; } = [];

    /// <summary>The points that the player saw last; -1 when unknown.</summary>
    public Observable<int> LastSeenProgress { get; } = new();

    public Observable<DateTimeOffset> SeasonStartTime { get; } = new();

    /// <summary>A tier without an entry has no flag set, not even none.</summary>
    public bool IsTierFlagSet(string tierId, TierFlag tierFlag) =>
        TierFlags.TryGetValue(tierId, out var flags) && ((TierFlag)flags).HasFlag(tierFlag);

    public void SetTierFlag(string tierId, TierFlag tierFlag)
    {
        if (!TierFlags.ContainsKey(tierId))
        {
            TierFlags.Add(tierId, 0);
        }

        TierFlags[tierId] |= (int)tierFlag;
    }

    public void Serialize(JsonTextWriter json)
    {
        json.BeginObject();
        json.Key("id").Value(SeasonId.Value);
        PlayerBlob.WriteDate(json.Key("dtst"), DailyTaskStartTime.Value);
        WriteTasks(json.Key("dt"), DailyTasks);
        WriteTasks(json.Key("st"), SeasonTasks);
        PlayerBlob.WriteMap(json.Key("tf"), TierFlags);
        json.Key("lsp").Value(LastSeenProgress.Value);
        PlayerBlob.WriteDate(json.Key("sst"), SeasonStartTime.Value);
        json.EndObject();
    }

    /// <summary>Reads itself from the saved game's top level.</summary>
    public void Deserialize(IReadOnlyDictionary<string, object?> playerBlobDict)
    {
        var json = PlayerBlob.ToObject(playerBlobDict.GetValueOrDefault("BattlePass"));
        SeasonId.Value = PlayerBlob.ExtractString(json, "id");
        DailyTaskStartTime.Value = PlayerBlob.ExtractDateTimeOffset(json, "dtst") ?? default;
        PlayerBlob.PopulateList(json, DailyTasks, "dt", static t => new BattlePassTaskData(t));
        PlayerBlob.PopulateList(json, SeasonTasks, "st", static t => new BattlePassTaskData(t));
        PlayerBlob.PopulateDictionary(json, TierFlags, "tf", static k => k, static (_, v) => PlayerBlob.ToInt32(v));
        LastSeenProgress.Value = PlayerBlob.ExtractInt(json, "lsp") ?? -1;
        SeasonStartTime.Value = PlayerBlob.ExtractDateTimeOffset(json, "sst") ?? default;
    }

    /// <summary>The task objects are shared afterwards.</summary>
    public void CopyFrom(BattlePassSeasonData source)
    {
        SeasonId.Value = source.SeasonId.Value;
        DailyTaskStartTime.Value = source.DailyTaskStartTime.Value;
        PlayerBlob.CopyList(DailyTasks, source.DailyTasks);
        PlayerBlob.CopyList(SeasonTasks, source.SeasonTasks);
        PlayerBlob.CopyDictionary(TierFlags, source.TierFlags);
        LastSeenProgress.Value = source.LastSeenProgress.Value;
        SeasonStartTime.Value = source.SeasonStartTime.Value;
    }

    public int ComputeChecksum(OperationLog? operationLog) =>
        ChecksumHelper.GetChecksum(SeasonId.Value, "SeasonId", operationLog)
        ^ ChecksumHelper.GetChecksum(DailyTaskStartTime.Value, "DailyTaskStartTime", operationLog)
        ^ ChecksumHelper.GetChecksum(DailyTasks, "DailyTasks", operationLog)
        ^ ChecksumHelper.GetChecksum(SeasonTasks, "SeasonTasks", operationLog)
        ^ ChecksumHelper.GetChecksum(TierFlags.GetEnumerator(), "TierFlags", operationLog)
        ^ ChecksumHelper.GetChecksum(LastSeenProgress.Value, "LastSeenProgress", operationLog)
        ^ ChecksumHelper.GetChecksum(SeasonStartTime.Value, "SeasonStartTime", operationLog);

    private static void WriteTasks(JsonTextWriter json, ObservableList<BattlePassTaskData> tasks)
    {
        json.BeginArray();
        foreach (var task in tasks)
        {
            task.Serialize(json);
        }

        json.EndArray();
    }
}
