/*
 * Sets out the contract for working with chats: opening and joining them, dealing with their
 * members, messages and invitations, and choosing languages. It holds no state and no logic, so
 * what happens in a call is up to the class that derives from it. GenerateServerQid answers at
 * once; each other method returns a task of a Result, to be awaited and tested for success before
 * its value is read. The error type goes with the kind of work, and ConversationReadError is
 * shared by many methods, so one handler can serve them. Where a server must be the caller, the
 * target is a Pid that can't be null.
 */
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Conversation;

/// <summary>Chats between players. Failures are results.</summary>
/// <remarks>
/// A server names the player for whom it acts, the target, and may ask to skip the checks of permissions. A player acts for nobody else, and
/// leaves both out.
/// </remarks>
public abstract class ConversationServiceBase
{
    /// <summary>
    /// Accepts null parameters, so a caller can hand on the outcome of a failed build without
    /// testing it first; the failure then comes back as a CreateConversationError.
    /// </summary>
    public abstract Task<Result<Conversation, CreateConversationError>> Create(CreateParameters? parameters);

    /// <summary>
    /// Reads one conversation and takes its whole request from the parameters object, which unlike
    /// that of Create and Join mustn't be null. The overload below reads several at once and
    /// answers with a map.
    /// </summary>
    public abstract Task<Result<Conversation, ConversationReadError>> Get(GetParameters parameters);

    /// <summary>By conversation id; null for those that the service doesn't show.</summary>
    public abstract Task<Result<Dictionary<string, Conversation?>, ConversationReadError>> Get(
        IEnumerable<string> conversationIds,
        ConversationFilter filterAttributes,
        IReadOnlyList<Pid>? filterPids,
        Range? filterRange,
        Pid? appAuthTarget = null,
        bool ignorePermissionChecks = false);

    public abstract Task<Result<Conversation, JoinConversationError>> Join(JoinParameters? parameters);

    /// <summary>
    /// The defaults fit a player, for whom Subscribe(id) is enough. A server writes Subscribe(id,
    /// target), which leaves the permission checks on until true is passed as the third argument.
    /// </summary>
    public abstract Task<Result<Conversation, ConversationReadError>> Subscribe(
        string? conversationId, Pid? appAuthTarget = null, bool ignorePermissionChecks = false);

    public abstract Task<Result<Conversation, ConversationReadError>> Unsubscribe(
        string? conversationId, Pid? appAuthTarget = null, bool ignorePermissionChecks = false);

    /// <summary>For servers only.</summary>
    public abstract Task<Result<ConversationRemoveError>> RemoveConversation(string? conversationId, Pid appAuthTarget, bool ignorePermissionChecks);

    /// <summary>
    /// Bound to one conversation by its id, whereas IgnoreUsers takes no id. Success carries a
    /// Conversation, so callers can go on with that value instead of asking through Get.
    /// </summary>
    public abstract Task<Result<Conversation, ConversationReadError>> HideUsers(
        string? conversationId, IReadOnlyList<Pid>? offensivePids, Pid? appAuthTarget = null, bool ignorePermissionChecks = false);

    public abstract Task<Result<Conversation, ConversationReadError>> ShowUsers(
        string? conversationId, IReadOnlyList<Pid>? offensivePids, Pid? appAuthTarget = null, bool ignorePermissionChecks = false);

    /// <summary>
    /// The last two arguments have no defaults, here and in UnblockUsers, so each call spells out
    /// for whom it acts. A player passes null and false.
    /// </summary>
    public abstract Task<Result<Conversation, ConversationReadError>> BlockUsers(
        string? conversationId, IReadOnlyList<Pid>? offensivePids, Pid? appAuthTarget, bool ignorePermissionChecks);

    public abstract Task<Result<Conversation, ConversationReadError>> UnblockUsers(
        string? conversationId, IReadOnlyList<Pid>? offensivePids, Pid? appAuthTarget, bool ignorePermissionChecks);

    /// <summary>From now on the player sees nothing of them, in any conversation.</summary>
    public abstract Task<Result<ConversationReadError>> IgnoreUsers(
        IReadOnlyList<Pid>? offensivePids, Pid? appAuthTarget = null, bool ignorePermissionChecks = false);

    /// <summary>
    /// Success carries ConversationRemoveUsersData and not a Conversation, so code written for the
    /// result of BlockUsers can't take this one unchanged.
    /// </summary>
    public abstract Task<Result<ConversationRemoveUsersData, ConversationReadError>> RemoveUsers(
        string? conversationId, IReadOnlyList<Pid>? offensivePids, Pid? appAuthTarget = null, bool ignorePermissionChecks = false);

    /// <summary>Ends <see cref="IgnoreUsers"/>.</summary>
    public abstract Task<Result<ConversationReadError>> AcknowledgeUsers(
        IReadOnlyList<Pid>? offensivePids, Pid? appAuthTarget = null, bool ignorePermissionChecks = false);

    /// <summary>For servers only.</summary>
    public abstract Task<Result<ConversationReadError>> SuspendUsers(Pid offensivePid, Pid appAuthTarget, long? durationSeconds);

    /// <summary>For servers only.</summary>
    public abstract Task<Result<ConversationReadError>> ReinstateUsers(Pid offensivePid, Pid appAuthTarget);

