using Quarn.Core.JsonUtil;

namespace Spirefold;

/// <summary>The mark that a visitor left on a tile.</summary>
public sealed class TileVisit
{
    public TileVisit(long visitor, string data)
    {
        Visitor = visitor;
        Data = data;
    }

    public TileVisit(object? serializedData)
    {
        var json = PlayerBlob.ToObject(serializedData);
        Visitor = PlayerBlob.ExtractLong(json, "v") ?? 0;
        Data = PlayerBlob.ExtractString(json, "d") ?? "";
    }

    /// <summary>Player id.</summary>
    public long Visitor { get; }

    public string? Data { get; }

    public void Serialize(JsonTextWriter json)
    {
        json.BeginObject();
        json.Key("v").Value(Visitor);
        json.Key("d").Value(Data);
        json.EndObject();
    }
}
