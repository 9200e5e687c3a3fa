using Quarn.Core;
using Quarn.Core.Net;
using Quarn.Core.Platform;
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Common;

public sealed class QdkDependencyServicesCommon
    : Core.Qdk.Dependency<QdkDependencyCoreNet, QdkDependencyCorePlatform, QdkDependencyCoreUtil>
{
    public override void Init(Core.Qdk.Builder qdkBuilder)
    {
        qdkBuilder.SetFactory(static qdk => new ServicesSettings.Builder
        {
            QuarnAppId = qdk.Get<QdkSettings>().AppId,
            ThreadDispatcher = qdk.Get<ThreadDispatcherBase>(),
        }.Build());
        qdkBuilder.SetFactory<ServicesCommonPackageBase>(static qdk => new ServicesCommonContainerPackage(qdk.Get<ServiceClientBase>()));
        qdkBuilder.SetFactory<ServiceClientBase>(static qdk => new ServiceClient(qdk.Get<WebClientBase>(), qdk.Get<ServicesSettings>()));
    }
}
