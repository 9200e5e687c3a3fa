using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.Net;
using Quarn.Core.QLogger;

namespace Quarn.Qdk.Services.Common;

/// <summary>Session state, argument checks and JSON; every form of request ends in one of two primitives.</summary>
public abstract class ServiceClientCommon : ServiceClientBase
{
    private const string Disposed = "Service Client is disposed";
    private const string DisposedOrNoUri = "Service Client is disposed or uri is null";

    private ServiceSession? session;
    private TaskCompletionSource<bool> ready = new();
    private bool disposed;

    public override event EventHandler? SessionIsSet;

    public override event EventHandler? Ready;

    public override bool HasUserAuth => IsUsable && session is { HasToken: true } && !IsInternalAuth;

    public override bool HasInternalAuth => IsUsable && IsInternalAuth;

    public override ServiceSession? Session => IsUsable ? session : null;

    protected bool IsInternalAuth { get; private set; }

    protected long? QxAppLoadId { get; private set; }

    private bool IsUsable => Preconditions.False(disposed, "disposed");

    private IReadOnlyDictionary<string, string>? AdditionalHeaders { get; set; }

    public override async Task<ServiceClientResult<Dictionary<string, object?>>> RequestJson(
        string? uri,
        WebMethod method,
        IDictionary<string, object?>? requestParams = null,
        ServiceSession? overrideSession = null,
        ServicesSettings? overrideSettings = null) =>
        ToJson(await RequestString(uri, method, requestParams, overrideSession, overrideSettings));

    public override async Task<ServiceClientResult<Dictionary<string, object?>>> RequestJsonWithString(
        string uri,
        WebMethod method,
        string? request,
        ServicesSettings? overrideSettings = null) =>
        IsUsable ? ToJson(await DoRequest(uri, method, request, null, overrideSettings)) : Refused<Dictionary<string, object?>>(Disposed);

    public override Task<ServiceClientResult<string>> RequestString(
        string? uri,
        WebMethod method,
        string? request = null,
        ServicesSettings? overrideSettings = null) =>
        CanRequest(uri) ? DoRequest(uri!, method, request, null, overrideSettings) : Task.FromResult(Refused<string>(DisposedOrNoUri));

    public override Task<ServiceClientResult<string>> RequestString(
        string? uri,
        WebMethod method,
        IDictionary<string, object?>? requestParams,
        ServiceSession? overrideSession = null,
        ServicesSettings? overrideSettings = null)
    {
        if (!CanRequest(uri))
        {
            return Task.FromResult(Refused<string>(DisposedOrNoUri));
        }

        if (!TrySerialize(requestParams, out var body))
        {
            AdditionalHeaders = null;
            return Task.FromResult(new ServiceClientResult<string>(TransportError.CouldNotSerializeRequest));
        }

        return DoRequest(uri!, method, body, overrideSession, overrideSettings);
    }

    public override Task<ServiceClientResult<string>> SimpleRequestString(
        string? uri,
        WebMethod method,
        string? jsonStr,
        IReadOnlyDictionary<string, string>? headers = null,
        ServicesSettings? overrideSettings = null) =>
        CanRequest(uri) ? DoSimpleRequest(uri!, method, jsonStr, headers, overrideSettings) : Task.FromResult(Refused<string>(DisposedOrNoUri));

    public override Task<ServiceClientResult<string>> SimpleRequestString(
        string? uri,
        WebMethod method,
        IDictionary<string, object?>? requestParams,
        IReadOnlyDictionary<string, string>? headers = null,
        ServicesSettings? overrideSettings = null) =>
        !CanRequest(uri) ? Task.FromResult(Refused<string>(DisposedOrNoUri))
        : TrySerialize(requestParams, out var body) ? DoSimpleRequest(uri!, method, body, headers, overrideSettings)
        : Task.FromResult(new ServiceClientResult<string>(TransportError.CouldNotSerializeRequest));

