using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Identity;

public sealed class QdkDependencyServicesIdentity : Core.Qdk.Dependency<QdkDependencyServicesCommon>
{
    public override void Init(Core.Qdk.Builder qdkBuilder)
    {
        qdkBuilder.SetFactory<IdentityServiceBase>(static qdk => new IdentityService(qdk.Get<ServiceClientBase>()));
        qdkBuilder.SetFactory<IdentityPackageBase>(static qdk => new IdentityContainerPackage(qdk.Get<IdentityServiceBase>()));
    }
}
