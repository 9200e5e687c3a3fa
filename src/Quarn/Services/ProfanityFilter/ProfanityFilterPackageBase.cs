using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.ProfanityFilter;

/// <summary>The profanity filter, as the rest of the program reaches it.</summary>
public abstract class ProfanityFilterPackageBase : IDisposable
{
    public abstract ProfanityFilterServiceBase Service { get; }

    /// <summary>There is nothing to release.</summary>
    public void Dispose() => GC.SuppressFinalize(this);
}

/// <summary>The service belongs to the container.</summary>
public sealed class ProfanityFilterContainerPackage(ProfanityFilterServiceBase service) : ProfanityFilterPackageBase
{
    public override ProfanityFilterServiceBase Service { get; } = service;
}

/// <summary>Makes a service of its own, for a program without a container.</summary>
public sealed class ProfanityFilterPackage(ServicesCommonPackageBase servicesCommon) : ProfanityFilterPackageBase
{
    public override ProfanityFilterServiceBase Service { get; } = new ProfanityFilterService(servicesCommon.Client);
}

public sealed class QdkDependencyServicesProfanityFilter : Core.Qdk.Dependency<QdkDependencyServicesCommon>
{
    public override void Init(Core.Qdk.Builder qdkBuilder)
    {
        qdkBuilder.SetFactory<ProfanityFilterServiceBase>(static qdk => new ProfanityFilterService(qdk.Get<ServiceClientBase>()));
        qdkBuilder.SetFactory<ProfanityFilterPackageBase>(static qdk => new ProfanityFilterContainerPackage(qdk.Get<ProfanityFilterServiceBase>()));
    }
}
