using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;

namespace Spirefold;

/// <summary>The saved text: one JSON object, which the game server reads and writes as well. Keys keep their order.</summary>
public partial class PlayerBlob
{
    public string SerializeAsLatestSupportedVersion() => Serialize(PlayerBlobType.Full, kLatestSupportedVersion);

    public string SerializeSummaryAsLatestSupportedVersion() => Serialize(PlayerBlobType.Summary, kLatestSupportedVersion);

    public string Serialize(PlayerBlobType type, long targetVersion)
    {
        var json = new JsonTextWriter();
        Serialize(json, type, targetVersion);
        return json.ToString();
    }

    public void Serialize(JsonTextWriter json, PlayerBlobType type, long targetVersion)
    {
        json.BeginObject();
        WriteSavedHead(json);
        if (type == PlayerBlobType.Summary)
        {
            SavedValues.Write(json, "SessionTimestamp", SessionInfo.SessionTimestamp.Value);
        }
        else if (type == PlayerBlobType.Full)
        {
            WriteSavedBody(json);
        }

        json.Key("Ver").Value(targetVersion);
        WriteSavedTail(json);
        json.EndObject();
    }

    /// <summary>Replaces everything. With a patcher, an error leaves the blob as it was.</summary>
    public void Deserialize(string? blobAsString, bool throwIfBadJson)
    {
        if (Patcher is null)
        {
            Read(Parse(blobAsString, throwIfBadJson));
        }
        else
        {
            ReadAside(blobAsString, throwIfBadJson);
        }
    }

    // An error leaves the blob as it was.
    private void ReadAside(string? blobAsString, bool throwIfBadJson)
    {
        using var fresh = new PlayerBlob(ProtoDB, null);
        fresh.Deserialize(blobAsString, throwIfBadJson);
        Patcher?.PatchBlob(fresh);
        CopyFrom(fresh);
    }

    private static IReadOnlyDictionary<string, object?> Parse(string? text, bool throwIfBadJson)
    {
        if (text is null)
        {
            return ToObject(null);
        }

        object? json = null;
        try
        {
            // A text that goes on after its end lost a quote or bracket, and with it a part of the game.
            json = throwIfBadJson ? Json.DeserializeWhole(text) : Json.Deserialize(text);
        }
        catch (Exception exception) when (!throwIfBadJson)
        {
            Log<PlayerBlob>.Error(exception, "Error deserializing blob; clearing contents.");
        }

        return json is Dictionary<string, object?> || !throwIfBadJson ? ToObject(json) : throw new FormatException("Malformed JSON");
    }

    private void Read(IReadOnlyDictionary<string, object?> json)
    {
        Version = ExtractLong(json, "Ver") ?? 0;
        ReadSaved(json);
    }

    private CityData ReadCity(string id, object? json) => new(json, ProtoDB.GetDataByTypeAndId<ProtoCity>(id));
}
