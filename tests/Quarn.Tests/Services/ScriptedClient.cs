/*
 * Lets service tests set one canned answer and read back the request that led to it. DoRequest
 * writes the request into a single string and builds its result from Status, Answer and Headers,
 * which a test may change between calls. Each call overwrites Request, so it must be read before
 * the next one.
 */
using Quarn.Core.Net;
using Quarn.Qdk.Services.Common;

namespace Quarn.Tests.Services;

/// <summary>A signed-in client that notes the last request, and gives every one the same answer.</summary>
internal sealed class ScriptedClient : ServiceClientCommon
{
    public static readonly Pid Player = new(42);

    public ScriptedClient()
    {
        var session = new ServiceSession(null, Player.ToQid(), Snid.QisGameAccount, default, null);
        session.SetPlayerId(Player);
        session.SetToken("token", DateTime.MaxValue);
        SetSession(session);
    }

    public override ServicesSettings Settings { get; } = new ServicesSettings.Builder { QuarnAppId = "7" }.Build()!;

    /// <summary>0 when none comes.</summary>
    public int Status { get; set; } = 200;

    public string Answer { get; set; } = """{"status":0,"data":{}}""";

    public Dictionary<string, string> Headers { get; set; } = [];

    /// <summary>The last one: method, path and body.</summary>
    public string Request { get; set; } = "";

    protected override Task<ServiceClientResult<string>> DoRequest(
        string uri, WebMethod method, string? jsonStr, ServiceSession? overrideSession, ServicesSettings? overrideSettings)
    {
        // Without a body the text ends in a space, as in "GET path ", and expected values must
        // include it.
        Request = $"{method.ToString().ToUpperInvariant()} {uri} {jsonStr}";
        var response = Status == 0 ? null : new BasicWebResponse(Status, Answer, null, Headers);
        // Statuses 1 to 399 succeed with Answer. From 400 on the call fails but keeps its
        // response, so the error headers can be read, while 0 fails with no response.
        return Task.FromResult(Status is > 0 and < 400
            ? new ServiceClientResult<string>(Answer, null, response)
            : new ServiceClientResult<string>(TransportError.InternalError, null, response));
    }

    protected override Task<ServiceClientResult<string>> DoSimpleRequest(
        string uri, WebMethod method, string? jsonStr, IReadOnlyDictionary<string, string>? headers, ServicesSettings? overrideSettings) =>
        throw new NotSupportedException();
}
