using Quarn.Core;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Identity;
using Quarn.Qdk.Services.Track;

namespace Quarn.Authentication;

public sealed class QdkDependencyAuthentication : Core.Qdk.Dependency<QdkDependencyServicesIdentity, QdkDependencyCoreUtil>
{
    public override void Init(Core.Qdk.Builder qdkBuilder)
    {
        qdkBuilder.SetFactory(static _ => new AuthenticationFlowSettings.Builder(new AuthenticationFlowCallbacksNoOp()).Build());
        qdkBuilder.SetFactory<AuthenticationPackageBase>(static qdk => new AuthenticationContainerPackage(
            qdk.Get<AuthenticationFlowSettings>(),
            qdk.Get<AccountStoreBase>(),
            qdk.Get<SingularSsoTokenStoreBase>(),
            qdk.Get<AuthenticationFlowTrackingBase>(),
            qdk.Get<AuthenticationFlowBase>(),
            qdk.Get<MigrationFlowBase>()));
        qdkBuilder.SetFactory<AccountStoreBase>(static qdk => new AccountStorePreferences(qdk.Get<PreferencesBase>(), qdk.Get<QdkSettings>().AppId));
        qdkBuilder.SetFactory<SingularSsoTokenStoreBase>(static qdk => new SingularSsoTokenStoreWrappingMultiple(qdk.Get<SsoTokenStoreBase>()));
        qdkBuilder.SetFactory<SsoTokenStoreFactoryBase>(static _ => new SsoTokenStoreFactory());
        qdkBuilder.SetFactory(static qdk => qdk.Get<SsoTokenStoreFactoryBase>().CreateTokenStore(
            qdk.Get<PreferencesBase>(), qdk.Get<QdkSettings>().AppId, qdk.Get<AuthenticationFlowSettings>().DisableSso));
        qdkBuilder.SetFactory<AuthenticationFlowTrackingBase>(static qdk => new AuthenticationFlowTracking(qdk.Get<TrackPackageBase>().Service));
        qdkBuilder.Set(new LoginChannels());
        qdkBuilder.SetFactory(static qdk => new AuthenticationFlow(
            qdk.Get<AccountStoreBase>(), qdk.Get<IdentityServiceBase>(), qdk.Get<ServiceClientBase>()));
        qdkBuilder.SetFactory<AuthenticationFlowBase>(static qdk => qdk.Get<AuthenticationFlow>());
        qdkBuilder.SetFactory<MigrationFlowBase>(static qdk => new MigrationFlow(
            qdk.Get<AuthenticationFlowSettings>(), qdk.Get<IdentityServiceBase>(), qdk.Get<AuthenticationFlow>(), qdk.Get<AuthenticationFlow>()));
    }
}
