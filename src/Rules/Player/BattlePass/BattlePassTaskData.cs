using Quarn.Core.JsonUtil;

namespace Spirefold;

/// <summary>A task that was drawn for the player.</summary>
public sealed partial class BattlePassTaskData : ISavedRecord
{
    public BattlePassTaskData()
    {
    }

    public BattlePassTaskData(object? serializedData) => ReadSaved(PlayerBlob.ToObject(serializedData));

    /// <summary>Id of a <see cref="ProtoBattlePassTask"/>.</summary>
    [Saved("g")] public string? TaskId { get; set; } = "";

    [Saved("x")] public int Requirement { get; set; }

    /// <summary>Where the measured total stood when the task was drawn.</summary>
    [Saved("s")] public int StartAmount { get; set; }

    /// <summary>Never above the requirement.</summary>
    [Saved("p")] public Observable<int> Progress { get; } = new();

    [Saved("c")] public Observable<bool> Collected { get; } = new();

    public void CopyFrom(BattlePassTaskData source) => CopySaved(source);

    public void Serialize(JsonTextWriter json)
    {
        json.BeginObject();
        WriteSavedBody(json);
        json.EndObject();
    }
}
