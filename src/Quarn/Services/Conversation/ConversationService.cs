/*
 * Offers the operations of the conversation service, each as a chain on a ConversationCall. Call
 * opens the chain with the operation's name, the middle steps add the player acted for, the fields
 * and the checks, and Read, ReadPlain or Check ends it with a task for the result. Read and
 * ReadPlain also take a reader that turns the JSON answer into a record; Check is for operations
 * that report only success or an error. A table of ConversationErrors per kind of error maps the
 * service's error texts to enum values. The instance keeps nothing but the client, and the tables
 * are only read, so one operation leaves nothing behind for the next.
 */
using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Conversation;

/// <summary>Asks the conversation service over HTTP. What fails a check is never sent.</summary>
public partial class ConversationService(ServiceClientBase serviceClient) : ConversationServiceBase
{
    /// <summary>
    /// Sent as "size" by GetSubscribedConversations, beside the caller's own page size. As a public
    /// constant it is compiled into the callers, which must be rebuilt when it changes.
    /// </summary>
    public const int GET_SUBSCRIBER_MAX_COUNT = 50;

    /// <summary>
    /// These codes are also the first half of longer keys. Where one code covers several errors, a
    /// bar and the service's message text follow it.
    /// </summary>
    private const string DoesNotExist = "conversation.error.objectDoesNotExist";
    private const string AccessDenied = "conversation.error.accessDenied";
    private const string BadInput = "conversation.error.badInput";

    private static readonly ConversationErrors<CreateConversationError> CreateErrors =
        new(("conversation.error.objectExists", CreateConversationError.ConversationAlreadyExists));

    /// <summary>
    /// Shared by reading, subscribing, moderating, marking as read and editing metadata, so a new
    /// entry here changes what all of those report.
    /// </summary>
    private static readonly ConversationErrors<ConversationReadError> ReadErrors =
        new((DoesNotExist, ConversationReadError.ConversationDoesNotExist), (AccessDenied, ConversationReadError.ReadAccessDenied));

    private static readonly ConversationErrors<ConversationRemoveError> RemoveErrors =
        new((DoesNotExist, ConversationRemoveError.ConversationDoesNotExist), (AccessDenied, ConversationRemoveError.AccessDenied));

    /// <summary>
    /// Has no entry for a missing conversation, since joining creates it.
    /// </summary>
    private static readonly ConversationErrors<JoinConversationError> JoinErrors =
        new((AccessDenied, JoinConversationError.ReadAccessDenied), ("conversation.error.userIgnored", JoinConversationError.UserIgnored));

    /// <summary>
    /// Two codes cover four errors here, so only the message text tells a missing conversation from
    /// a missing message, or a denied read from a denied write. The texts must follow the service's
    /// wording, quotes included.
    /// </summary>
    private static readonly ConversationErrors<ConversationMessageError> MessageErrors = new(
        ($"{DoesNotExist}|The Conversation", ConversationMessageError.ConversationDoesNotExist),
        ($"{DoesNotExist}|The Message", ConversationMessageError.MessageDoesNotExist),
        ($"{AccessDenied}|Access Denied. The actor qid does not have the 'read' permission.", ConversationMessageError.ReadAccessDenied),
        ($"{AccessDenied}|Access Denied. The actor qid does not have the 'write' permission.", ConversationMessageError.WriteAccessDenied));

    private static readonly ConversationErrors<InviteError> InviteErrors =
        new((AccessDenied, InviteError.InviteAccessDenied), (DoesNotExist, InviteError.ConversationDoesNotExist));

    /// <summary>
    /// BadInput alone isn't listed here, only BadInput with this message; LanguageErrors lists the
    /// bare code.
    /// </summary>
    private static readonly ConversationErrors<RespondToInviteError> RespondErrors =
        new(($"{BadInput}|no pending invite available", RespondToInviteError.NoInvite));

    private static readonly ConversationErrors<UserLanguageError> LanguageErrors = new((BadInput, UserLanguageError.BadInput));

