namespace Quarn.Authentication;

/// <summary>The parts belong to the container.</summary>
public sealed class AuthenticationContainerPackage(AuthenticationFlowBase flow, AccountStoreBase accountStore) : AuthenticationPackageBase
{
    public override AuthenticationFlowBase Flow { get; } = flow;

    public override AccountStoreBase AccountStore { get; } = accountStore;
}
