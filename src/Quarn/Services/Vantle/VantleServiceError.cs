/*
 * Describes a failed publish by code, category and message. Parse reads these from a JSON object
 * in any key order, and ToString writes them back under the same three keys.
 */
using Quarn.Core.JsonUtil;

namespace Quarn.Qdk.Services.Vantle;

/// <summary>Why nothing was sent.</summary>
public sealed record VantleServiceError(int Code, string? Category, string? Message)
{
    /// <summary>Null for anything that is no JSON object.</summary>
    public static VantleServiceError? Parse(JsonReader? reader)
    {
        if (reader?.Peek() != JsonToken.ObjectBegin || !reader.ReadObjectStart())
        {
            return null;
        }

        var (code, category, message) = (0, (string?)null, (string?)null);
        while (reader.ReadKey() is { } key)
        {
            switch (key.ToString())
            {
                // A code that is not a number fails this guard and lands in the default branch, so
                // "code": "7" leaves the code at 0.
                case "code" when reader.Peek() == JsonToken.Number:
                    code = reader.ReadInt() ?? 0;
                    break;
                case "category":
                    category = reader.ReadString()?.ToString();
                    break;
                case "message":
                    message = reader.ReadString()?.ToString();
                    break;
                default:
                    // The value of an unknown key must be consumed, or the next ReadKey would not
                    // stand at a key.
                    reader.IgnoreObject();
                    break;
            }
        }

        return new VantleServiceError(code, category, message);
    }

    public override string ToString() =>
        Json.Serialize(new Dictionary<string, object?> { ["code"] = Code, ["category"] = Category, ["message"] = Message });
}
