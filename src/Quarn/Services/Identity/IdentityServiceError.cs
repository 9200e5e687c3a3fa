using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;

namespace Quarn.Qdk.Services.Identity;

/// <summary>Why the identity service did not do what it was asked.</summary>
public sealed record IdentityServiceError : IdentityRecord<IdentityServiceError>
{
    public IdentityServiceError()
    {
    }

    public IdentityServiceError(int code, IdentityServiceErrorCategory category, string? message = null, string? detail = null) =>
        (Code, Category, Message, Detail) = (code, category, message, detail);

    public int Code { get; private set; }

    public IdentityServiceErrorCategory Category { get; private set; }

    public string? Message { get; private set; }

    /// <summary>JSON text where the service says more, such as whose a login is.</summary>
    public string? Detail { get; private set; }

    protected override bool ReadMember(string key, JsonReader reader)
    {
        switch (key)
        {
            case "code":
                Code = reader.ReadInt() ?? Code;
                break;
            case "category":
                Category = ReadCategory(reader.ReadString()?.ToString() ?? "");
                break;
            case "message":
                Message = reader.ReadString()?.ToString();
                break;
            case "detail":
                Detail = reader.Peek() == JsonToken.Text ? reader.ReadString()?.ToString() : Json.Serialize(reader.ReadObject());
                break;
            default:
                reader.IgnoreObject();
                break;
        }

        return true;
    }

    protected override void WriteMembers(JsonFragment json)
    {
        json.Put("code", Code);
        json.Put("category", IdentityServiceUtils.IdentityServiceErrors.FirstOrDefault(e => e.Value == Category).Key ?? "unknown");
        json.Put("message", Message);
        json.Put("detail", Detail);
    }

    private static IdentityServiceErrorCategory ReadCategory(string code)
    {
        if (!IdentityServiceUtils.IdentityServiceErrors.TryGetValue(code, out var category))
        {
            Log<IdentityService>.Warn("Unknown IdentityServiceError type: {0}", code);
        }

        return category;
    }
}
