using Quarn.Core.JsonUtil;

namespace Spirefold;

/// <summary>What waits on a tile to be tapped.</summary>
public sealed class TapToCollectData : ISavedRecord
{
    public TapToCollectData()
    {
    }

    public TapToCollectData(object? serializedData) => PlayerBlob.PopulateDictionary(
        PlayerBlob.ToObject(serializedData), Payload, "payload", static k => k, static (_, v) => PlayerBlob.ToInt32(v));

    /// <summary>Amounts by currency id.</summary>
    public Dictionary<string, int> Payload { get; } = [];

    public TapToCollectData Clone()
    {
        var clone = new TapToCollectData();
        PlayerBlob.CopyDictionary(clone.Payload, Payload);
        return clone;
    }

    public void Serialize(JsonTextWriter json)
    {
        json.BeginObject();
        PlayerBlob.WriteMap(json.Key("payload"), Payload);
        json.EndObject();
    }
}
