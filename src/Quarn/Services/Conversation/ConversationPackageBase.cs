namespace Quarn.Qdk.Services.Conversation;

/// <summary>The conversation service, as the rest of the program reaches it.</summary>
public abstract class ConversationPackageBase
{
    public abstract ConversationServiceBase Service { get; }
}
