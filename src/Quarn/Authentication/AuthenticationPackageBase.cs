namespace Quarn.Authentication;

/// <summary>Accounts and signing in, as the rest of the program reaches them.</summary>
public abstract class AuthenticationPackageBase
{
    public abstract AuthenticationFlowBase Flow { get; }

    public abstract AccountStoreBase AccountStore { get; }
}
