namespace Quarn.Authentication;

/// <summary>Accounts and signing in, as the rest of the program reaches them.</summary>
public abstract class AuthenticationPackageBase : DisposableBase
{
    public abstract AccountStoreBase AccountStore { get; }

    public abstract SingularSsoTokenStoreBase SsoTokenStore { get; }

    public abstract AuthenticationFlowTrackingBase Tracking { get; }

    public abstract AuthenticationFlowBase Flow { get; }

    public abstract MigrationFlowBase MigrationFlow { get; }

    public abstract AuthenticationFlowSettings Settings { get; }
}
