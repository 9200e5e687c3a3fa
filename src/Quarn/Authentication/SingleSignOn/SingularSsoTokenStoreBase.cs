namespace Quarn.Authentication;

/// <summary>The one token that counts.</summary>
public abstract class SingularSsoTokenStoreBase : DisposableBase
{
    public abstract SsoTokenInfo? Get();

    /// <summary>Takes the place of all others.</summary>
    public abstract void Save(SsoTokenInfo ssoTokenInfo);

    public abstract void Delete();
}
