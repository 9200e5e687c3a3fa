using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Messaging;

public sealed class QdkDependencyServicesMessaging : Core.Qdk.Dependency<QdkDependencyServicesCommon>
{
    public override void Init(Core.Qdk.Builder qdkBuilder)
    {
        qdkBuilder.SetFactory<MessagingPackageBase>(static qdk => new MessagingContainerPackage(qdk.Get<MessagingServiceBase>()));
        qdkBuilder.SetFactory<MessagingServiceBase>(static qdk => new MessagingService(qdk.Get<ServiceClientBase>()));
    }
}

/// <summary>The service belongs to the container.</summary>
public sealed class MessagingContainerPackage(MessagingServiceBase service) : MessagingPackageBase
{
    public override MessagingServiceBase Service { get; } = service;
}
