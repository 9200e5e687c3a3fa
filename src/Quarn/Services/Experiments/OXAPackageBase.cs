using Quarn.Core.ErrorHandling;
using Quarn.Core.Platform;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Oxa;

public interface IOXAPackage : IDisposable
{
    OXAServiceBase Service { get; }
}

/// <summary>The experiment service, as the rest of a program reaches it.</summary>
public abstract class OXAPackageBase : DisposableBase, IOXAPackage
{
    public abstract OXAServiceBase Service { get; }
}

/// <summary>The service belongs to the container.</summary>
public sealed class OXAContainerPackage(OXAServiceBase service) : OXAPackageBase
{
    public override OXAServiceBase Service { get; } = service;
}

/// <summary>For programs with experiments of their own: the game has none here.</summary>
public sealed class QdkDependencyServicesOxa : Core.Qdk.Dependency<QdkDependencyCorePlatform, QdkDependencyServicesCommon>
{
    public override void Init(Core.Qdk.Builder qdkBuilder)
    {
        qdkBuilder.SetFactory<OXAPackageBase>(static qdk => new OXAContainerPackage(qdk.Get<OXAServiceBase>()));
        qdkBuilder.SetFactory<OXAServiceBase>(static qdk => new OXAService(qdk.Get<ServiceClientBase>(), qdk.Get<ServicesSettings>()));
    }
}

/// <summary>Makes a service of its own, for a program without a container.</summary>
public sealed class OXAPackage(ServicesCommonPackageBase servicesCommon) : OXAPackageBase
{
    private readonly OXAServiceBase service = new OXAService(servicesCommon.Client, servicesCommon.Settings);
    private bool disposed;

    /// <summary>Null after the package was disposed.</summary>
    public override OXAServiceBase Service => Preconditions.False(disposed, "disposed") ? service : null!;

    protected override void Dispose(bool disposing) => disposed |= disposing;
}
