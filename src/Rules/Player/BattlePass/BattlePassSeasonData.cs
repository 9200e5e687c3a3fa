using Quarn.Core.JsonUtil;

namespace Spirefold;

/// <summary>How the player stands in the battle pass.</summary>
public sealed partial class BattlePassSeasonData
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
    [Saved("id")] public Observable<string?> SeasonId { get; } = new();

    [Saved("dtst")] public Observable<DateTimeOffset> DailyTaskStartTime { get; } = new();

    [Saved("dt")] public ObservableList<BattlePassTaskData> DailyTasks { get; } = [];

    [Saved("st")] public ObservableList<BattlePassTaskData> SeasonTasks { get; } = [];

    /// <summary>Bits of <see cref="TierFlag"/> by tier id.</summary>
    [Saved("tf")] public ObservableDictionary<string, int> TierFlags { get; } = [];

    /// <summary>The points that the player saw last; -1 when unknown.</summary>
    [Saved("lsp", Missing = -1)] public Observable<int> LastSeenProgress { get; } = new();

    [Saved("sst")] public Observable<DateTimeOffset> SeasonStartTime { get; } = new();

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
        json.Key("BattlePass").BeginObject();
        WriteSavedBody(json);
        json.EndObject();
    }

    public void Deserialize(IReadOnlyDictionary<string, object?> json) => ReadSaved(PlayerBlob.ToObject(json.GetValueOrDefault("BattlePass")));

    /// <summary>The task objects are shared afterwards.</summary>
    public void CopyFrom(BattlePassSeasonData source) => CopySaved(source);

    public int ComputeChecksum(string fieldName, OperationLog? operationLog) => GetSavedChecksum(operationLog);
}
