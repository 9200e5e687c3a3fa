using Quarn.Core.Util;

namespace Quarn.Authentication;

public abstract class SsoTokenStoreFactoryBase
{
    public abstract SsoTokenStoreBase CreateTokenStore(PreferencesBase preferences, string appId, bool disableSso);
}

/// <summary>A desktop has no store that the maker's programs share: each has its own.</summary>
public sealed class SsoTokenStoreFactory : SsoTokenStoreFactoryBase
{
    public override SsoTokenStoreBase CreateTokenStore(PreferencesBase preferences, string appId, bool disableSso) =>
        disableSso ? new SsoTokenStoreNoOp() : new SsoTokenStorePreferences(preferences, appId);
}
