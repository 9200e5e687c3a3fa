using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Conversation;

namespace Spirefold;

/// <summary>The conversations that the player takes part in.</summary>
public sealed class ChatManager(Observable<Pid> localPlayer, ConversationServiceBase? conversationService) : IDisposable
{
    public Observable<Pid> LocalPlayer { get; } = localPlayer;

    public ConversationServiceBase? ConversationService { get; } = conversationService;

    public void Dispose()
    {
    }
}
