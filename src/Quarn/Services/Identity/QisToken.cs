using Quarn.Core.JsonUtil;

namespace Quarn.Qdk.Services.Identity;

/// <summary>Lets a signed-in player call the services.</summary>
public sealed record QisToken : IdentityToken<QisToken>
{
    public QisToken()
    {
    }

    public QisToken(string? token, DateTime issuedAt, DateTime expiresAt, IEnumerable<AuthenticationMethod>? authenticationContexts = null)
        : base(token, issuedAt, authenticationContexts, "Token") => ExpiresAt = token is null ? default : expiresAt;

    public DateTime ExpiresAt { get; private set; }

    public bool Equals(QisToken? other) => base.Equals(other) && AreClose(ExpiresAt, other!.ExpiresAt);

    public override int GetHashCode() => base.GetHashCode();

    protected override bool ReadMember(string key, JsonReader reader)
    {
        if (key != "expires_at")
        {
            return base.ReadMember(key, reader);
        }

        ExpiresAt = reader.ReadTime() ?? ExpiresAt;
        return true;
    }

    protected override void WriteExpiry(JsonFragment json) => json.Put("expires_at", IdentityJson.ToText(ExpiresAt));
}
