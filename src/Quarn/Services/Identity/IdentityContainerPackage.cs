namespace Quarn.Qdk.Services.Identity;

/// <summary>The service belongs to the container.</summary>
public sealed class IdentityContainerPackage(IdentityServiceBase service) : IdentityPackageBase
{
    public override IdentityServiceBase Service { get; } = service;
}
