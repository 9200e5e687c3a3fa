namespace Quarn.Qdk.Services.Identity;

/// <summary>The identity service, as the rest of the program reaches it.</summary>
public abstract class IdentityPackageBase
{
    public abstract IdentityServiceBase Service { get; }
}
