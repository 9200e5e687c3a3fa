using Quarn.Core.Util;

namespace Quarn.Authentication;

public abstract class SsoTokenStoreFactoryBase
{
    public abstract SsoTokenStoreBase CreateTokenStore(PreferencesBase preferences, string appId, bool disableSso);
}

/// <summary>A desktop has no store that the maker's programs share: each has its own.</summary>
/// <param name="getNativeTokenStore">For a program on a telephone, which has one.</param>
public sealed class SsoTokenStoreFactory(Func<SsoTokenStoreCrossPackageAggregator>? getNativeTokenStore = null) : SsoTokenStoreFactoryBase
{
    public override SsoTokenStoreBase CreateTokenStore(PreferencesBase preferences, string appId, bool disableSso) =>
        disableSso ? new SsoTokenStoreNoOp()
        : getNativeTokenStore is null ? new SsoTokenStorePreferences(preferences, appId)
        : new SsoTokenStoreAndroid(getNativeTokenStore);
}
