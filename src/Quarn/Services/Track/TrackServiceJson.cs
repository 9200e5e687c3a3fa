using System.Globalization;
using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.Net;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Track;

/// <summary>Sends each call to the tracking service as soon as it is made.</summary>
public sealed partial class TrackServiceJson : TrackServiceBase
{
    private const string Unsigned = "serviceClient.Session must be set";
    private const string Thrown = "Exception has been thrown in TrackServiceJson.";
    private const string Refused = "Precondition failed";

    private static readonly Task<Result> PreconditionFailed = Task.FromResult(Result.Error(new ErrorInfo(null, Refused)));

    private readonly ServiceClientBase serviceClient;
    private readonly TrackAppLoadIdProviderBase appLoadIdProvider;
    private readonly TrackHooks trackHooks;
    private readonly StandardPropsStrategyBase standardProps;
    private readonly JsonTrackCallFactory trackCallFactory = new();

    public TrackServiceJson(
        ServiceClientBase serviceClient,
        TrackAppLoadIdProviderBase appLoadIdProvider,
        TrackHooks trackHooks,
        StandardPropsStrategyBase? standardPropsStrategy = null)
    {
        (this.serviceClient, this.appLoadIdProvider, this.trackHooks) = (serviceClient, appLoadIdProvider, trackHooks);
        standardProps = standardPropsStrategy ?? new Draft5StandardPropsStrategy(serviceClient);
        IsThisDraft4Strategy = standardProps is Draft4StandardPropsStrategy;
    }

    public override long? AppLoadId => appLoadIdProvider.ColdAppLoadId(this);

    public override long? CurrentAppLoadId => appLoadIdProvider.CurrentAppLoadId(this);

    /// <summary>Nothing ever waits.</summary>
    public override void SendImmediately()
    {
    }

    public override JsonTrackCallFactory GetTrackCallFactory() => trackCallFactory;

    public override long? InitializeAppLoadId(string? action = "DeprecatedAPI", bool analyticsTriggered = false) =>
        appLoadIdProvider.InitializeAppLoadId(this, action, analyticsTriggered);

    public override long? RefreshAppLoadId(string? action = "DeprecatedAPI", bool analyticsTriggered = false) =>
        appLoadIdProvider.RefreshAppLoadId(this, action, analyticsTriggered);

    public override Task<AnalyticsFlowResult> GetAnalyticsFlow(string? appId) => RequestAnalyticsFlow(nameof(GetAnalyticsFlow), appId);

    public override Task<AnalyticsFlowResult> GetSandboxAndAnalyticsFlow(string? appId) =>
        RequestAnalyticsFlow(nameof(GetSandboxAndAnalyticsFlow), appId);

    protected override async Task<Result> Send(
        TrackApi api, Func<JsonTrackCallFactory, JsonTrackCall?> create, string? trace, object? detail1, object? detail2)
    {
        try
        {
            if (NeedsAuthentication(api) && !Preconditions.True(serviceClient.HasUserAuth, "serviceClient.HasUserAuth"))
            {
                return await PreconditionFailed;
            }

            Log<TrackServiceJson>.Trace(trace ?? api.Operation + " called.", detail1, detail2);
            trackHooks.RaiseTrackCallsGenerated(api.TrackType, 1);
            if (create(trackCallFactory) is not { } call)
            {
                return await PreconditionFailed;
            }

            var request = new JsonFragment();
            request.ObjectBegin();
            request.Write(call.Json);
            return WriteSender(request, api) ? await Post(PathOf(api.Operation), Close(request)) : Result.Error(new ErrorInfo(null, Unsigned));
        }
        catch (Exception exception)
        {
            return Result.Error(Caught(exception));
        }
    }

    protected override Task<Result> SendForPlayer(TrackApi api, Pid? player, Func<JsonTrackCallFactory, Pid?, JsonTrackCall?> create) =>
        Send(api, calls => create(calls, player ?? serviceClient.Session?.PlayerId), null, null, null);

