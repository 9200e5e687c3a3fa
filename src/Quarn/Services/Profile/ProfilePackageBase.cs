using Quarn.Core.Tasks;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Profile;

/// <summary>The profile service, as the rest of a program reaches it.</summary>
public abstract class ProfilePackageBase : DisposableBase
{
    public abstract ProfileServiceBase Service { get; }

    public abstract AsyncCacheBase<Pid, Profile> Cache { get; }
}

/// <summary>Service and cache belong to the container.</summary>
public sealed class ProfileContainerPackage(ProfileServiceBase service, AsyncCacheBase<Pid, Profile> cache) : ProfilePackageBase
{
    public override ProfileServiceBase Service { get; } = service;

    public override AsyncCacheBase<Pid, Profile> Cache { get; } = cache;
}

/// <summary>For programs that show profiles: the game doesn't.</summary>
public sealed class QdkDependencyServicesProfile : Core.Qdk.Dependency<QdkDependencyServicesCommon>
{
    public override void Init(Core.Qdk.Builder qdkBuilder)
    {
        qdkBuilder.SetFactory<ProfilePackageBase>(static qdk => new ProfileContainerPackage(
            qdk.Get<ProfileServiceBase>(), qdk.Get<AsyncCacheBase<Pid, Profile>>()));
        qdkBuilder.SetFactory<ProfileServiceBase>(static qdk => new ProfileService(qdk.Get<ServiceClientBase>()));
        qdkBuilder.SetFactory<AsyncCacheBase<Pid, Profile>>(static qdk => new ProfileCache(qdk.Get<ProfileServiceBase>()));
    }
}

/// <summary>Makes a service and a cache of its own, for a program without a container.</summary>
public sealed class ProfilePackage : ProfilePackageBase
{
    public ProfilePackage(ServicesCommonPackageBase servicesCommon)
    {
        Service = new ProfileService(servicesCommon.Client);
        Cache = new ProfileCache(Service);
    }

    public override ProfileServiceBase Service { get; }

    public override AsyncCacheBase<Pid, Profile> Cache { get; }
}
