/*
 * Sends template messages over three channels: push, mail and application to user. The public
 * methods only choose the channel and the error codes. Single messages go through Send to the
 * Request helper that the contact methods use too; batches go through SendToMany or SendEach,
 * which differ in how they pair recipients with parameters and meet in SendBatch. A batch has two
 * layers of result: an outer one for the whole request and an inner one for each entry of the
 * answer, made by ReadResults.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.Net;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Messaging;

/// <summary>Messages to other players, single and in batches.</summary>
public sealed partial class MessagingService
{
    /// <summary>
    /// The order is refused, unknown, internal error, and the helpers name the places only by
    /// position. The three have one type, so the compiler won't notice if two are swapped.
    /// </summary>
    private static readonly (SendBatchPushNotificationError, SendBatchPushNotificationError, SendBatchPushNotificationError) PushBatchErrors =
        (SendBatchPushNotificationError.PreconditionFailure, SendBatchPushNotificationError.Unknown, SendBatchPushNotificationError.InternalError);

    private static readonly (SendBatchEmailError, SendBatchEmailError, SendBatchEmailError) EmailBatchErrors =
        (SendBatchEmailError.PreconditionFailure, SendBatchEmailError.Unknown, SendBatchEmailError.InternalError);

    private static readonly (SendBatchA2UError, SendBatchA2UError, SendBatchA2UError) AppToUserBatchErrors =
        (SendBatchA2UError.PreconditionFailure, SendBatchA2UError.Unknown, SendBatchA2UError.InternalError);

    public override Task<Result<SendPushNotificationError>> SendPushNotification(Pid recipient, PushNotificationParameters parameters) => Send(
        PushNotificationChannel,
        recipient,
        parameters,
        SendPushNotificationError.PreconditionFailure,
        SendPushNotificationError.Unknown,
        SendPushNotificationError.InternalError);

    public override Task<Result<SendEmailError>> SendEmail(Pid recipient, BasicNotificationParameters parameters) =>
        Send(EmailChannel, recipient, parameters, SendEmailError.PreconditionFailure, SendEmailError.Unknown, SendEmailError.InternalError);

    public override Task<Result<SendA2UError>> SendA2U(Pid recipient, BasicNotificationParameters parameters) =>
        Send(AppToUserChannel, recipient, parameters, SendA2UError.PreconditionFailure, SendA2UError.Unknown, SendA2UError.InternalError);

    public override Task<Result<Result<SendPushNotificationError>[], SendBatchPushNotificationError>> SendBatchPushNotification(
        IReadOnlyList<Pid> recipients, PushNotificationParameters parameters) =>
        SendToMany(PushNotificationChannel, recipients, parameters, PushBatchErrors, SendPushNotificationError.Unknown);

    public override Task<Result<Result<SendPushNotificationError>[], SendBatchPushNotificationError>> SendBatchPushNotification(
        IReadOnlyDictionary<Pid, PushNotificationParameters> batchParameters) =>
        SendEach(PushNotificationChannel, batchParameters, PushBatchErrors, SendPushNotificationError.Unknown);

    public override Task<Result<Result<SendEmailError>[], SendBatchEmailError>> SendBatchEmail(
        IReadOnlyList<Pid> recipients, BasicNotificationParameters parameters) =>
        SendToMany(EmailChannel, recipients, parameters, EmailBatchErrors, SendEmailError.Unknown);

    public override Task<Result<Result<SendEmailError>[], SendBatchEmailError>> SendBatchEmail(
        IReadOnlyDictionary<Pid, BasicNotificationParameters> batchParameters) =>
        SendEach(EmailChannel, batchParameters, EmailBatchErrors, SendEmailError.Unknown);

    public override Task<Result<Result<SendA2UError>[], SendBatchA2UError>> SendBatchA2U(
        IReadOnlyList<Pid> recipients, BasicNotificationParameters parameters) =>
        SendToMany(AppToUserChannel, recipients, parameters, AppToUserBatchErrors, SendA2UError.Unknown);

    public override Task<Result<Result<SendA2UError>[], SendBatchA2UError>> SendBatchA2U(
        IReadOnlyDictionary<Pid, BasicNotificationParameters> batchParameters) =>
        SendEach(AppToUserChannel, batchParameters, AppToUserBatchErrors, SendA2UError.Unknown);

    /// <summary>
    /// The recipient stands in the path here, so ToDictionary gets null and the message carries no
    /// "qid". ToDictionary is virtual: push parameters add their own fields though this method
    /// knows only the base type.
    /// </summary>
    private Task<Result<TError>> Send<TError>(
        string channel, Pid recipient, BasicNotificationParameters? parameters, TError refused, TError unknown, TError internalError)
        where TError : struct, Enum
    {
        var checks = new MultiPreconditions();
        checks.HasUserOrInternalAuth(serviceClient);
        checks.NotNull(parameters, "parameters");
        // The path is a lambda that Request calls only after the checks pass, but the body is an
        // argument and is built at once. Hence the "?." on parameters: null must get as far as
        // Request to be refused there instead of throwing here.
        return Request(
            checks, WebMethod.Post, () => PathOf(channel, $"id/{recipient}/send"), parameters?.ToDictionary(null), refused, unknown, internalError);
    }

    /// <summary>
    /// Gives the same parameters to all recipients. Each recipient gets a dictionary of its own
    /// that differs only in "qid", so two recipients make two messages, and a recipient listed
    /// twice gets two entries.
    /// </summary>
    private Task<Result<Result<TError>[], TBatchError>> SendToMany<TError, TBatchError>(
        string channel,
        IReadOnlyList<Pid>? recipients,
        BasicNotificationParameters? parameters,
        (TBatchError Refused, TBatchError Unknown, TBatchError InternalError) errors,
        TError unknown)
        where TError : struct, Enum
    {
        var checks = new MultiPreconditions();
        checks.HasUserOrInternalAuth(serviceClient);
        checks.NotNull(recipients, "recipients");
        checks.NotNull(parameters, "parameters");
        // The messages are made inside the lambda, which SendBatch calls only when the checks have
        // passed. That is what makes the "!" on both arguments hold; built here directly, a null
        // list would throw.
        return SendBatch(checks, channel, () => recipients!.Select(recipient => parameters!.ToDictionary(recipient)), errors, unknown);
    }

    /// <summary>
    /// TParameters is generic because IReadOnlyDictionary isn't covariant in its values: a
    /// dictionary of push parameters couldn't be passed as one of basic parameters.
    /// </summary>
    private Task<Result<Result<TError>[], TBatchError>> SendEach<TParameters, TError, TBatchError>(
        string channel,
        IReadOnlyDictionary<Pid, TParameters>? batchParameters,
        (TBatchError Refused, TBatchError Unknown, TBatchError InternalError) errors,
        TError unknown)
        where TParameters : BasicNotificationParameters
        where TError : struct, Enum
    {
        var checks = new MultiPreconditions();
        checks.HasUserOrInternalAuth(serviceClient);
        checks.NotNull(batchParameters, "batchParameters");
        // The key is the recipient and the value its own message. The messages go out in the order
        // in which the dictionary enumerates them, which the interface doesn't promise to be the
        // order of insertion.
        return SendBatch(checks, channel, () => batchParameters!.Select(static message => message.Value.ToDictionary(message.Key)), errors, unknown);
    }

    /// <summary>
    /// Both batch forms end here. The body is a list and not a JSON object, so it is serialized
    /// here and sent as a string, unlike the single messages, which pass a dictionary. If a check
    /// failed, the messages are never built and a finished task brings the refusal with the text of
    /// the checks.
    /// </summary>
    private Task<Result<Result<TError>[], TBatchError>> SendBatch<TError, TBatchError>(
        MultiPreconditions checks,
        string channel,
        Func<IEnumerable<Dictionary<string, object?>>> messages,
        (TBatchError Refused, TBatchError Unknown, TBatchError InternalError) errors,
        TError unknown)
        where TError : struct, Enum =>
        checks.IsSuccessful
            ? serviceClient.RequestJsonWithString(PathOf(channel, "batchsend"), WebMethod.Post, Json.Serialize(messages().ToList<object?>()))
                .ExtractResponse(errors.Unknown, errors.InternalError, answer => ReadResults(answer, unknown))
            : Task.FromResult(Result<Result<TError>[], TBatchError>.Error(errors.Refused, checks.ErrorMessage));

    /// <summary>
    /// Turns the entries under "data" into results, one for one and in their order. A status_code
    /// of 0 is a success; for another number the error is read from the entry itself. Codes 0,
    /// 4047, 0 thus give success, error, success inside an outer result that is successful as a
    /// whole.
    /// </summary>
    private static Result<TError>[] ReadResults<TError>(Dictionary<string, object?> answer, TError unknown)
        where TError : struct, Enum =>
    [
        .. answer.GetListOrThrow<IDictionary<string, object?>>("data").Select(result => result.GetIntOrThrow("status_code") == 0
            ? Result<TError>.Success()
            : Result<TError>.Error(ServiceUtils.GetErrorInfo(result, unknown))),
    ];
}