    /// <summary>
    /// The tables without entries name no service error of their own, but a call still needs one
    /// for its error type, and Refuse takes the PreconditionFailure value from it.
    /// </summary>
    private static readonly ConversationErrors<SubscribedConversationsError> SubscribedErrors = new();
    private static readonly ConversationErrors<GetUserPreferencesError> PreferencesErrors = new();
    private static readonly ConversationErrors<CancelInviteError> CancelInviteErrors = new();
    private static readonly ConversationErrors<PendingInvitesError> PendingErrors = new();
    private static readonly ConversationErrors<SupportedLanguagesError> SupportedErrors = new();
    private static readonly ConversationErrors<TranslationStatusError> TranslationErrors = new();

    /// <summary>Those that the service filters bad words in.</summary>
    private static readonly HashSet<string> ProfanityFilterLanguages =
    [
        "ar", "da", "de", "en", "es", "fr", "id", "it", "ja", "ko", "ms", "nl", "no", "pl", "pt", "ru", "sv", "th", "tr", "zh", "all",
    ];

    /// <summary>
    /// The filter has one code for Chinese, so both scripts lead to it. Keys are compared with
    /// case.
    /// </summary>
    private static readonly Dictionary<string, string> LanguageCodeToFilterCode = new() { ["zh-chs"] = "zh", ["zh-cht"] = "zh" };

    /// <summary>
    /// The lifetime goes out in seconds, so 30 days become 2592000. An audience other than the two
    /// named ones is passed on as null.
    /// </summary>
    public override Task<Result<Conversation, CreateConversationError>> Create(CreateParameters? parameters) => parameters is null
        ? Refuse<Conversation, CreateConversationError>(CreateErrors)
        : Call("create").For(parameters)
            .PutAny("id", parameters.ConversationId)
            .PutGiven("meta", parameters.MetaData)
            .Put("accessType", parameters.AccessType.StringValue())
            .Put("ttl", parameters.TimeToLive.TotalSeconds)
            .PutAny("audience", parameters.Audience switch { Audience.OneToOne => OneToOne, Audience.OneToMany => OneToMany, _ => null })
            .PutAny("subscribers", ConversationCall.ToTexts(parameters.Subscribers))
            .PutAny("permissions", WritePermissions(parameters.Permissions))
            .Read(CreateErrors, CreateConversationFromJson);

    /// <summary>
    /// Puts a single text under "ids", and the answer is read as the conversation itself. The
    /// overload below sends a list under the same name and reads a dictionary by id, so the readers
    /// can't be swapped.
    /// </summary>
    public override Task<Result<Conversation, ConversationReadError>> Get(GetParameters parameters) =>
        Call("get").For(parameters)
            .Put("ids", parameters.ConversationId)
            .Filters(parameters.FilterPids, parameters.FilterRange, parameters.FilterAttributes.ListValue())
            .Read(ReadErrors, CreateConversationFromJson);

    /// <summary>
    /// The ids are copied into a list here, so a lazy sequence is run once, before the request goes
    /// out.
    /// </summary>
    public override Task<Result<Dictionary<string, Conversation?>, ConversationReadError>> Get(
        IEnumerable<string> conversationIds,
        ConversationFilter filterAttributes,
        IReadOnlyList<Pid>? filterPids,
        Range? filterRange,
        Pid? appAuthTarget = null,
        bool ignorePermissionChecks = false) =>
        Call("get").For(appAuthTarget, ignorePermissionChecks)
            .Put("ids", conversationIds.ToList())
            .Filters(filterPids, filterRange, filterAttributes.ListValue())
            .Read(ReadErrors, CreateConversationsFromJson);

