/*
 * Registers how a container makes the storage service and its package; the package factory asks
 * the container for the service instead of building its own.
 */
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Storage;

public sealed class QdkDependencyServicesStorage : Core.Qdk.Dependency<QdkDependencyServicesCommon>
{
    public override void Init(Core.Qdk.Builder qdkBuilder)
    {
        qdkBuilder.SetFactory<StoragePackageBase>(static qdk => new StorageContainerPackage(qdk.Get<StorageServiceBase>()));
        qdkBuilder.SetFactory<StorageServiceBase>(static qdk => new StorageService(qdk.Get<ServiceClientBase>(), qdk.Get<ServicesSettings>()));
    }
}
