namespace Quarn.Qdk.Services.Identity;

/// <summary>Proves a person to the maker's other programs on the same device.</summary>
public sealed record SsoToken : IdentityToken<SsoToken>
{
    public SsoToken()
    {
    }

    public SsoToken(string? token, DateTime issuedAt, IEnumerable<AuthenticationMethod>? authenticationContexts = null)
        : base(token, issuedAt, authenticationContexts, "SsoToken")
    {
    }
}
