namespace Quarn.Authentication;

/// <summary>The parts belong to the container.</summary>
public sealed class AuthenticationContainerPackage(
    AuthenticationFlowSettings settings,
    AccountStoreBase accountStore,
    SingularSsoTokenStoreBase ssoTokenStore,
    AuthenticationFlowTrackingBase tracking,
    AuthenticationFlowBase authenticationFlow,
    MigrationFlowBase migrationFlow) : AuthenticationPackageBase
{
    public override AccountStoreBase AccountStore { get; } = accountStore;

    public override SingularSsoTokenStoreBase SsoTokenStore { get; } = ssoTokenStore;

    public override AuthenticationFlowTrackingBase Tracking { get; } = tracking;

    public override AuthenticationFlowBase Flow { get; } = authenticationFlow;

    public override MigrationFlowBase MigrationFlow { get; } = migrationFlow;

    public override AuthenticationFlowSettings Settings { get; } = settings;
}