    public override async Task<ServiceClientResult<Dictionary<string, object?>>> SimpleRequestJson(
        string? uri,
        WebMethod method,
        IDictionary<string, object?>? requestParams,
        IReadOnlyDictionary<string, string>? headers = null,
        ServicesSettings? overrideSettings = null) =>
        IsUsable
            ? ToJson(await SimpleRequestString(uri, method, requestParams, headers, overrideSettings))
            : Refused<Dictionary<string, object?>>(Disposed);

    public override Task WaitForReady() => ready.Task;

    public override void SetAdditionnalHeaders(IReadOnlyDictionary<string, string>? headers)
    {
        if (IsUsable)
        {
            AdditionalHeaders = headers;
        }
    }

    public override void SetInternalAuth()
    {
        if (IsUsable)
        {
            IsInternalAuth = true;
        }
    }

    public override void SetQxAppLoadId(long? appLoadId)
    {
        if (IsUsable)
        {
            QxAppLoadId = appLoadId;
        }
    }

    public override void SetSession(ServiceSession? session)
    {
        if (!IsUsable)
        {
            return;
        }

        this.session = session;
        if (session is null)
        {
            return;
        }

        SessionIsSet?.Invoke(this, EventArgs.Empty);
        if (HasUserAuth)
        {
            ready.TrySetResult(true);
        }

        AnnounceReadiness();
        session.TokenSet += (_, _) =>
        {
            if (!disposed)
            {
                AnnounceReadiness();
            }
        };
    }

    /// <summary>A request with the session's headers.</summary>
    protected abstract Task<ServiceClientResult<string>> DoRequest(
        string uri, WebMethod method, string? jsonStr, ServiceSession? overrideSession, ServicesSettings? overrideSettings);

    /// <summary>A request with the given headers only.</summary>
    protected abstract Task<ServiceClientResult<string>> DoSimpleRequest(
        string uri, WebMethod method, string? jsonStr, IReadOnlyDictionary<string, string>? headers, ServicesSettings? overrideSettings);

    protected IReadOnlyDictionary<string, string>? TakeAdditionalHeaders()
    {
        var headers = AdditionalHeaders;
        AdditionalHeaders = null;
        return headers;
    }

    protected override void Dispose(bool disposing) => disposed = true;

    private static ServiceClientResult<T> Refused<T>(string message) => new(TransportError.PreconditionFailed, errorMessage: message);

    private static bool TrySerialize(IDictionary<string, object?>? requestParams, out string? body)
    {
        try
        {
            body = requestParams is null ? null : Json.Serialize(requestParams);
            return true;
        }
        catch (Exception exception)
        {
            Log<ServiceClientCommon>.Error(exception, "The parameters of a request could not be written as JSON.");
            body = null;
            return false;
        }
    }

    private static ServiceClientResult<Dictionary<string, object?>> ToJson(ServiceClientResult<string> result)
    {
        if (!result.IsSuccessful)
        {
            return new ServiceClientResult<Dictionary<string, object?>>(result.ErrorInfo, result.Request, result.Response, result.IsRetryable);
        }

        return TryParse(result.ResponseValue) is { } json
            ? new ServiceClientResult<Dictionary<string, object?>>(json, result.Request, result.Response)
            : new ServiceClientResult<Dictionary<string, object?>>(TransportError.CouldNotDeserializeResponse, result.Request, result.Response);
    }

    private static Dictionary<string, object?>? TryParse(string text)
    {
        try
        {
            return Json.Deserialize(text) as Dictionary<string, object?>;
        }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            return null;
        }
    }

    private bool CanRequest(string? uri) => IsUsable && Preconditions.NotNull(uri, "uri");

    // Waiters that come after the authentication was lost wait for the next one.
    private void AnnounceReadiness()
    {
        if (HasUserAuth)
        {
            Ready?.Invoke(this, EventArgs.Empty);
            ready.TrySetResult(true);
        }
        else if (ready.Task.IsCompleted)
        {
            ready = new TaskCompletionSource<bool>();
        }
    }
}
