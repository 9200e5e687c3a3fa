using Quarn.Core.ErrorHandling;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Finder;

/// <summary>The finder service, as the rest of the program reaches it.</summary>
public abstract class FinderPackageBase : DisposableBase
{
    public abstract FinderServiceBase Service { get; }
}

/// <summary>The service belongs to the container.</summary>
public sealed class FinderContainerPackage(FinderServiceBase service) : FinderPackageBase
{
    public override FinderServiceBase Service { get; } = service;
}

public sealed class QdkDependencyServicesFinder : Core.Qdk.Dependency<QdkDependencyServicesCommon>
{
    public override void Init(Core.Qdk.Builder qdkBuilder)
    {
        qdkBuilder.SetFactory<FinderPackageBase>(static qdk => new FinderContainerPackage(qdk.Get<FinderServiceBase>()));
        qdkBuilder.SetFactory<FinderServiceBase>(static qdk => new FinderService(qdk.Get<ServiceClientBase>(), qdk.Get<ServicesSettings>()));
    }
}

/// <summary>Makes a service of its own, for a program without a container.</summary>
public sealed class FinderPackage(ServicesCommonPackageBase servicesCommon) : FinderPackageBase
{
    private readonly FinderServiceBase service = new FinderService(servicesCommon.Client, servicesCommon.Settings);
    private bool disposed;

    /// <summary>Null after the package was disposed.</summary>
    public override FinderServiceBase Service => Preconditions.False(disposed, "disposed") ? service : null!;

    protected override void Dispose(bool disposing) => disposed |= disposing;
}
