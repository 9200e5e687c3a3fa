using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Conversation;

/// <summary>The conversation service, as the rest of the program reaches it.</summary>
public abstract class ConversationPackageBase : DisposableBase
{
    public abstract ConversationServiceBase Service { get; }

    public abstract ConversationNotifierBase Notifier { get; }
}

/// <summary>Service and notifier belong to the container.</summary>
public sealed class ConversationContainerPackage(ConversationServiceBase service, ConversationNotifierBase notifier) : ConversationPackageBase
{
    public override ConversationServiceBase Service { get; } = service;

    public override ConversationNotifierBase Notifier { get; } = notifier;
}

/// <summary>Makes a service of its own, for a program without a container. The notifier becomes the package's.</summary>
public sealed class ConversationPackage(ServicesCommonPackageBase servicesCommon, ConversationNotifierBase notifier) : ConversationPackageBase
{
    public override ConversationServiceBase Service { get; } = new ConversationService(servicesCommon.Client);

    public override ConversationNotifierBase Notifier { get; } = notifier;

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            Notifier.Dispose();
        }
    }
}

public sealed class QdkDependencyServicesConversation : Core.Qdk.Dependency<QdkDependencyServicesCommon>
{
    public override void Init(Core.Qdk.Builder qdkBuilder)
    {
        qdkBuilder.SetFactory<ConversationPackageBase>(static qdk => new ConversationContainerPackage(
            qdk.Get<ConversationServiceBase>(), qdk.Get<ConversationNotifierBase>()));
        qdkBuilder.SetFactory<ConversationServiceBase>(static qdk => new ConversationService(qdk.Get<ServiceClientBase>()));
        qdkBuilder.SetFactory<ConversationNotifierBase>(static _ => new ConversationNotifierNoOp());
    }
}
