using Quarn.Core.ErrorHandling;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.CsReport;

/// <summary>The service for reports about players, as the rest of the program reaches it.</summary>
public abstract class CsReportPackageBase : DisposableBase
{
    public abstract CsReportServiceBase Service { get; }
}

/// <summary>The service belongs to the container.</summary>
public sealed class CsReportContainerPackage(CsReportServiceBase service) : CsReportPackageBase
{
    public override CsReportServiceBase Service { get; } = service;
}

/// <summary>Makes a service of its own, for a program without a container.</summary>
public sealed class CsReportPackage(ServicesCommonPackageBase servicesCommon) : CsReportPackageBase
{
    private readonly CsReportService service = new(servicesCommon.Client);
    private bool disposed;

    /// <summary>Null after the package was disposed.</summary>
    public override CsReportServiceBase Service => Preconditions.False(disposed, "CS Report Package is disposed") ? service : null!;

    protected override void Dispose(bool disposing) => disposed |= disposing;
}

public sealed class QdkDependencyServicesCsReport : Core.Qdk.Dependency<QdkDependencyServicesCommon>
{
    public override void Init(Core.Qdk.Builder qdkBuilder)
    {
        qdkBuilder.SetFactory<CsReportServiceBase>(static qdk => new CsReportService(qdk.Get<ServiceClientBase>()));
        qdkBuilder.SetFactory<CsReportPackageBase>(static qdk => new CsReportContainerPackage(qdk.Get<CsReportServiceBase>()));
    }
}
