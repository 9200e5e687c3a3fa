using System.Globalization;
using System.IO.Compression;
using Quarn.Core.JsonUtil;
using Quarn.Core.Net;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Common;

/// <summary>Names the logger of <see cref="ServiceUtils"/>.</summary>
public sealed class ServiceUtilsLog;

/// <summary>
/// Turns the results of service calls into those of their callers. The services report errors in two ways: in the headers
/// ERROR-CATEGORY and ERROR-MESSAGE, which callers match against a table of text patterns, or in a JSON body with a status and an error object.
/// </summary>
public static class ServiceUtils
{
    /// <summary>Disposes the request of a successful call; that of a failed one stays for its reader.</summary>
    public static async Task<ServiceClientResult<T>> CallbackDisposeRequestOnSuccess<T>(this Task<ServiceClientResult<T>> task)
    {
        var result = await task;
        if (result.IsSuccessful)
        {
            result.Request?.Dispose();
        }

        return result;
    }

    /// <summary>For answers with a status in the body.</summary>
    public static Task<Result<TError>> CheckIfResponseSuccessful<TError>(
        this Task<ServiceClientResult<Dictionary<string, object?>>> task, TError unknownError, TError internalError)
        where TError : struct, Enum =>
        WhenEnded(
            task,
            nameof(CheckIfResponseSuccessful),
            (message, exception) => Result<TError>.Error(internalError, message, null, exception),
            result => result.IsSuccessful
                ? CheckStatus(result.ResponseValue, unknownError, internalError)
                : Result<TError>.Error(internalError, null, result.ErrorInfo));

    /// <summary>For answers with error headers: they are an error whatever the status.</summary>
    public static Task<Result<TError>> CheckIfResponseSuccessful<TError, T>(
        this Task<ServiceClientResult<T>> task, IEnumerable<KeyValuePair<string, TError>>? errors, TError unknownError, TError internalError) =>
        WhenEnded(
            task,
            nameof(CheckIfResponseSuccessful),
            (message, exception) => Result<TError>.Error(internalError, message, null, exception),
            result => result.Response is { } response && ErrorHeaders.Of(response).AreEmpty && result.IsSuccessful
                ? Result<TError>.Success()
                : Result<TError>.Error(HeaderError(result, errors, unknownError, internalError)));

    public static Task<Result<TSuccess, TError>> ExtractResponse<T, TSuccess, TError>(
        this Task<ServiceClientResult<T>> task,
        IEnumerable<KeyValuePair<string, TError>>? errors,
        TError unknownError,
        TError internalError,
        Func<T, TSuccess> successResult) =>
        Extract(task, unknownError, internalError, successResult, result => HeaderError(result, errors, unknownError, internalError));

    public static Task<Result<TSuccess, TError>> ExtractResponse<T, TSuccess, TError>(
        this Task<ServiceClientResult<T>> task, TError unknownError, TError internalError, Func<T, TSuccess> successResult) =>
        Extract(
            task,
            unknownError,
            internalError,
            successResult,
            result => new ErrorInfo<TError>(internalError, "ExtractResponse antecedent was not successful.", result.ErrorInfo));

    public static TResult ExtractResponse<T, TResult>(
        this ServiceClientResult<T> content, Func<T, TResult> successResult, Func<ErrorInfo, TResult> errorResult) =>
        content.ExtractResponse(successResult, (error, _) => errorResult(error));

    /// <summary>The error function also learns whether the call may be made again.</summary>
    public static TResult ExtractResponse<T, TResult>(
        this ServiceClientResult<T> content, Func<T, TResult> successResult, Func<ErrorInfo, bool, TResult> errorResult)
    {
        if (!content.IsSuccessful)
        {
            return errorResult(content.ErrorInfo, content.IsRetryable);
        }

        try
        {
            return successResult(content.ResponseValue);
        }
        catch (Exception exception)
        {
            return errorResult(new ErrorInfo(null, "Unexpected response.", null, exception), false);
        }
    }

    public static TResult ExtractResponse<T, TError, TResult>(
        this ServiceClientResult<T> content,
        IEnumerable<KeyValuePair<string, TError>>? errors,
        TError unknownError,
        TError internalError,
        Func<T, TResult> successResult,
        Func<ErrorInfo<TError>, TResult> errorResult)
    {
        if (!content.IsSuccessful)
        {
            Log<ServiceUtilsLog>.Trace("content is not successful for some reason.");
            return errorResult(LoggedError(content, errors, unknownError, internalError));
        }

        try
        {
            Log<ServiceUtilsLog>.Trace("Returning successResult object");
            return successResult(content.ResponseValue);
        }
        catch (Exception exception)
        {
            Log<ServiceUtilsLog>.Error(exception, "Could not create successResult object.  Result: {0}", content);
            return errorResult(new ErrorInfo<TError>(unknownError, "Unexpected response.", null, exception));
        }
    }

