using Quarn.Core.ErrorHandling;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Leaderboards;

public interface ILeaderboardV2Package
{
    LeaderboardServiceBase Leaderboard { get; }
}

/// <summary>The leaderboard service, as the rest of the program reaches it.</summary>
public abstract class LeaderboardPackageBase : DisposableBase, ILeaderboardV2Package
{
    public abstract LeaderboardServiceBase Leaderboard { get; }
}

/// <summary>The service belongs to the container.</summary>
public sealed class LeaderboardContainerPackage(LeaderboardV2ServiceJson service) : LeaderboardPackageBase
{
    public override LeaderboardServiceBase Leaderboard { get; } = service;
}

public sealed class QdkDependencyServicesLeaderboards : Core.Qdk.Dependency<QdkDependencyServicesCommon>
{
    public override void Init(Core.Qdk.Builder qdkBuilder)
    {
        qdkBuilder.SetFactory<LeaderboardPackageBase>(static qdk => new LeaderboardContainerPackage(qdk.Get<LeaderboardV2ServiceJson>()));
        qdkBuilder.SetFactory<LeaderboardV2ServiceJson>(
            static qdk => new LeaderboardV2ServiceJson(qdk.Get<ServiceClientBase>(), qdk.Get<ServicesSettings>()));
        qdkBuilder.SetFactory<LeaderboardServiceBase>(static qdk => qdk.Get<LeaderboardV2ServiceJson>());
    }
}

/// <summary>Makes a service of its own, for a program without a container.</summary>
public sealed class LeaderboardV2Package(ServicesCommonPackageBase servicesCommon) : LeaderboardPackageBase
{
    private readonly LeaderboardServiceBase service = new LeaderboardV2ServiceJson(servicesCommon.Client, servicesCommon.Settings);
    private bool disposed;

    /// <summary>Null after the package was disposed.</summary>
    public override LeaderboardServiceBase Leaderboard => Preconditions.False(disposed, "disposed") ? service : null!;

    protected override void Dispose(bool disposing) => disposed |= disposing;
}
