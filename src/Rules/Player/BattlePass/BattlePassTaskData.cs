using Quarn.Core.JsonUtil;

namespace Spirefold;

/// <summary>A task that was drawn for the player.</summary>
public sealed class BattlePassTaskData
{
    public BattlePassTaskData()
    {
    }

    public BattlePassTaskData(object? serializedData)
    {
        var json = PlayerBlob.ToObject(serializedData);
        TaskId = PlayerBlob.ExtractString(json, "g");
        Requirement = PlayerBlob.ExtractInt(json, "x") ?? 0;
        StartAmount = PlayerBlob.ExtractInt(json, "s") ?? 0;
        Progress.Value = PlayerBlob.ExtractInt(json, "p") ?? 0;
        Collected.Value = PlayerBlob.ExtractBool(json, "c") ?? false;
    }

    /// <summary>Id of a <see cref="ProtoBattlePassTask"/>.</summary>
    public string? TaskId { get; set; } = "";

    public int Requirement { get; set; }

    /// <summary>Where the measured total stood when the task was drawn.</summary>
    public int StartAmount { get; set; }

    /// <summary>Never above the requirement.</summary>
    public Observable<int> Progress { get; } = new();

    public Observable<bool> Collected { get; } = new();

    public void CopyFrom(BattlePassTaskData source)
    {
        TaskId = source.TaskId;
        Requirement = source.Requirement;
        StartAmount = source.StartAmount;
        Progress.Value = source.Progress.Value;
        Collected.Value = source.Collected.Value;
    }

    public void Serialize(JsonTextWriter json)
    {
        json.BeginObject();
        json.Key("g").Value(TaskId);
        json.Key("x").Value(Requirement);
        json.Key("s").Value(StartAmount);
        json.Key("p").Value(Progress.Value);
        json.Key("c").Value(Collected.Value);
        json.EndObject();
    }
}
