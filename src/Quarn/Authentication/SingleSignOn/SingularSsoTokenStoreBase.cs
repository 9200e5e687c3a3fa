namespace Quarn.Authentication;

/// <summary>The one token that counts.</summary>
public abstract class SingularSsoTokenStoreBase : IDisposable
{
    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    public abstract SsoTokenInfo? Get();

    /// <summary>Takes the place of all others.</summary>
    public abstract void Save(SsoTokenInfo ssoTokenInfo);

    public abstract void Delete();

    protected abstract void Dispose(bool disposing);
}
