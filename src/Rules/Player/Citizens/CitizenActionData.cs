using Quarn.Core.JsonUtil;

namespace Spirefold;

/// <summary>What a hero is doing in the city. The game server leaves numbers and hero out of its checksum.</summary>
public sealed partial class CitizenActionData : ISavedRecord
{
    public CitizenActionData()
    {
    }

    public CitizenActionData(object? serializedData) => ReadSaved(PlayerBlob.ToObject(serializedData));

    [Saved("a", Counts = false)] public int ActionNumber { get; set; }

    /// <summary>Id of a <see cref="ProtoCitizen"/>.</summary>
    [Saved("h", Counts = false)] public string? HeroId { get; set; }

    /// <summary>The hero's <see cref="CitizenData.Number"/>.</summary>
    [Saved("x", Counts = false)] public int Number { get; set; }

    /// <summary>The hero's level at the start.</summary>
    [Saved("l")] public int Level { get; set; }

    /// <summary>Id of a <see cref="ProtoCitizenAction"/>.</summary>
    [Saved("id")] public string? Id { get; set; }

    /// <summary>Packed index.</summary>
    [Saved("i")] public int Tile { get; set; }

    [Saved("t")] public DateTimeOffset EndTime { get; set; }

    public void CopyFrom(CitizenActionData source) => CopySaved(source);

    public void Serialize(JsonTextWriter json)
    {
        json.BeginObject();
        WriteSavedBody(json);
        json.EndObject();
    }
}