    protected internal override async Task<SendKeyResult> RequestSendKey(string operation, Func<JsonFragment, bool> write)
    {
        try
        {
            if (!Preconditions.NotNull(serviceClient.Session, "serviceClient.Session"))
            {
                return new SendKeyResult(new ErrorInfo(null, Refused));
            }

            Log<TrackServiceJson>.Trace("{0} called.", operation);
            var request = new JsonFragment();
            request.ObjectBegin();
            if (!write(request))
            {
                return new SendKeyResult(new ErrorInfo(null, "Precondition failed when creating " + operation));
            }

            request.With("qid", PlayerOrAccount).With("clientId", StandardPropsStrategyBase.ClientId);
            var answer = await Request(PathOf(operation), Close(request));
            return answer.ExtractResponse(
                static text => new SendKeyResult(bool.TryParse(text, out _) ? null : text), static error => new SendKeyResult(error));
        }
        catch (Exception exception)
        {
            return new SendKeyResult(Caught(exception));
        }
    }

    private static bool NeedsAuthentication(TrackApi api) =>
        api == TrackApi.LogMessage || api == TrackApi.LogMessageSendKey || api == TrackApi.LogMessageClick || api == TrackApi.LogMessageClickSendKey;

    private static string PathOf(string operation) => $"/track/{char.ToLowerInvariant(operation[0])}{operation[1..]}";

    private static ErrorInfo Caught(Exception exception)
    {
        Log<TrackServiceJson>.Error(exception, Thrown);
        return new ErrorInfo(null, Thrown, null, exception);
    }

    private string? PlayerOrAccount => serviceClient.Session is not { } session ? null
        : session.HasPlayerId ? session.PlayerId.ToString() : session.Qid.ToString();

    /// <summary>Messages name their sender or receiver in a way of their own.</summary>
    private bool WriteSender(JsonFragment request, TrackApi api)
    {
        if (!NeedsAuthentication(api))
        {
            return standardProps.Write(request);
        }

        var session = serviceClient.Session!;
        var side = api == TrackApi.LogMessage || api == TrackApi.LogMessageSendKey ? "from" : "target";
        if (api == TrackApi.LogMessageClickSendKey)
        {
            if (!standardProps.Write(request))
            {
                return false;
            }
        }
        else
        {
            request.With("clientId", StandardPropsStrategyBase.ClientId).With("overrideSnid", ((int)Snid.Quarn).ToString(CultureInfo.InvariantCulture));
            if (api != TrackApi.LogMessageSendKey)
            {
                request.With("qid", PlayerOrAccount);
            }
        }

        request.With(side + "PrimarySn", (int)session.Snid).With(side + "PrimaryQid", session.Qid.Value);
        return true;
    }

    private string Close(JsonFragment request)
    {
        request.Maybe("appLoadId", CurrentAppLoadId?.ToString(CultureInfo.InvariantCulture));
        request.ObjectEnd();
        return request.ToString();
    }

    private Task<ServiceClientResult<string>> Request(string path, string body) =>
        serviceClient.RequestString(path, WebMethod.Post, body).CallbackDisposeRequestOnSuccess();

    private async Task<Result> Post(string path, string body) => (await Request(path, body)).ExtractResponse(
        static text => text == "true" ? Result.Success() : Result.Error(text, "Server returned unrecognized data for track call."),
        static error => Result.Error(error));

    private async Task<AnalyticsFlowResult> RequestAnalyticsFlow(string operation, string? appId)
    {
        Log<TrackServiceJson>.Trace("{0} called.", operation);
        if (!Preconditions.NotNull(serviceClient.Session, "serviceClient.Session"))
        {
            return new AnalyticsFlowResult(new ErrorInfo(null, Refused));
        }

        var answer = await serviceClient.RequestJson(PathOf(operation), WebMethod.Post, new Dictionary<string, object?> { ["appId"] = appId })
            .CallbackDisposeRequestOnSuccess();
        return answer.ExtractResponse(
            static reply =>
            {
                var data = reply.GetDictionaryOrDefault("data");
                return new AnalyticsFlowResult(data.GetString("analyticsFlow"), data.GetBool("isSandbox"));
            },
            static error => new AnalyticsFlowResult(error));
    }
}
