/*
 * Publishes messages by posting them to the realtime service through the shared ServiceClientBase.
 * Both methods run the same course: check the arguments and the internal credentials, build the
 * body, send, and translate the answer into a Result. Failed checks return before any request is
 * made, and exceptions thrown while sending become error results through the Fail overloads, so
 * callers should inspect the Result rather than catch.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.Net;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Vantle;

/// <summary>Asks the realtime service over HTTP to send.</summary>
public sealed class VantleService(ServiceClientBase serviceClient) : VantleServiceBase
{
    public override async Task<Result<VantleServiceError>> PublishToPlayerIds(IReadOnlySet<Pid>? playerIds, string? serviceName, string? message)
    {
        var checks = new MultiPreconditions();
        checks.HasInternalAuth(serviceClient);
        checks.False(playerIds.IsEmpty(), "playerIds cannot be null or empty");
        checks.NotNullOrEmpty(serviceName, "serviceName");
        checks.NotNullOrEmpty(message, "message");
        if (!checks.IsSuccessful)
        {
            return Fail(1, "client.precondition", checks.ErrorMessage);
        }

        // The checks above have already refused a null set, which is what the null-forgiving
        // operator relies on.
        var body = new Dictionary<string, object?>
        {
            ["toQids"] = playerIds!.Select(static id => id.ToString()).ToList(),
            ["serviceName"] = serviceName,
            ["msg"] = message,
        };
        try
        {
            var result = await serviceClient.RequestString("vantle/sendTalmetMessage", WebMethod.Post, body).CallbackDisposeRequestOnSuccess();
            // Only a response with a status other than 200 binds to refusal. A 403 without the two
            // headers, for example, gives code 403, category "unknown" and message "unknown
            // service failure".
            return !result.IsSuccessful ? Fail(0, "service.failed", "Service returned unsuccessful ")
                : result.Response is not { Status: not 200 } refusal ? Result<VantleServiceError>.Success()
                : Fail(
                    refusal.Status,
                    refusal.GetHeader("Error-Category") ?? "unknown",
                    refusal.GetHeader("Error-Message") ?? "unknown service failure");
        }
        catch (Exception exception)
        {
            return Fail(exception);
        }
    }

    public override async Task<Result<VantleServiceError>> PublishToApp(string? type, string? message)
    {
        var checks = new MultiPreconditions();
        checks.HasInternalAuth(serviceClient);
        // Tested for null alone, whereas PublishToPlayerIds also refuses empty strings.
        checks.NotNull(type, "type");
        checks.NotNull(message, "message");
        if (!checks.IsSuccessful)
        {
            return Fail(1, "client.precondition", checks.ErrorMessage);
        }

        var body = new Dictionary<string, object?> { ["type"] = type, ["msg"] = message };
        try
        {
            var response = await serviceClient.RequestString("vantle/publish-to-app", WebMethod.Post, body)
                .ParseQsr(static data => data?.ReadBool() ?? false, VantleServiceError.Parse);
            // The expected answer is a boolean. True is success, false or a missing value becomes
            // client.failed, and an error parsed by VantleServiceError.Parse is passed on as it
            // is. The FormatException for a null answer is caught below and comes out as
            // client.faulted.
            return response?.Result.Match(
                static wasSent => wasSent
                    ? Result<VantleServiceError>.Success()
                    : Fail(0, "client.failed", "Service returned successful qsr response with false boolean"),
                static error => Result<VantleServiceError>.Error(error!))
                ?? throw new FormatException("The answer is null.");
        }
        catch (Exception exception)
        {
            return Fail(exception);
        }
    }

    /// <summary>
    /// TaskCanceledException derives from OperationCanceledException, so it counts as canceled too.
    /// Only a fault carries its exception along.
    /// </summary>
    private static Result<VantleServiceError> Fail(Exception exception) => exception is OperationCanceledException
        ? Fail(0, "client.canceled", "Task was canceled.")
        : Fail(0, "client.faulted", "Task was faulted.", exception);

    /// <summary>
    /// Callers pass 1 for failed preconditions, the HTTP status for a refusal and 0 otherwise, so
    /// the category is what tells the zero cases apart.
    /// </summary>
    private static Result<VantleServiceError> Fail(int code, string category, string message, Exception? exception = null) =>
        Result<VantleServiceError>.Error(new VantleServiceError(code, category, message), null, null, exception);
}