    public abstract Task<Result<Conversation, ConversationReadError>> ReportUsers(ReportUsersParameters parameters);

    /// <summary>Writes into a conversation. The result is what the others see.</summary>
    public abstract Task<Result<Message?, ConversationMessageError>> Message(MessageParameters? parameters);

    /// <summary>For servers only.</summary>
    public abstract Task<Result<Message?, ConversationMessageError>> RemoveMessage(
        string? conversationId, long messageId, Pid appAuthTarget, bool ignorePermissionChecks);

    /// <summary>Replaces a message's metadata.</summary>
    public abstract Task<Result<Message?, ConversationMessageError>> EditMessage(
        string? conversationId,
        long messageId,
        IDictionary<string, object?>? metadata,
        Pid? appAuthTarget = null,
        bool ignorePermissionChecks = false);

    /// <summary>Up to the message.</summary>
    public abstract Task<Result<ConversationReadError>> MarkRead(
        string? conversationId,
        long messageId,
        ConversationFilter filterAttributes,
        Pid? appAuthTarget = null,
        bool ignorePermissionChecks = false);

    /// <summary>
    /// Success may still hold null, as with the other methods that return a Message, so test the
    /// value as well as the result before reading it.
    /// </summary>
    public abstract Task<Result<Message?, ConversationMessageError>> ReportMessage(ReportMessageParameters parameters);

    /// <summary>By conversation id.</summary>
    public abstract Task<Result<Dictionary<string, SubscribedConversation>, SubscribedConversationsError>> GetSubscribedConversations(
        GetSubscribedConversationsParameters? parameters);

    /// <summary>For servers only. By player id.</summary>
    public abstract Task<Result<Dictionary<string, UserPreferences>, GetUserPreferencesError>> GetUserPreferences(Pid appAuthTarget);

    public abstract Task<Result<EditConversationData, ConversationReadError>> EditMeta(EditMetaParameters? parameters);

    /// <summary>
    /// The invitation methods have no switch for skipping permission checks, so a server can name a
    /// target here but can't ask for more. Pass a list rather than a sequence that can be walked
    /// just once, since the contract doesn't say how often pids is read.
    /// </summary>
    public abstract Task<Result<InviteData, InviteError>> Invite(string? conversationId, IEnumerable<Pid> pids, Pid? appAuthTarget = null);

    public abstract Task<Result<CancelInviteData, CancelInviteError>> CancelInvite(string? conversationId, IEnumerable<Pid> pids, Pid? appAuthTarget = null);

    /// <summary>
    /// Success carries no value, so a caller that needs the conversation afterwards has to fetch it
    /// with Get. DeclineInvite shares the error type, and one handler can serve both answers.
    /// </summary>
    public abstract Task<Result<RespondToInviteError>> AcceptInvite(string? conversationId, Pid? appAuthTarget = null);

    public abstract Task<Result<RespondToInviteError>> DeclineInvite(string? conversationId, Pid? appAuthTarget = null);

    public abstract Task<Result<IReadOnlyList<IncomingInvitation>, PendingInvitesError>> GetIncomingPendingInvites(Pid? appAuthTarget = null);

    public abstract Task<Result<IReadOnlyList<OutgoingInvitation>, PendingInvitesError>> GetOutgoingPendingInvites(Pid? appAuthTarget = null);

    /// <summary>
    /// Takes no conversation id because ignoring holds across conversations; IgnoreUsers and
    /// AcknowledgeUsers change what this reads.
    /// </summary>
    public abstract Task<Result<IReadOnlyList<Pid>, ConversationReadError>> GetIgnoredUsers(Pid? appAuthTarget = null, bool ignorePermissionChecks = false);

    /// <summary>Those that messages are translated from and to.</summary>
    public abstract Task<Result<IReadOnlyList<string>, SupportedLanguagesError>> GetSupportedLanguages(
        Pid? appAuthTarget = null, bool ignorePermissionChecks = false);

    /// <summary>
    /// A successful result may hold null, which is different from a failure: check for success
    /// first, then for null.
    /// </summary>
    public abstract Task<Result<string?, UserLanguageError>> GetUserLanguage(Pid? appAuthTarget = null, bool ignorePermissionChecks = false);

    public abstract Task<Result<string?, UserLanguageError>> SetUserLanguage(
        string? language, Pid? appAuthTarget = null, bool ignorePermissionChecks = false);

    /// <param name="realtime">Whether messages are translated as they come.</param>
    public abstract Task<Result<bool, TranslationStatusError>> SetUserTranslationStatus(
        bool realtime, Pid? appAuthTarget = null, bool ignorePermissionChecks = false);

    /// <summary>
    /// The bool is the setting and not a sign that the call worked. A successful false and a failed
    /// call must be told apart through the result.
    /// </summary>
    public abstract Task<Result<bool, TranslationStatusError>> GetUserTranslationStatus(Pid? appAuthTarget = null, bool ignorePermissionChecks = false);

    /// <summary>The same id for the same conversation each time, from 1 to 1,999,999. Nothing is sent.</summary>
    public abstract Pid GenerateServerQid(string conversationId);
}