    /// <summary>
    /// Takes the id through the Id step, where Create hands it to PutAny because a new conversation
    /// may come without one.
    /// </summary>
    public override Task<Result<Conversation, JoinConversationError>> Join(JoinParameters? parameters) => parameters is null
        ? Refuse<Conversation, JoinConversationError>(JoinErrors)
        : Call("join").Id(parameters.ConversationId).For(parameters)
            .PutGiven("meta", parameters.MetaData)
            .Put("accessType", parameters.AccessType.StringValue())
            .Put("ttl", parameters.TimeToLive.TotalSeconds)
            .PutAny("subscribers", ConversationCall.ToTexts(parameters.Subscribers))
            .Filters(parameters.FilterPids, parameters.FilterRange, parameters.JoinAttributes.ListValue())
            .PutAny("retentionPolicy", parameters.RetentionPolicy)
            .Read(JoinErrors, CreateConversationFromJson);

    /// <summary>
    /// The answer is the whole conversation, so this uses the same reader and error table as Get.
    /// </summary>
    public override Task<Result<Conversation, ConversationReadError>> Subscribe(
        string? conversationId, Pid? appAuthTarget = null, bool ignorePermissionChecks = false) =>
        Call("subscribe").Id(conversationId).For(appAuthTarget, ignorePermissionChecks).Read(ReadErrors, CreateConversationFromJson);

    public override Task<Result<Conversation, ConversationReadError>> Unsubscribe(
        string? conversationId, Pid? appAuthTarget = null, bool ignorePermissionChecks = false) =>
        Call("unsubscribe").Id(conversationId).For(appAuthTarget, ignorePermissionChecks).Read(ReadErrors, CreateConversationFromJson);

    /// <summary>
    /// The player is not optional here, because this is a call for servers, which must say for whom
    /// they act. There is nothing to read from the answer, so it ends in Check.
    /// </summary>
    public override Task<Result<ConversationRemoveError>> RemoveConversation(string? conversationId, Pid appAuthTarget, bool ignorePermissionChecks) =>
        Call("remove").Id(conversationId).ForServer(appAuthTarget, ignorePermissionChecks).Check(RemoveErrors);

    /// <summary>
    /// This and the next three differ only in the operation's name; Judge does the rest.
    /// </summary>
    public override Task<Result<Conversation, ConversationReadError>> HideUsers(
        string? conversationId, IReadOnlyList<Pid>? offensivePids, Pid? appAuthTarget = null, bool ignorePermissionChecks = false) =>
        Judge("hideUsers", conversationId, offensivePids, appAuthTarget, ignorePermissionChecks);

    public override Task<Result<Conversation, ConversationReadError>> ShowUsers(
        string? conversationId, IReadOnlyList<Pid>? offensivePids, Pid? appAuthTarget = null, bool ignorePermissionChecks = false) =>
        Judge("showUsers", conversationId, offensivePids, appAuthTarget, ignorePermissionChecks);

    /// <summary>
    /// The last two arguments have no defaults here, so a caller must write out even a null player.
    /// </summary>
    public override Task<Result<Conversation, ConversationReadError>> BlockUsers(
        string? conversationId, IReadOnlyList<Pid>? offensivePids, Pid? appAuthTarget, bool ignorePermissionChecks) =>
        Judge("blockUsers", conversationId, offensivePids, appAuthTarget, ignorePermissionChecks);

    public override Task<Result<Conversation, ConversationReadError>> UnblockUsers(
        string? conversationId, IReadOnlyList<Pid>? offensivePids, Pid? appAuthTarget, bool ignorePermissionChecks) =>
        Judge("unblockUsers", conversationId, offensivePids, appAuthTarget, ignorePermissionChecks);

    /// <summary>
    /// Takes no conversation id, since ignoring applies to the player and not to one conversation.
    /// </summary>
    public override Task<Result<ConversationReadError>> IgnoreUsers(
        IReadOnlyList<Pid>? offensivePids, Pid? appAuthTarget = null, bool ignorePermissionChecks = false) =>
        Call("ignoreUsers").For(appAuthTarget, ignorePermissionChecks).Offenders(offensivePids).Check(ReadErrors);

