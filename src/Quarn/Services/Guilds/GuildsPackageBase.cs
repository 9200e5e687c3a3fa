using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Guilds;

/// <summary>The guilds service, as the rest of the program reaches it.</summary>
public abstract class GuildsPackageBase : DisposableBase
{
    public abstract GuildsServiceBase Service { get; }

    public abstract GuildsNotifierBase Notifier { get; }
}

/// <summary>Service and notifier belong to the container.</summary>
public sealed class GuildsContainerPackage(GuildsServiceBase service, GuildsNotifierBase notifier) : GuildsPackageBase
{
    public override GuildsServiceBase Service { get; } = service;

    public override GuildsNotifierBase Notifier { get; } = notifier;
}

/// <summary>Makes a service of its own, for a program without a container. The notifier becomes the package's.</summary>
public sealed class GuildsPackage(ServicesCommonPackageBase servicesCommon, GuildsNotifierBase notifier) : GuildsPackageBase
{
    public override GuildsServiceBase Service { get; } = new GuildsService(servicesCommon.Client);

    public override GuildsNotifierBase Notifier { get; } = notifier;

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            Notifier.Dispose();
        }
    }
}

public sealed class QdkDependencyServicesGuilds : Core.Qdk.Dependency<QdkDependencyServicesCommon>
{
    public override void Init(Core.Qdk.Builder qdkBuilder)
    {
        qdkBuilder.SetFactory<GuildsNotifierBase>(static _ => new GuildsNotifierNoOp());
        qdkBuilder.SetFactory<GuildsPackageBase>(static qdk => new GuildsContainerPackage(qdk.Get<GuildsServiceBase>(), qdk.Get<GuildsNotifierBase>()));
        qdkBuilder.SetFactory<GuildsServiceBase>(static qdk => new GuildsService(qdk.Get<ServiceClientBase>()));
    }
}
