using Quarn.Core.JsonUtil;
using Quarn.Core.Net;
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Common;

/// <summary>How a service call ended: its answer as text or as a JSON object, or a <see cref="TransportError"/>.</summary>
public sealed class ServiceClientResult<T> : Result<WebErrorInfo<TransportError>>
{
    private readonly T? responseValue;

    public ServiceClientResult(T responseValue, WebRequestBase? request, IWebResponse? response)
    {
        (this.responseValue, Request, Response) = (responseValue, request, response);
    }

    public ServiceClientResult(
        TransportError code,
        WebRequestBase? request = null,
        IWebResponse? response = null,
        string? errorMessage = null,
        ErrorInfo? innerError = null,
        bool isRetryable = false)
        : this(
            new ErrorInfo<WebErrorInfo<TransportError>>(new WebErrorInfo<TransportError>(code, request, response), errorMessage, innerError, null),
            request,
            response,
            isRetryable)
    {
    }

    public ServiceClientResult(ErrorInfo<WebErrorInfo<TransportError>> errorInfo, WebRequestBase? request, IWebResponse? response, bool isRetryable)
        : base(errorInfo)
    {
        (Request, Response, IsRetryable) = (request, response, isRetryable);
    }

    /// <summary>Only of a successful call.</summary>
    public T ResponseValue => responseValue!;

    public WebRequestBase? Request { get; }

    /// <summary>Null when no answer came.</summary>
    public IWebResponse? Response { get; }

    public bool IsRetryable { get; }

    /// <summary>For logs: without secrets.</summary>
    public override string ToString()
    {
        var rest = $"Request={Request}, Response={Response}, IsRetryable={IsRetryable}";
        return PeekSuccessful()
            ? $"Success: ResponseValue={JsonSecrets.Mask(responseValue?.ToString() ?? "")}, {rest}"
            : $"Error: Info={error}, {rest}";
    }
}
