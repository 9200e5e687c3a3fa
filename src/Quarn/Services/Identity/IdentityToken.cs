using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;

namespace Quarn.Qdk.Services.Identity;

/// <summary>What the identity service's tokens have in common.</summary>
public abstract record IdentityToken<TSelf> : IdentityRecord<TSelf>
    where TSelf : IdentityToken<TSelf>, new()
{
    protected IdentityToken()
    {
    }

    protected IdentityToken(string? token, DateTime issuedAt, IEnumerable<AuthenticationMethod>? authenticationContexts, string checkName)
    {
        if (Preconditions.NotNull(token, checkName))
        {
            (Token, IssuedAt, AuthenticationContexts) = (token, issuedAt, authenticationContexts?.ToHashSet() ?? []);
        }
    }

    public string? Token { get; private set; }

    public DateTime IssuedAt { get; private set; }

    /// <summary>How the player has proved who it is.</summary>
    public IReadOnlySet<AuthenticationMethod> AuthenticationContexts { get; private set; } = new HashSet<AuthenticationMethod>();

    /// <summary>Times may differ by a second, since their texts hold whole ones.</summary>
    public virtual bool Equals(IdentityToken<TSelf>? other) =>
        base.Equals(other)
        && Token == other!.Token
        && AreClose(IssuedAt, other.IssuedAt)
        && AuthenticationContexts.SetEquals(other.AuthenticationContexts);

    public override int GetHashCode() => Token?.GetHashCode() ?? 0;

    protected static bool AreClose(DateTime one, DateTime other) => (one.ToUniversalTime() - other.ToUniversalTime()).Duration() <= TimeSpan.FromSeconds(1);

    protected override bool ReadMember(string key, JsonReader reader)
    {
        switch (key)
        {
            case "token":
                Token = reader.ReadString()?.ToString() ?? Token;
                return true;
            case "issued_at":
                IssuedAt = reader.ReadTime() ?? IssuedAt;
                return true;
            case "auth_context":
                AuthenticationContexts = reader.ReadMethods(LogName);
                return true;
            default:
                return false;
        }
    }

    protected override void WriteMembers(JsonFragment json)
    {
        json.Put("token", Token);
        json.Put("issued_at", IdentityJson.ToText(IssuedAt));
        WriteExpiry(json);
        json.PutMethods("auth_context", AuthenticationContexts);
    }

    protected virtual void WriteExpiry(JsonFragment json)
    {
    }
}
