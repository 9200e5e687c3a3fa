using Quarn.Core.Net;

namespace Quarn.Qdk.Services.Common;

/// <summary>Another client under other settings. The session stays that of the wrapped client, which also raises the events about it.</summary>
public sealed class ServiceClientDecorator(ServiceClientBase decoratedInstance, ServicesSettings? settings) : ServiceClientBase
{
    public override event EventHandler? SessionIsSet
    {
        add => decoratedInstance.SessionIsSet += value;
        remove => decoratedInstance.SessionIsSet -= value;
    }

    public override event EventHandler? Ready
    {
        add => decoratedInstance.Ready += value;
        remove => decoratedInstance.Ready -= value;
    }

    public override bool HasUserAuth => decoratedInstance.HasUserAuth;

    public override bool HasInternalAuth => decoratedInstance.HasInternalAuth;

    public override ServiceSession? Session => decoratedInstance.Session;

    public override ServicesSettings Settings => settings ?? decoratedInstance.Settings;

    public override Task<ServiceClientResult<Dictionary<string, object?>>> RequestJson(
        string? uri,
        WebMethod method,
        IDictionary<string, object?>? requestParams = null,
        ServiceSession? overrideSession = null,
        ServicesSettings? overrideSettings = null) =>
        decoratedInstance.RequestJson(uri, method, requestParams, overrideSession, overrideSettings ?? Settings);

    public override Task<ServiceClientResult<Dictionary<string, object?>>> RequestJsonWithString(
        string uri, WebMethod method, string? request, ServicesSettings? overrideSettings = null) =>
        decoratedInstance.RequestJsonWithString(uri, method, request, overrideSettings ?? Settings);

    public override Task<ServiceClientResult<string>> RequestString(
        string? uri, WebMethod method, string? request = null, ServicesSettings? overrideSettings = null) =>
        decoratedInstance.RequestString(uri, method, request, overrideSettings ?? Settings);

    public override Task<ServiceClientResult<string>> RequestString(
        string? uri,
        WebMethod method,
        IDictionary<string, object?>? requestParams,
        ServiceSession? overrideSession = null,
        ServicesSettings? overrideSettings = null) =>
        decoratedInstance.RequestString(uri, method, requestParams, overrideSession, overrideSettings ?? Settings);

    public override Task<ServiceClientResult<string>> SimpleRequestString(
        string? uri,
        WebMethod method,
        string? jsonStr,
        IReadOnlyDictionary<string, string>? headers = null,
        ServicesSettings? overrideSettings = null) =>
        decoratedInstance.SimpleRequestString(uri, method, jsonStr, headers, overrideSettings ?? Settings);

    public override Task<ServiceClientResult<string>> SimpleRequestString(
        string? uri,
        WebMethod method,
        IDictionary<string, object?>? requestParams,
        IReadOnlyDictionary<string, string>? headers = null,
        ServicesSettings? overrideSettings = null) =>
        decoratedInstance.SimpleRequestString(uri, method, requestParams, headers, overrideSettings ?? Settings);

    public override Task<ServiceClientResult<Dictionary<string, object?>>> SimpleRequestJson(
        string? uri,
        WebMethod method,
        IDictionary<string, object?>? requestParams,
        IReadOnlyDictionary<string, string>? headers = null,
        ServicesSettings? overrideSettings = null) =>
        decoratedInstance.SimpleRequestJson(uri, method, requestParams, headers, overrideSettings ?? Settings);

    public override Task WaitForReady() => decoratedInstance.WaitForReady();

    public override void SetAdditionnalHeaders(IReadOnlyDictionary<string, string>? headers) => decoratedInstance.SetAdditionnalHeaders(headers);

    public override void SetInternalAuth() => decoratedInstance.SetInternalAuth();

    public override void SetSession(ServiceSession? session) => decoratedInstance.SetSession(session);

    public override void SetQxAppLoadId(long? appLoadId) => decoratedInstance.SetQxAppLoadId(appLoadId);

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            decoratedInstance.Dispose();
        }
    }
}