    /// <summary>Reads the error object of a body. Codes count as negative; throws when there is no such object, or it lacks its code or message.</summary>
    public static ErrorInfo<TError> GetErrorInfo<TError>(IDictionary<string, object?> dict, TError unknownError)
        where TError : struct, Enum
    {
        var error = dict.GetDictionary("error")
            ?? dict.GetDictionary("error_data")
            ?? throw new ArgumentException("The given dictionary does not have valid values for neither key \"error\" nor \"error_data\"");
        var code = error.GetIntOrThrow("code");
        var message = error.GetStringOrThrow("message");
        code = code > 0 ? -code : code;
        var known = (TError)Enum.ToObject(typeof(TError), code);
        if (Enum.IsDefined(known))
        {
            return new ErrorInfo<TError>(known, message);
        }

        Log<ServiceUtilsLog>.Warn("Received error with unknown code: {0}. Defaulting to GraphServiceError.Unknown.", code);
        return new ErrorInfo<TError>(unknownError, string.Create(CultureInfo.InvariantCulture, $"[Unknown Error Code: {code}] {message}"));
    }

    /// <summary>Whether a failed call never reached the services.</summary>
    public static bool IsNetworkConnectionProblemOrInternetIsUnreachable(ErrorInfo? errorInfo) =>
        errorInfo?.InnerError?.Error is WebErrorInfo<WebError>
        {
            ErrorType: WebError.NoInternet or WebError.NoDns or WebError.Timeout or WebError.NetworkingError,
        };

    /// <summary>Reads the services' generic envelope. A call without an answer, or with a broken one, faults the task.</summary>
    public static async Task<QuarnServiceResponse<TData, TError>?> ParseQsr<T, TData, TError>(
        this Task<ServiceClientResult<T>> task, Func<JsonReader?, TData> parseData, Func<JsonReader?, TError> parseErrorData) =>
        (await task).ParseQsr(parseData, parseErrorData);

    public static QuarnServiceResponse<TData, TError>? ParseQsr<T, TData, TError>(
        this ServiceClientResult<T> result, Func<JsonReader?, TData> parseData, Func<JsonReader?, TError> parseErrorData)
    {
        result.PreventUncheckedError();
        var text = result.Response?.Text ?? throw new InvalidOperationException("The call has no answer to read.");
        return QuarnServiceResponse<TData, TError>.Parse(new JsonReader(text), parseData, parseErrorData);
    }

    /// <summary>For calls that nobody waits for: their failure needs no reader.</summary>
    public static void IgnoreErrors<T>(this Task<T>? task)
        where T : Result =>
        task?.Callback(ended =>
        {
            if (ended.IsCompletedSuccessfully)
            {
                ended.Result.PreventUncheckedError();
            }
        });

    /// <summary>As <see cref="IgnoreErrors"/>, and the fault of the task itself is dropped too.</summary>
    public static void DiscardErrors<T>(this Task<T>? task)
        where T : Result
    {
        task.IgnoreErrors();
        task?.Callback(static ended => _ = ended.Exception);
    }

    public static IReadOnlyList<T>? ParseReadOnlyCollection<T>(JsonReader reader, Func<JsonReader, T> parser) =>
        JsonReaderUtils.ParseList(reader, parser)?.AsReadOnly();

    public static IReadOnlyDictionary<string, T>? ParseReadOnlyDictionary<T>(JsonReader reader, Func<JsonReader, T> parser) =>
        JsonReaderUtils.ParseDictionary(reader, parser)?.AsReadOnly();

    /// <summary>The memory stays open when the stream is closed.</summary>
    public static Stream CreateGzipCompressionStream(Stream memory) => new GZipStream(memory, CompressionLevel.Fastest, leaveOpen: true);

    /// <summary>Replaces the body by its compressed form when it is long enough and that makes it shorter.</summary>
    internal static bool TryCompress(ref byte[]? body, uint? minimumLength)
    {
        if (body is null || minimumLength is null || body.Length < minimumLength)
        {
            return false;
        }

        using var memory = new MemoryStream(body.Length);
        using (var gzip = CreateGzipCompressionStream(memory))
        {
            gzip.Write(body);
        }

        if (memory.Length >= body.Length)
        {
            return false;
        }

        body = memory.ToArray();
        return true;
    }

    private static async Task<TResult> WhenEnded<T, TResult>(
        Task<T> task, string caller, Func<string, Exception?, TResult> failed, Func<T, TResult> ended)
    {
        T result;
        try
        {
            result = await task;
        }
        catch (Exception exception)
        {
            return task.IsCanceled
                ? failed($"{caller} antecedent was canceled.", null)
                : failed($"{caller} antecedent was faulted.", exception);
        }

        return ended(result);
    }