    /// <summary>
    /// The names go under "qids" here and not under the field name that Offenders uses by default.
    /// The result lists the players that the service says it removed, which need not be all those
    /// asked for.
    /// </summary>
    public override Task<Result<ConversationRemoveUsersData, ConversationReadError>> RemoveUsers(
        string? conversationId, IReadOnlyList<Pid>? offensivePids, Pid? appAuthTarget = null, bool ignorePermissionChecks = false) =>
        Call("removePlayers").Put("id", conversationId).For(appAuthTarget, ignorePermissionChecks).Offenders(offensivePids, "qids")
            .Read(ReadErrors, ConversationRemoveUsersDataFromJson);

    /// <summary>
    /// The counterpart of IgnoreUsers. GetIgnoredUsers sends the same operation for its answer,
    /// which this method doesn't read.
    /// </summary>
    public override Task<Result<ConversationReadError>> AcknowledgeUsers(
        IReadOnlyList<Pid>? offensivePids, Pid? appAuthTarget = null, bool ignorePermissionChecks = false) =>
        Call("acknowledgeUsers").For(appAuthTarget, ignorePermissionChecks).Offenders(offensivePids).Check(ReadErrors);

    /// <summary>
    /// Takes one player and sends the id as a single text, although the field's name is a plural.
    /// </summary>
    public override Task<Result<ConversationReadError>> SuspendUsers(Pid offensivePid, Pid appAuthTarget, long? durationSeconds) =>
        Call("suspendUsers").ForServer(appAuthTarget)
            .Put("offensiveQIDs", offensivePid.ToString())
            .PutAny("durationSeconds", durationSeconds)
            .Check(ReadErrors);

    public override Task<Result<ConversationReadError>> ReinstateUsers(Pid offensivePid, Pid appAuthTarget) =>
        Call("reinstateUsers").ForServer(appAuthTarget).Put("offensiveQIDs", offensivePid.ToString()).Check(ReadErrors);

    /// <summary>
    /// A null conversation id fails the check and the report isn't sent. The category codes go
    /// through PutAny without a check, where ReportMessage insists on one.
    /// </summary>
    public override Task<Result<Conversation, ConversationReadError>> ReportUsers(ReportUsersParameters parameters) =>
        Call("reportUsers").For(parameters)
            .Require(parameters.ConversationId is not null, "conversationId")
            .Put("id", parameters.ConversationId)
            .Offenders(parameters.OffensivePids)
            .PutAny("categoryCodes", parameters.CategoryCodes.ListValue())
            .PutAny("reason", parameters.Reason)
            .Read(ReadErrors, CreateConversationFromJson);

    /// <summary>
    /// The filter asks for messages, because CreateMessageFromJson takes its result from the
    /// "messages" of the answer. A language that the filter doesn't know is passed on as null.
    /// </summary>
    public override Task<Result<Message?, ConversationMessageError>> Message(MessageParameters? parameters) => parameters is null
        ? Refuse<Message?, ConversationMessageError>(MessageErrors)
        : Call("message").Id(parameters.ConversationId).For(parameters)
            .Filters(null, null, ConversationFilter.Messages.ListValue())
            .PutGiven("text", parameters.Text)
            .PutAny("profanityFilterLocales", FindFilterLanguage(parameters.ProfanityFilterLanguage))
            .PutGiven("meta", parameters.MetaData)
            .Read(MessageErrors, CreateMessageFromJson);

    public override Task<Result<Message?, ConversationMessageError>> RemoveMessage(
        string? conversationId, long messageId, Pid appAuthTarget, bool ignorePermissionChecks) =>
        Call("removeMessage").Id(conversationId).ForServer(appAuthTarget, ignorePermissionChecks).MessageId(messageId)
            .Read(MessageErrors, CreateMessageFromJson);

    /// <summary>
    /// Only the metadata can be changed: no text is sent. Null metadata fails the check, so the
    /// request would never go out with nothing to edit.
    /// </summary>
    public override Task<Result<Message?, ConversationMessageError>> EditMessage(
        string? conversationId,
        long messageId,
        IDictionary<string, object?>? metadata,
        Pid? appAuthTarget = null,
        bool ignorePermissionChecks = false) =>
        Call("editMessage").Require(metadata is not null, "metadata").Id(conversationId).For(appAuthTarget, ignorePermissionChecks)
            .MessageId(messageId)
            .PutGiven("meta", metadata)
            .Read(MessageErrors, CreateMessageFromJson);

