namespace Quarn.Core.Net;

/// <summary>An error code together with the request that failed and its answer, as far as there is one.</summary>
public sealed class WebErrorInfo<T>(T errorType, WebRequestBase? request, IWebResponse? response)
{
    public T ErrorType { get; } = errorType;

    public WebRequestBase? Request { get; } = request;

    public IWebResponse? Response { get; } = response;

    public override string ToString() => $"[WebErrorInfo: ErrorType={ErrorType}, Request={Request}, Response={Response}]";
}