    private static Result<TError> CheckStatus<TError>(Dictionary<string, object?> body, TError unknownError, TError internalError)
        where TError : struct, Enum
    {
        var status = body.GetNullableInt("status") ?? body.GetNullableInt("status_code");
        if (status is null)
        {
            return Result<TError>.Error(internalError, "Unable to parse status/status_code from response data.");
        }

        try
        {
            return status == 0 ? Result<TError>.Success() : Result<TError>.Error(GetErrorInfo(body, unknownError));
        }
        catch (Exception exception)
        {
            return Result<TError>.Error(internalError, "Unable to parse error info", null, exception);
        }
    }

    private static Task<Result<TSuccess, TError>> Extract<T, TSuccess, TError>(
        Task<ServiceClientResult<T>> task,
        TError unknownError,
        TError internalError,
        Func<T, TSuccess> successResult,
        Func<ServiceClientResult<T>, ErrorInfo<TError>> errorOf) =>
        WhenEnded(
            task,
            nameof(ExtractResponse),
            (message, exception) => Result<TSuccess, TError>.Error(internalError, message, null, exception),
            result =>
            {
                if (!result.IsSuccessful)
                {
                    return Result<TSuccess, TError>.Error(errorOf(result));
                }

                try
                {
                    return Result<TSuccess, TError>.Success(successResult(result.ResponseValue));
                }
                catch (Exception exception)
                {
                    return Result<TSuccess, TError>.Error(unknownError, "An exception occurred while parsing the response.", null, exception);
                }
            });

    private static ErrorInfo<TError> HeaderError<T, TError>(
        ServiceClientResult<T> result, IEnumerable<KeyValuePair<string, TError>>? errors, TError unknownError, TError internalError)
    {
        if (result.Response is null)
        {
            return new ErrorInfo<TError>(internalError, "No response.", result.ErrorInfo);
        }

        var headers = ErrorHeaders.Of(result.Response);
        return headers.TryFind(errors, out var known) ? new ErrorInfo<TError>(known, headers.Message)
            : headers.AreEmpty ? new ErrorInfo<TError>(internalError, "Error occurred, but no error headers were provided.", result.ErrorInfo)
            : new ErrorInfo<TError>(unknownError, "Error unrecognized: " + headers.Key, result.ErrorInfo);
    }

    private static ErrorInfo<TError> LoggedError<T, TError>(
        ServiceClientResult<T> content, IEnumerable<KeyValuePair<string, TError>>? errors, TError unknownError, TError internalError)
    {
        var original = content.ErrorInfo!;
        if (content.Response is null)
        {
            if (content.ErrorValue.ErrorType == TransportError.Timeout)
            {
                Log<ServiceUtilsLog>.Trace("Timeout: null response. Result: {0}", content);
            }
            else
            {
                Log<ServiceUtilsLog>.Error("Null response.  Result: {0}", content);
            }

            return new ErrorInfo<TError>(internalError, "No response.", original);
        }

        var headers = ErrorHeaders.Of(content.Response);
        if (headers.TryFind(errors, out var known))
        {
            Log<ServiceUtilsLog>.Error("error {0} contains error.  Result: {1}", headers.Key, content);
            return new ErrorInfo<TError>(known, headers.Message);
        }

        if (IsNetworkConnectionProblemOrInternetIsUnreachable(original))
        {
            Log<ServiceUtilsLog>.Info("Network connection problem or Internet is unreachable.  Result: {0}", content);
            return new ErrorInfo<TError>(internalError, original.Message, original);
        }

        if (!headers.AreEmpty)
        {
            Log<ServiceUtilsLog>.Error("Service reported some kind of error, but we don't know what it is.  Reporting as unknown error.  Result: {0}", content);
            return new ErrorInfo<TError>(unknownError, headers.Message);
        }

        Log<ServiceUtilsLog>.Error("Some other transport error occurred.  Forwarding along original error.  Result: {0}", content);
        return new ErrorInfo<TError>(internalError, original.Message, original);
    }

    private readonly record struct ErrorHeaders(string? Category, string? Message)
    {
        public bool AreEmpty => string.IsNullOrEmpty(Category) && string.IsNullOrEmpty(Message);

        public string Key => $"{Category}|{Message}";

        public static ErrorHeaders Of(IWebResponse response) => new(response.GetHeader("ERROR-CATEGORY"), response.GetHeader("ERROR-MESSAGE"));

        /// <summary>The first entry, in the table's order, whose pattern occurs in the headers.</summary>
        public bool TryFind<TError>(IEnumerable<KeyValuePair<string, TError>>? errors, out TError found)
        {
            foreach (var (pattern, error) in errors ?? [])
            {
                if (Key.Contains(pattern, StringComparison.Ordinal))
                {
                    found = error;
                    return true;
                }
            }

            found = default!;
            return false;
        }
    }
}