    /// <summary>
    /// Builds its "filters" by hand, as it has attributes only and no players or range to filter
    /// by.
    /// </summary>
    public override Task<Result<ConversationReadError>> MarkRead(
        string? conversationId,
        long messageId,
        ConversationFilter filterAttributes,
        Pid? appAuthTarget = null,
        bool ignorePermissionChecks = false) =>
        Call("markRead").Id(conversationId).For(appAuthTarget, ignorePermissionChecks).MessageId(messageId)
            .Put("filters", new Dictionary<string, object?> { ["attrs"] = filterAttributes.ListValue() })
            .Check(ReadErrors);

    /// <summary>
    /// Both a null conversation id and category codes of 0 stop the report before it is sent.
    /// </summary>
    public override Task<Result<Message?, ConversationMessageError>> ReportMessage(ReportMessageParameters parameters) =>
        Call("reportMessage").For(parameters)
            .Require(parameters.ConversationId is not null, "conversationId")
            .Put("id", parameters.ConversationId)
            .MessageId(parameters.MessageId)
            .Require(parameters.CategoryCodes != 0, "CategoryCodes must be set.")
            .Put("categoryCodes", parameters.CategoryCodes.ListValue())
            .PutAny("reason", parameters.Reason)
            .Read(MessageErrors, CreateMessageFromJson);

    public override Task<Result<Dictionary<string, SubscribedConversation>, SubscribedConversationsError>> GetSubscribedConversations(
        GetSubscribedConversationsParameters? parameters)
    {
        if (parameters is null)
        {
            return Refuse<Dictionary<string, SubscribedConversation>, SubscribedConversationsError>(SubscribedErrors);
        }

        // An unchanged Builder gives a pageNumber of 0, a pageSize of 10 and a size of 50, with no
        // "attrs".
        var filters = new Dictionary<string, object?>();
        // With no flag set the key is left out altogether, so no attribute list is sent.
        if (parameters.FilterAttributes != 0)
        {
            filters["attrs"] = parameters.FilterAttributes.ListValue();
        }

        (filters["pageNumber"], filters["pageSize"], filters["size"]) = (parameters.PageNumber, parameters.PageSize, GET_SUBSCRIBER_MAX_COUNT);
        return Call("getSubscribedConversations").For(parameters).Put("filters", filters).Read(SubscribedErrors, CreateSubscribedConversationFromJson);
    }

    /// <summary>
    /// Asks for one player, yet the answer is keyed by player, and the result keeps that form.
    /// </summary>
    public override Task<Result<Dictionary<string, UserPreferences>, GetUserPreferencesError>> GetUserPreferences(Pid appAuthTarget) =>
        Call("getUserPreferences").ForServer(appAuthTarget).Read(PreferencesErrors, GetUserPreferencesFromJson);

    /// <summary>
    /// The answer holds the id, the audience and the times, and not a whole conversation, so it has
    /// a reader of its own.
    /// </summary>
    public override Task<Result<EditConversationData, ConversationReadError>> EditMeta(EditMetaParameters? parameters) => parameters is null
        ? Refuse<EditConversationData, ConversationReadError>(ReadErrors)
        : Call("editConversationMeta").Id(parameters.ConversationId).For(parameters)
            .Put("meta", parameters.MetaData)
            .Read(ReadErrors, ReadEditedConversation);

    /// <summary>
    /// The reader is a lambda because it needs the id that was asked for, as a fallback when the
    /// answer names none. Players who couldn't be invited are listed in the result and don't make
    /// it an error.
    /// </summary>
    public override Task<Result<InviteData, InviteError>> Invite(string? conversationId, IEnumerable<Pid> pids, Pid? appAuthTarget = null) =>
        Call("invite").For(appAuthTarget).Put("id", conversationId).Put("qids", ConversationCall.ToTexts(pids))
            .Read(InviteErrors, answer => ReadInvited(answer, conversationId));

