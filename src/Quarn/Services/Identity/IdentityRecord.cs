using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Identity;

/// <summary>What the identity service sends, takes, or has the device keep. The text form is for logs: without secrets.</summary>
public abstract record IdentityRecord<TSelf>
    where TSelf : IdentityRecord<TSelf>, new()
{
    /// <summary>The record's name in log lines.</summary>
    protected virtual string LogName => typeof(TSelf).Name;

    /// <summary>Null for JSON null. Wrong text throws as <see cref="JsonReader"/> does; a member without a value leaves its default.</summary>
    public static TSelf? Parse(JsonReader? reader)
    {
        if (reader is null || !reader.ReadObjectStart())
        {
            return null;
        }

        var record = new TSelf();
        while (reader.ReadKey() is { } key)
        {
            if (!record.ReadMember(key.ToString(), reader))
            {
                IdentityJson.Skip(key.ToString(), reader, record.LogName);
            }
        }

        return record;
    }

    public static TSelf? Parse(string? text) => string.IsNullOrEmpty(text) ? null : Parse(new JsonReader(text));

    public static TSelf? Parse(IDictionary<string, object?>? json) => json is null ? null : Parse(Json.Serialize(json));

    /// <summary>The whole record, secrets too.</summary>
    public JsonFragment ToJson()
    {
        var json = new JsonFragment();
        json.ObjectBegin();
        WriteMembers(json);
        json.ObjectEnd();
        return json;
    }

    public sealed override string ToString() => JsonSecrets.Mask(ToJson().ToString());

    /// <summary>False, with the value unread, for a member that the record doesn't have.</summary>
    protected abstract bool ReadMember(string key, JsonReader reader);

    protected abstract void WriteMembers(JsonFragment json);
}
