using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Conversation;

/// <summary>Chats between players. Failures are results.</summary>
public abstract class ConversationServiceBase
{
    /// <summary>By conversation id.</summary>
    public abstract Task<Result<Dictionary<string, Conversation>, ConversationReadError>> Get(
        IEnumerable<string> conversationIds, ConversationFilter filterAttributes, IReadOnlyList<Pid>? filterPids, Range? filterRange);

    /// <summary>For a server, which reads on behalf of a player.</summary>
    public abstract Task<Result<Dictionary<string, Conversation>, ConversationReadError>> Get(
        IEnumerable<string> conversationIds,
        ConversationFilter filterAttributes,
        IReadOnlyList<Pid>? filterPids,
        Range? filterRange,
        Pid? appAuthTarget,
        bool ignorePermissionChecks);
}
