using Quarn.Qdk.Services.Common;

namespace Quarn.Authentication;

/// <summary>Tokens by which the maker's other programs on this device know the player.</summary>
public abstract class SsoTokenStoreBase : DisposableBase
{
    /// <summary>Null once disposed.</summary>
    public abstract IReadOnlyList<SsoTokenInfo>? Get();

    public abstract void Save(SsoTokenInfo ssoTokenInfo);

    public abstract void Delete(Qid quarnAccountId);

    public abstract void DeleteAll();
}
