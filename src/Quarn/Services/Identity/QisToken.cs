using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Identity;

/// <summary>Lets a signed-in player call the services. It belongs into no log.</summary>
public sealed record QisToken(string Token, DateTime IssuedAt, DateTime ExpiresAt)
{
    public static QisToken? Parse(IDictionary<string, object?>? json) => json is null ? null : new QisToken(
        json.GetString("token") ?? "",
        TimeUtil.TimestampToDateTime(json.GetLong("issued_at")),
        TimeUtil.TimestampToDateTime(json.GetLong("expires_at")));

    public Dictionary<string, object?> ToJson() => new()
    {
        ["token"] = Token,
        ["issued_at"] = ConvertInvariant.ToString(TimeUtil.DateTimeToTimestamp(IssuedAt)),
        ["expires_at"] = ConvertInvariant.ToString(TimeUtil.DateTimeToTimestamp(ExpiresAt)),
        ["auth_context"] = new List<object?>(),
    };

    public override string ToString() => $"expires {ExpiresAt:u}";
}