    public override Task<Result<CancelInviteData, CancelInviteError>> CancelInvite(
        string? conversationId, IEnumerable<Pid> pids, Pid? appAuthTarget = null) =>
        Call("cancelInvite").For(appAuthTarget).Put("id", conversationId).Put("qids", ConversationCall.ToTexts(pids))
            .Read(CancelInviteErrors, answer => ReadCancelled(answer, conversationId));

    /// <summary>
    /// Accepting and declining send the same fields and differ only in the operation. Without a
    /// pending invitation the service's message is mapped to NoInvite.
    /// </summary>
    public override Task<Result<RespondToInviteError>> AcceptInvite(string? conversationId, Pid? appAuthTarget = null) =>
        Call("accept").For(appAuthTarget).Put("id", conversationId).Check(RespondErrors);

    public override Task<Result<RespondToInviteError>> DeclineInvite(string? conversationId, Pid? appAuthTarget = null) =>
        Call("decline").For(appAuthTarget).Put("id", conversationId).Check(RespondErrors);

    /// <summary>
    /// No conversation id is sent: the answer covers the pending invitations of all conversations,
    /// and each item in the list carries its own id.
    /// </summary>
    public override Task<Result<IReadOnlyList<IncomingInvitation>, PendingInvitesError>> GetIncomingPendingInvites(Pid? appAuthTarget = null) =>
        Call("getIncomingPendingInvites").For(appAuthTarget).ReadPlain(PendingErrors, CreateIncomingInvitationsFromJson);

    public override Task<Result<IReadOnlyList<OutgoingInvitation>, PendingInvitesError>> GetOutgoingPendingInvites(Pid? appAuthTarget = null) =>
        Call("getOutgoingPendingInvites").For(appAuthTarget).ReadPlain(PendingErrors, CreateOutgoingInvitationsFromJson);

    /// <summary>The service tells whom a player ignores when it is asked to forgive player 0, who isn't there.</summary>
    public override Task<Result<IReadOnlyList<Pid>, ConversationReadError>> GetIgnoredUsers(
        Pid? appAuthTarget = null, bool ignorePermissionChecks = false) =>
        Call("acknowledgeUsers").For(appAuthTarget, ignorePermissionChecks).Put("offensiveQIDs", "0")
            .Read(ReadErrors, answer => ReadIgnored(answer, appAuthTarget ?? SessionPlayer));

    public override Task<Result<IReadOnlyList<string>, SupportedLanguagesError>> GetSupportedLanguages(
        Pid? appAuthTarget = null, bool ignorePermissionChecks = false) =>
        Call("listSupportedLanguages").For(appAuthTarget, ignorePermissionChecks).Read(SupportedErrors, GetSupportedLanguagesFromJson);

    /// <summary>
    /// A player gets the entry under the session's own id. A server has no session, so the first
    /// entry of the answer is used. The result is null when there is no entry.
    /// </summary>
    public override Task<Result<string?, UserLanguageError>> GetUserLanguage(Pid? appAuthTarget = null, bool ignorePermissionChecks = false) =>
        Call("getUserLanguage").For(appAuthTarget, ignorePermissionChecks).Read(LanguageErrors, GetUserLanguageFromJson);

    /// <summary>
    /// Returns the language found in the service's answer and not the argument, so the caller
    /// learns what the service reports.
    /// </summary>
    public override Task<Result<string?, UserLanguageError>> SetUserLanguage(
        string? language, Pid? appAuthTarget = null, bool ignorePermissionChecks = false) =>
        Call("setUserLanguage").For(appAuthTarget, ignorePermissionChecks).Put("language", language).Read(LanguageErrors, GetUserLanguageFromJson);

