/*
 * Collects a JSON body and the outcome of argument checks in a chain of calls, each giving back
 * this same object. The steps fill the body and may record a failed check without breaking the
 * chain. Read, ReadPlain or Check ends it: if the checks hold, Send adds the target and the
 * permission flag and posts the body; otherwise a completed task carries PreconditionFailure.
 * ConversationErrors supplies the error values for both outcomes. The state stays in the instance,
 * so a second request sent from it would carry the first one's body too.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.Net;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Conversation;

/// <summary>A request to the conversation service, put together step by step. When a check of any step has failed, nothing is sent.</summary>
internal sealed class ConversationCall(ServiceClientBase client, string operation)
{
    private readonly Dictionary<string, object?> body = [];
    private MultiPreconditions checks;
    /// <summary>
    /// Null leaves "qid" out of the body. A later For or ForServer replaces it, while the checks of
    /// both calls count.
    /// </summary>
    private Pid? target;
    private bool ignoresPermissions;

    public ConversationCall Id(string? conversationId)
    {
        // A missing id is still put into the body below; the failed check keeps that body from
        // being sent.
        checks.NotNullOrEmpty(conversationId, "conversationId");
        return Put("id", conversationId);
    }

    /// <summary>The player acts, or a server for the target.</summary>
    public ConversationCall For(Pid? appAuthTarget, bool ignorePermissionChecks = false)
    {
        checks.HasUserOrInternalAuth(client, appAuthTarget);
        (target, ignoresPermissions) = (appAuthTarget, ignorePermissionChecks);
        return this;
    }

    public ConversationCall For(ConversationParameters parameters) => For(parameters.AppAuthTarget, parameters.IgnorePermissionChecks);

    /// <summary>
    /// Unlike For, it demands a server's authorization even when a player is signed in, and its
    /// target can't be null.
    /// </summary>
    public ConversationCall ForServer(Pid appAuthTarget, bool ignorePermissionChecks = false)
    {
        checks.HasInternalAuth(client);
        (target, ignoresPermissions) = (appAuthTarget, ignorePermissionChecks);
        return this;
    }

    public ConversationCall Offenders(IReadOnlyList<Pid>? offensivePids, string key = "offensiveQIDs")
    {
        // The count is looked at only if there is a list; a null list fails the first check alone.
        if (checks.NotNull(offensivePids, "offensivePids"))
        {
            checks.True(offensivePids!.Count > 0, "Must provide at least one user.");
        }

        return Put(key, ToTexts(offensivePids));
    }

    public ConversationCall MessageId(long messageId)
    {
        checks.True(messageId > 0, "Must be higher then zero.");
        return Put("messageID", messageId);
    }

    public ConversationCall Require(bool condition, string message)
    {
        checks.True(condition, message);
        return this;
    }

    /// <summary>
    /// A key put twice keeps the last value. Null is stored as it is; PutGiven and PutAny are there
    /// to leave it out.
    /// </summary>
    public ConversationCall Put(string key, object? value)
    {
        body[key] = value;
        return this;
    }

    /// <summary>
    /// Drops null only: an empty text or list is sent, which PutAny would leave out.
    /// </summary>
    public ConversationCall PutGiven(string key, object? value) => value is null ? this : Put(key, value);

    /// <summary>Leaves out null, and texts, lists and objects that are empty.</summary>
    public ConversationCall PutAny(string key, object? value) => IsAny(value) ? Put(key, value) : this;

    /// <summary>What to send back. Leaves out what is null or empty, and an object without members.</summary>
    public ConversationCall Filters(IReadOnlyList<Pid>? pids, Range? range, List<string> attributes)
    {
        var filters = new Dictionary<string, object?>();
        // The pattern turns away null and an empty list alike, so "qids" never goes out empty.
        if (ToTexts(pids) is { Count: > 0 } players)
        {
            filters["qids"] = players;
        }

        if (range is not null)
        {
            filters["range"] = range.ToDictionary();
        }

        if (attributes.Count > 0)
        {
            filters["attrs"] = attributes;
        }

        // With no players, no range and no attributes the dictionary has Count 0, and PutAny
        // leaves out "filters" altogether.
        return PutAny("filters", filters);
    }

    /// <summary>
    /// The request starts only when the checks hold, as Send is called in that branch alone. The
    /// read function sees only the answer; a failed check never reaches it.
    /// </summary>
    public Task<Result<T, TError>> Read<T, TError>(ConversationErrors<TError> errors, Func<Dictionary<string, object?>, T> read)
        where TError : struct, Enum => checks.IsSuccessful
            ? Send().ExtractResponse(errors.ByText, errors.Unknown, errors.InternalError, read)
            : Task.FromResult(Result<T, TError>.Error(errors.PreconditionFailure, checks.ErrorMessage));

    /// <summary>For an operation whose errors are not told apart.</summary>
    public Task<Result<T, TError>> ReadPlain<T, TError>(ConversationErrors<TError> errors, Func<Dictionary<string, object?>, T> read)
        where TError : struct, Enum => checks.IsSuccessful
            ? Send().ExtractResponse(errors.Unknown, errors.InternalError, read)
            : Task.FromResult(Result<T, TError>.Error(errors.PreconditionFailure, checks.ErrorMessage));

    /// <summary>For an answer of which only the success counts.</summary>
    public Task<Result<TError>> Check<TError>(ConversationErrors<TError> errors)
        where TError : struct, Enum => checks.IsSuccessful
            ? Send().CheckIfResponseSuccessful(errors.ByText, errors.Unknown, errors.InternalError)
            : Task.FromResult(Result<TError>.Error(errors.PreconditionFailure, checks.ErrorMessage));

    /// <summary>
    /// Null stays null and an empty sequence becomes an empty list, so callers can still tell them
    /// apart.
    /// </summary>
    public static List<string>? ToTexts(IEnumerable<Pid>? pids) => pids?.Select(static pid => pid.ToString()).ToList();

    /// <summary>
    /// Numbers and booleans count as given, even 0 and false. Emptiness is tested through the
    /// non-generic ICollection, which List and Dictionary implement.
    /// </summary>
    private static bool IsAny(object? value) => value switch
    {
        null => false,
        string text => text.Length > 0,
        System.Collections.ICollection items => items.Count > 0,
        _ => true,
    };

    private Task<ServiceClientResult<Dictionary<string, object?>>> Send()
    {
        // Written last, so the target and the flag win over values that a step put under the same
        // keys.
        if (target is { } player)
        {
            body["qid"] = player.ToString();
        }

        if (ignoresPermissions)
        {
            body["ignorePermissionChecks"] = true;
        }

        return client.RequestJson("conversation/" + operation, WebMethod.Post, body).CallbackDisposeRequestOnSuccess();
    }
}

/// <summary>How an operation's errors are told apart: by texts in the headers of the answer, the first that fits.</summary>
internal sealed class ConversationErrors<TError>(params (string Text, TError Error)[] errors)
    where TError : struct, Enum
{
    /// <summary>
    /// Keeps the order of the arguments, since the first text that fits decides: a more specific
    /// text has to stand before a general one.
    /// </summary>
    public KeyValuePair<string, TError>[] ByText { get; } = [.. errors.Select(static e => KeyValuePair.Create(e.Text, e.Error))];

    /// <summary>
    /// The three names are looked up at run time: an enum that lacks one of them makes the
    /// constructor throw an ArgumentException.
    /// </summary>
    public TError Unknown { get; } = Enum.Parse<TError>("Unknown");

    public TError InternalError { get; } = Enum.Parse<TError>("InternalError");

    public TError PreconditionFailure { get; } = Enum.Parse<TError>("PreconditionFailure");
}
