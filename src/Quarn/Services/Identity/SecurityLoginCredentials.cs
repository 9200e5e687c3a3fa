namespace Quarn.Qdk.Services.Identity;

/// <summary>The answer to a <see cref="SecurityChallengeInfo"/>.</summary>
public sealed record SecurityLoginCredentials : CredentialsRecord<SecurityLoginCredentials, SecurityLoginType>
{
    public SecurityLoginCredentials()
    {
    }

    public SecurityLoginCredentials(SecurityLoginType type, string? identifier, string? secret) => (Type, Identifier, Secret) = (type, identifier, secret);

    protected override string TypeName => IdentityServiceUtils.ToServiceString(Type);

    protected override SecurityLoginType TypeOf(string name) => IdentityServiceUtils.SecurityChallengeLoginTypes.GetValueOrDefault(name);
}
