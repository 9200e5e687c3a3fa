using Quarn.Core.JsonUtil;

namespace Spirefold;

/// <summary>What a hero is doing in the city.</summary>
public sealed class CitizenActionData
{
    public CitizenActionData()
    {
    }

    public CitizenActionData(object? serializedData)
    {
        var json = PlayerBlob.ToObject(serializedData);
        ActionNumber = PlayerBlob.ExtractInt(json, "a") ?? 0;
        HeroId = PlayerBlob.ExtractString(json, "h");
        Number = PlayerBlob.ExtractInt(json, "x") ?? 0;
        Level = PlayerBlob.ExtractInt(json, "l") ?? 0;
        Id = PlayerBlob.ExtractString(json, "id");
        Tile = PlayerBlob.ExtractInt(json, "i") ?? 0;
        EndTime = PlayerBlob.ExtractDateTimeOffset(json, "t") ?? default;
    }

    public int ActionNumber { get; set; }

    /// <summary>Id of a <see cref="ProtoCitizen"/>.</summary>
    public string? HeroId { get; set; }

    /// <summary>The hero's <see cref="CitizenData.Number"/>.</summary>
    public int Number { get; set; }

    /// <summary>The hero's level at the start.</summary>
    public int Level { get; set; }

    /// <summary>Id of a <see cref="ProtoCitizenAction"/>.</summary>
    public string? Id { get; set; }

    /// <summary>Packed index.</summary>
    public int Tile { get; set; }

    public DateTimeOffset EndTime { get; set; }

    public void CopyFrom(CitizenActionData source)
    {
        ActionNumber = source.ActionNumber;
        HeroId = source.HeroId;
        Number = source.Number;
        Level = source.Level;
        Id = source.Id;
        Tile = source.Tile;
        EndTime = source.EndTime;
    }

    public void Serialize(JsonTextWriter json)
    {
        json.BeginObject();
        json.Key("a").Value(ActionNumber);
        json.Key("h").Value(HeroId);
        json.Key("x").Value(Number);
        json.Key("l").Value(Level);
        json.Key("id").Value(Id);
        json.Key("i").Value(Tile);
        PlayerBlob.WriteDate(json.Key("t"), EndTime);
        json.EndObject();
    }
}
