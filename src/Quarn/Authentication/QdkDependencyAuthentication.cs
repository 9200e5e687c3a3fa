using Quarn.Core;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

public sealed class QdkDependencyAuthentication : Core.Qdk.Dependency<QdkDependencyServicesIdentity, QdkDependencyCoreUtil>
{
    public override void Init(Core.Qdk.Builder qdkBuilder)
    {
        qdkBuilder.SetFactory<AccountStoreBase>(static qdk => new AccountStorePreferences(qdk.Get<PreferencesBase>(), qdk.Get<QdkSettings>().AppId));
        qdkBuilder.SetFactory<AuthenticationFlowBase>(static qdk => new AuthenticationFlow(
            qdk.Get<AccountStoreBase>(), qdk.Get<IdentityServiceBase>(), qdk.Get<ServiceClientBase>()));
        qdkBuilder.SetFactory<AuthenticationPackageBase>(static qdk => new AuthenticationContainerPackage(
            qdk.Get<AuthenticationFlowBase>(), qdk.Get<AccountStoreBase>()));
    }
}