    /// <summary>
    /// The result is the state in the answer, which is false when the player's entry is missing,
    /// even if true was asked for.
    /// </summary>
    public override Task<Result<bool, TranslationStatusError>> SetUserTranslationStatus(
        bool realtime, Pid? appAuthTarget = null, bool ignorePermissionChecks = false) =>
        Call("setUserTranslationStatus").For(appAuthTarget, ignorePermissionChecks).Put("translationEnabled", realtime)
            .Read(TranslationErrors, GetTranslationStatusFromJson);

    public override Task<Result<bool, TranslationStatusError>> GetUserTranslationStatus(Pid? appAuthTarget = null, bool ignorePermissionChecks = false) =>
        Call("getUserTranslationStatus").For(appAuthTarget, ignorePermissionChecks).Read(TranslationErrors, GetTranslationStatusFromJson);

    /// <summary>
    /// Derives a number from the id alone, so the same conversation gets the same Pid on any
    /// machine and in any run. Different ids can still meet in one number. Changing the hash, the
    /// byte order or the range would give existing conversations other numbers. A null id throws.
    /// </summary>
    public override Pid GenerateServerQid(string conversationId)
    {
        const int Range = 1_000_000;
        var digest = MD5.HashData(Encoding.UTF8.GetBytes(conversationId));
        // The first 8 of the 16 bytes are read as a signed number, and the remainder keeps its
        // sign, so it lies between -999999 and 999999. Adding the range makes it positive, from 1
        // to 1999999: a value of -1 gives 999999, and 1234567 gives 234567 and then 1234567.
        return new Pid((BinaryPrimitives.ReadInt64LittleEndian(digest) % Range) + Range);
    }

    /// <summary>
    /// Answers null parameters with a finished task, without touching the client. The table is
    /// passed in only for its PreconditionFailure value, which differs in type from one operation
    /// to the next.
    /// </summary>
    private static Task<Result<T, TError>> Refuse<T, TError>(ConversationErrors<TError> errors)
        where TError : struct, Enum => Task.FromResult(Result<T, TError>.Error(errors.PreconditionFailure, "parameters"));

    /// <summary>
    /// "zh-cht" gives "zh" and "en" stays "en", while "en-US", "EN" and null give null, because the
    /// set holds bare lower-case codes and compares with case.
    /// </summary>
    private static string? FindFilterLanguage(string? language)
    {
        // The lookup would throw on a null key, so an empty text takes its place. A language
        // without a mapping is kept as it is.
        var code = LanguageCodeToFilterCode.GetValueOrDefault(language ?? "", language ?? "");
        return ProfanityFilterLanguages.Contains(code) ? code : null;
    }

    /// <summary>
    /// Writes each player's permissions as an object of names set to true. If player 5 has a value
    /// listing read and write, the entry is "5" with read: true and write: true. Players with no
    /// names are left out, and null stays null.
    /// </summary>
    private static Dictionary<string, object?>? WritePermissions(IReadOnlyDictionary<Pid, Permission>? permissions) => permissions?
        .Where(static p => p.Value.ListValue().Count > 0)
        .ToDictionary(static p => p.Key.ToString(), static p => (object?)p.Value.ListValue().ToDictionary(static name => name, static _ => (object?)true));

    /// <summary>
    /// Each operation starts with a call of its own, so fields never carry over from one request to
    /// another; only the client is shared.
    /// </summary>
    private ConversationCall Call(string operation) => new(serviceClient, operation);

    /// <summary>
    /// The common body for hiding, showing, blocking and unblocking. All four send the same fields
    /// and get the conversation back, so a change here applies to each of them.
    /// </summary>
    private Task<Result<Conversation, ConversationReadError>> Judge(
        string operation, string? conversationId, IReadOnlyList<Pid>? offensivePids, Pid? appAuthTarget, bool ignorePermissionChecks) =>
        Call(operation).Id(conversationId).For(appAuthTarget, ignorePermissionChecks).Offenders(offensivePids)
            .Read(ReadErrors, CreateConversationFromJson);
}
