using System.Text;
using Quarn.Core.Net;
using Quarn.Core.Platform;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Common;

/// <summary>Calls the services over HTTP. A call is never made twice here: that is the caller's decision.</summary>
public sealed class ServiceClient(WebClientBase webClient, ServicesSettings settings) : ServiceClientCommon
{
    private int currentRequestId;

    public override ServicesSettings Settings => settings;

    protected override async Task<ServiceClientResult<string>> DoRequest(
        string uri, WebMethod method, string? jsonStr, ServiceSession? overrideSession, ServicesSettings? overrideSettings)
    {
        var headers = SessionHeaders(overrideSession ?? Session, overrideSettings ?? settings);
        var result = await DoSimpleRequest(uri, method, jsonStr, headers, overrideSettings);
        Inspect(result.Response);
        return result;
    }

    protected override Task<ServiceClientResult<string>> DoSimpleRequest(
        string uri, WebMethod method, string? jsonStr, IReadOnlyDictionary<string, string>? headers, ServicesSettings? overrideSettings)
    {
        var callSettings = overrideSettings ?? settings;
        var body = jsonStr is null ? null : Encoding.UTF8.GetBytes(jsonStr);
        var path = uri.StartsWith('/') ? uri[1..] : uri;
        var isCompressed = ServiceUtils.TryCompress(ref body, callSettings.MinimumCompressionLength);
        var request = webClient.CreateRequest(method, callSettings.QuarnServiceUrl + path, body);
        if (request is null)
        {
            return Task.FromResult(new ServiceClientResult<string>(TransportError.PreconditionFailed, errorMessage: "The web client is disposed."));
        }

        SetHeaders(request, headers, callSettings, isCompressed);
        var call = new Call(path, currentRequestId++, request);
        Log<ServiceClient>.Info("Request #{2} - Service Call to {0}: {1}", path, request, call.Id);
        Log<ServiceClient>.Trace("{0}", new CurlCall(request, jsonStr));

        var source = new TaskCompletionSource<ServiceClientResult<string>>();
        request.Send().CallbackWithTimeout(
            (sent, timedOut) => Complete(source, call, sent, timedOut),
            callSettings.ServiceTimeoutTimeSpan,
            callSettings.ThreadDispatcher);
        return source.Task;
    }

    private static void SetHeaders(WebRequestBase request, IReadOnlyDictionary<string, string>? headers, ServicesSettings settings, bool isCompressed)
    {
        if (request.Bytes is not null)
        {
            request.Headers["Content-Type"] = "application/json";
        }

        foreach (var (name, value) in headers ?? new Dictionary<string, string>())
        {
            request.Headers[name] = value;
        }

        if (isCompressed)
        {
            if (request.Headers.ContainsKey("Content-Encoding"))
            {
                Log<ServiceClient>.Warn("Overwriting the provided Content-Encoding headers with gzip.");
            }

            request.Headers["Content-Encoding"] = "gzip";
        }

        request.Headers.TryAdd("app-id", settings.QuarnAppId ?? "");
    }

    // The transfer goes on after a timeout; what it brings then is dropped.
    private static void Complete(TaskCompletionSource<ServiceClientResult<string>> source, Call call, Task<WebResult> sent, bool timedOut)
    {
        if (sent.IsFaulted)
        {
            var fault = sent.Exception.InnerExceptions[0];
            Log<ServiceClient>.Info(fault, "Response #{1} - Service Call to {0} resulted in an exception.", call.Path, call.Id);
            source.SetException(fault);
        }
        else if (timedOut)
        {
            Log<ServiceClient>.Info("Response #{1} - Service Call to {0} timed out.", call.Path, call.Id);
            source.SetResult(new ServiceClientResult<string>(TransportError.Timeout, call.Request, isRetryable: true));
        }
        else if (sent.IsCanceled)
        {
            Log<ServiceClient>.Info("Response #{1} - Service Call to {0} was canceled.", call.Path, call.Id);
            source.SetResult(new ServiceClientResult<string>(TransportError.Unknown, call.Request, errorMessage: "Web request canceled."));
        }
        else
        {
            source.SetResult(ToServiceResult(call, sent.Result));
        }
    }

    private static ServiceClientResult<string> ToServiceResult(Call call, WebResult result)
    {
        Log<ServiceClient>.Info("Response #{2} - Service Call to {0} completed: {1}", call.Path, result.Response, call.Id);
        if (result.IsSuccessful)
        {
            Log<ServiceClient>.Trace("Response succeeded!");
            return new ServiceClientResult<string>(result.Response?.Text ?? "", call.Request, result.Response);
        }

        Log<ServiceClient>.Trace("Response failed!");
        return new ServiceClientResult<string>(
            TransportError.InternalError, call.Request, result.Response, "Web request error.", result.ErrorInfo, result.IsRetryable);
    }

    private static bool HasError(IWebResponse response, string category) =>
        response.Status == 403 && category.Equals(response.GetHeader("ERROR-CATEGORY"), StringComparison.OrdinalIgnoreCase);

    private Dictionary<string, string> SessionHeaders(ServiceSession? session, ServicesSettings callSettings)
    {
        var headers = new Dictionary<string, string>
        {
            ["app-id"] = callSettings.QuarnAppId ?? "",
            ["client-id"] = StringUtil.ToStringInvariant((int)DeviceInformation.Get().GetClientId()),
        };
        if (IsInternalAuth)
        {
            headers["auth-type"] = "app";
        }

        if (QxAppLoadId is { } appLoadId)
        {
            headers["Qx-App-Load-Id"] = StringUtil.ToStringInvariant(appLoadId);
        }

        foreach (var (name, value) in TakeAdditionalHeaders() ?? new Dictionary<string, string>())
        {
            headers[name] = value;
        }

        if (session is { HasToken: true } && !IsInternalAuth)
        {
            headers["Authorization"] = "token " + session.Token;
            headers["network-id"] = StringUtil.ToStringInvariant((int)session.Snid);
        }

        return headers;
    }

    private void Inspect(IWebResponse? response)
    {
        if (response is null)
        {
            return;
        }

        if (HasError(response, "pvx.auth.Expired") || HasError(response, "pvx.auth.NetworkTokenInvalid"))
        {
            RaiseSessionExpired();
        }
        else if (HasError(response, "pvx.auth.Exception")
            && "qis.account.accountNotFound".Equals(response.GetHeader("ERROR-MESSAGE"), StringComparison.OrdinalIgnoreCase))
        {
            RaiseAccountDeleted();
        }
    }

    private readonly record struct Call(string Path, int Id, WebRequestBase Request);
}
