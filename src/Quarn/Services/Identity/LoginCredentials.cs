namespace Quarn.Qdk.Services.Identity;

/// <summary>How a person signs in.</summary>
public sealed record LoginCredentials : CredentialsRecord<LoginCredentials, AuthenticationMethod>
{
    public LoginCredentials()
    {
    }

    public LoginCredentials(AuthenticationMethod type, string? identifier, string? secret) => (Type, Identifier, Secret) = (type, identifier, secret);

    protected override string TypeName => IdentityServiceUtils.ToServiceString(Type);

    protected override AuthenticationMethod TypeOf(string name) => IdentityServiceUtils.LoginTypes.GetValueOrDefault(name);
}
