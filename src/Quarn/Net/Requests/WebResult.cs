/*
 * Joins the outcome of a request with the request and its response. Which constructor runs decides
 * the outcome: the short one makes a success, the long one passes an error to the base class.
 */
using Quarn.Core.Util;

namespace Quarn.Core.Net;

/// <summary>How an HTTP request ended.</summary>
public sealed class WebResult : Result<WebErrorInfo<WebError>>
{
    /// <summary>
    /// Passes no error to the base class; IsRetryable stays false.
    /// </summary>
    public WebResult(WebRequestBase request, IWebResponse? response)
    {
        (Request, Response) = (request, response);
    }

    /// <summary>
    /// The request and response are also put into the error info, so code that is handed just the
    /// error can still reach them.
    /// </summary>
    public WebResult(
        WebRequestBase request,
        IWebResponse? response,
        bool isRetryable,
        WebError error,
        string? message,
        ErrorInfo? innerError = null,
        Exception? exception = null)
        : base(new ErrorInfo<WebErrorInfo<WebError>>(new WebErrorInfo<WebError>(error, request, response), message, innerError, exception))
    {
        (Request, Response, IsRetryable) = (request, response, isRetryable);
    }

    public WebRequestBase Request { get; }

    public IWebResponse? Response { get; }

    /// <summary>Whether the same request may succeed when it is made again.</summary>
    public bool IsRetryable { get; }

    public override string ToString() =>
        PeekSuccessful()
            ? $"Success - Request: {Request}\nResponse: {Response}"
            : $"Error - Error Info: {error}, Retryable: {IsRetryable}, Request: {Request}\nResponse: {Response}";
}
