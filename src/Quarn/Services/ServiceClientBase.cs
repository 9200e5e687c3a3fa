using Quarn.Core.Net;
using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Common;

/// <summary>
/// The one road to the online services. Paths are relative to the configured address, and no request throws:
/// what goes wrong is in the result.
/// </summary>
public abstract class ServiceClientBase : DisposableBase
{
    /// <summary>A service has refused the session's token.</summary>
    public event EventHandler? SessionExpired;

    /// <summary>A service no longer knows the account.</summary>
    public event EventHandler? AccountDeleted;

    public abstract event EventHandler? SessionIsSet;

    /// <summary>The client has user authentication.</summary>
    public abstract event EventHandler? Ready;

    /// <summary>True with a signed-in player's token, unless the client acts for the application itself.</summary>
    public abstract bool HasUserAuth { get; }

    /// <summary>True when the client acts for the application itself.</summary>
    public abstract bool HasInternalAuth { get; }

    public abstract ServiceSession? Session { get; }

    public abstract ServicesSettings Settings { get; }

    /// <summary>Sends the parameters as a JSON object, and reads the answer as one.</summary>
    public abstract Task<ServiceClientResult<Dictionary<string, object?>>> RequestJson(
        string? uri,
        WebMethod method,
        IDictionary<string, object?>? requestParams = null,
        ServiceSession? overrideSession = null,
        ServicesSettings? overrideSettings = null);

    /// <summary>Sends JSON text, and reads the answer as a JSON object.</summary>
    public abstract Task<ServiceClientResult<Dictionary<string, object?>>> RequestJsonWithString(
        string uri,
        WebMethod method,
        string? request,
        ServicesSettings? overrideSettings = null);

    public abstract Task<ServiceClientResult<string>> RequestString(
        string? uri,
        WebMethod method,
        string? request = null,
        ServicesSettings? overrideSettings = null);

    public abstract Task<ServiceClientResult<string>> RequestString(
        string? uri,
        WebMethod method,
        IDictionary<string, object?>? requestParams,
        ServiceSession? overrideSession = null,
        ServicesSettings? overrideSettings = null);

    /// <summary>The simple forms carry the application's id and the given headers only: no session.</summary>
    public abstract Task<ServiceClientResult<string>> SimpleRequestString(
        string? uri,
        WebMethod method,
        string? jsonStr,
        IReadOnlyDictionary<string, string>? headers = null,
        ServicesSettings? overrideSettings = null);

    public abstract Task<ServiceClientResult<string>> SimpleRequestString(
        string? uri,
        WebMethod method,
        IDictionary<string, object?>? requestParams,
        IReadOnlyDictionary<string, string>? headers = null,
        ServicesSettings? overrideSettings = null);

    public abstract Task<ServiceClientResult<Dictionary<string, object?>>> SimpleRequestJson(
        string? uri,
        WebMethod method,
        IDictionary<string, object?>? requestParams,
        IReadOnlyDictionary<string, string>? headers = null,
        ServicesSettings? overrideSettings = null);

    /// <summary>Ends when the client has user authentication.</summary>
    public abstract Task WaitForReady();

    /// <summary>Headers for the next request only; simple ones neither take nor clear them.</summary>
    public abstract void SetAdditionnalHeaders(IReadOnlyDictionary<string, string>? headers);

    /// <summary>From now on the client acts for the application itself.</summary>
    public abstract void SetInternalAuth();

    public abstract void SetSession(ServiceSession? session);

    /// <summary>Sent with every request from now on; null sends none.</summary>
    public abstract void SetQxAppLoadId(long? appLoadId);

    protected void RaiseSessionExpired() =>
        EventsUtil.SafeInvoke(SessionExpired, Log<ServiceClientBase>.Instance, this, EventArgs.Empty);

    protected void RaiseAccountDeleted() =>
        EventsUtil.SafeInvoke(AccountDeleted, Log<ServiceClientBase>.Instance, this, EventArgs.Empty);
}
