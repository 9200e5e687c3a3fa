using System.Globalization;
using Quarn.Core.ProtoBuf;
using Quarn.Core.QLogger;

namespace Spirefold;

/// <summary>A named tuning value, held as text whatever its type. Reading one never fails: what is missing or malformed is logged and reads as zero.</summary>
[ProtoContract]
public sealed partial class ProtoSetting : ProtoData
{
    [ProtoMember(2)] public string? stringValue;
    [ProtoMember(4)] public string? comment;

    public ProtoSetting()
    {
    }

    public ProtoSetting(string id, string? stringValue)
    {
        this.id = id;
        this.stringValue = stringValue;
    }

    private delegate bool Parser<T>(string text, out T value);

    // One text serves devices of every language, and the game server.
    public static implicit operator int(ProtoSetting? setting) =>
        Read(setting, static (string s, out int v) => int.TryParse(s, CultureInfo.InvariantCulture, out v));

    public static implicit operator long(ProtoSetting? setting) =>
        Read(setting, static (string s, out long v) => long.TryParse(s, CultureInfo.InvariantCulture, out v));

    public static implicit operator float(ProtoSetting? setting) =>
        Read(setting, static (string s, out float v) => float.TryParse(s, NumberStyles.Any, CultureInfo.InvariantCulture, out v));

    public static implicit operator bool(ProtoSetting? setting) => Read(setting, static (string s, out bool v) =>
    {
        v = s == "1";
        return v || s == "0" || bool.TryParse(s, out v);
    });

    public static implicit operator string?(ProtoSetting? setting)
    {
        if (setting is { stringValue: { Length: > 0 } text })
        {
            return text;
        }

        LogMissing(setting?.id);
        return null;
    }

    /// <summary>One number for each piece between commas, 0 for a piece that is none.</summary>
    public static int[] ParseStringToIntArray(string? csv, string id)
    {
        if (string.IsNullOrEmpty(csv))
        {
            Log<IProtoDatabase>.Error("No value for setting - " + id);
            return [];
        }

        return [.. csv.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(Parse)];

        int Parse(string piece)
        {
            if (!int.TryParse(piece, CultureInfo.InvariantCulture, out var value))
            {
                Log<IProtoDatabase>.Error($"Failed to parse value {piece} for setting {id}");
            }

            return value;
        }
    }

    public int[] ParseIntArray() => ParseStringToIntArray(this, id);

    private static T Read<T>(ProtoSetting? setting, Parser<T> parse)
        where T : struct
    {
        if (setting is null)
        {
            return default;
        }

        if (string.IsNullOrEmpty(setting.stringValue))
        {
            LogMissing(setting.id);
            return default;
        }

        if (!parse(setting.stringValue, out var value))
        {
            Log<IProtoDatabase>.Error($"Failed to parse setting {setting.id} !");
        }

        return value;
    }

    private static void LogMissing(string? id) => Log<IProtoDatabase>.Error($"No value for setting {id} !");
}
