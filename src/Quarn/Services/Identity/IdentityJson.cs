using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Identity;

/// <summary>How the identity service writes what JSON has no form for.</summary>
internal static class IdentityJson
{
    /// <summary>Reads over a member that nobody knows, and says so.</summary>
    public static void Skip(string key, JsonReader reader, string parsed)
    {
        var member = JsonSecrets.Mask(Json.Serialize(new Dictionary<string, object?> { [key] = reader.ReadObject() }));
        Log<IdentityService>.Info("Unknown key '{0}' in parsing {1} with value '{2}'", key, parsed, member);
    }

    /// <summary>Ids are texts, since numbers are exact up to 2^53 only. Null for what is no number.</summary>
    public static long? ReadLongText(this JsonReader reader) =>
        StringUtil.TryParseInvariant(reader.ReadString()?.ToString(), out long number) ? number : null;

    public static Pid? ReadPid(this JsonReader reader) => reader.ReadLongText() is { } id ? new Pid(id) : null;

    public static Qid? ReadQid(this JsonReader reader) => reader.ReadLongText() is { } id ? new Qid(id) : null;

    public static DateTime? ReadTime(this JsonReader reader) => reader.ReadLongText() is { } seconds ? TimeUtil.TimestampToDateTime(seconds) : null;

    public static string ToText(DateTime time) => ConvertInvariant.ToString(TimeUtil.DateTimeToTimestamp(time));

    /// <summary>Leaves the member out when there is no such record.</summary>
    public static void PutIfSet<T>(this JsonFragment json, string key, IdentityRecord<T>? record)
        where T : IdentityRecord<T>, new()
    {
        if (record is not null)
        {
            json.Put(key, record.ToJson());
        }
    }

    public static void PutIfSet(this JsonFragment json, string key, string? text)
    {
        if (text is not null)
        {
            json.Put(key, text);
        }
    }

    public static HashSet<AuthenticationMethod> ReadMethods(this JsonReader reader, string parsed)
    {
        var methods = new HashSet<AuthenticationMethod>();
        foreach (var text in JsonReaderUtils.ParseList(reader, static r => r.ReadString()?.ToString()) ?? [])
        {
            if (text is not null && IdentityServiceUtils.LoginTypes.TryGetValue(text, out var method))
            {
                methods.Add(method);
            }
            else
            {
                Log<IdentityService>.Warn("Unknown AuthenticationContext '{0}' in parsing {1}", text ?? "", parsed);
            }
        }

        return methods;
    }

    public static void PutMethods(this JsonFragment json, string key, IEnumerable<AuthenticationMethod> methods)
    {
        json.ObjectKey(key);
        json.ArrayBegin();
        foreach (var method in methods)
        {
            json.Write(IdentityServiceUtils.ToServiceString(method));
        }

        json.ArrayEnd();
    }
}
