using Quarn.Core.QLogger;
using Quarn.Qdk.Services.Conversation;

namespace TransactionSystem;

/// <summary>The chats that the transactions of one operation use. They name them, all are fetched at once, and then they run.</summary>
public sealed class ConversationContext(OperationContext operationContext)
{
    private const ConversationFilter Needed = ConversationFilter.Messages | ConversationFilter.Meta;

    private readonly Dictionary<string, Conversation?> conversations = [];

    public void RequestConversation(string conversationId) => conversations.TryAdd(conversationId, null);

    /// <summary>Null when it was not asked for, or can't be had.</summary>
    public Conversation? GetRequestedConversation(string conversationId) => conversations.GetValueOrDefault(conversationId);

    /// <summary>A failure is logged, and the operation goes on without.</summary>
    public async Task FetchRequestedData()
    {
        if (conversations.Count == 0)
        {
            return;
        }

        var environment = operationContext.TransactionContext;
        var service = environment.ServiceLocator.Conversation?.Service;
        string[] ids = [.. conversations.Keys];
        var result = service is null ? null : await (environment.ClientServer switch
        {
            ClientServerType.Client => service.Get(ids, Needed, null, null),
            ClientServerType.Server => service.Get(ids, Needed, null, null, environment.PrimaryPid.Value, ignorePermissionChecks: false),
            _ => throw new NotImplementedException(),
        });
        if (result is not { IsSuccessful: true })
        {
            operationContext.OperationLog.AppendLine(
                LogLevel.Error, $"Failed to fetch conversations ({(result is null ? "result == null" : "IsSuccessful == false")})");
            return;
        }

        conversations.Clear();
        foreach (var (id, conversation) in result.SuccessValue)
        {
            conversations[id] = conversation;
        }
    }
}
