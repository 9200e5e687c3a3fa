/*
 * Stands in for the tracking backend in tests that need a signed-in client without a network. A
 * request is first noted whole, then taken apart into its batches and records, and only then
 * answered. Because Trouble is asked last, a test can let a call fail although its records have
 * already arrived, and then watch what is sent again.
 */
using Quarn.Core.JsonUtil;
using Quarn.Core.Net;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Tests.Services;

/// <summary>A signed-in client whose tracking service notes what comes, and knows a record that comes again.</summary>
internal sealed class RecordingClient : ServiceClientCommon
{
    /// <summary>
    /// One number serves as both the account id and the player id, so the two agree in what is
    /// sent.
    /// </summary>
    public RecordingClient(long player = 42)
    {
        var session = new ServiceSession(null, new Qid(player), Snid.QisGameAccount, default, null);
        session.SetPlayerId(new Pid(player));
        session.SetToken("token", DateTime.MaxValue);
        SetSession(session);
    }

    public override ServicesSettings Settings { get; } = new ServicesSettings.Builder { QuarnAppId = "7" }.Build()!;

    /// <summary>What an answer is, after the records were taken. Null sends a good one.</summary>
    public Func<Task<ServiceClientResult<string>>?> Trouble { get; set; } = static () => null;

    public List<(string Path, string Body)> Requests { get; } = [];

    /// <summary>By uuid and index.</summary>
    public Dictionary<(string, int), Dictionary<string, object?>> Events { get; } = [];

    protected override Task<ServiceClientResult<string>> DoRequest(
        string uri, WebMethod method, string? jsonStr, ServiceSession? overrideSession, ServicesSettings? overrideSettings)
    {
        Requests.Add((uri, jsonStr!));
        var batches = ((Dictionary<string, object?>)Json.Deserialize(jsonStr!)!).GetListOrDefault<Dictionary<string, object?>>("batches");
        foreach (var batch in batches)
        {
            foreach (var record in batch.GetListOrDefault<Dictionary<string, object?>>("records"))
            {
                // TryAdd keeps the first record under a key, so a batch sent twice with the same
                // uuid leaves the count unchanged. Requests still shows both sends.
                Events.TryAdd((batch.GetStringOrThrow("batchUuid"), record.GetIntOrThrow("index")), record);
            }
        }

        // The good answer states how many batches came, so a body with two gives {"batches":2}.
        return Trouble() ?? Task.FromResult(new ServiceClientResult<string>($$"""{"batches":{{batches.Count}}}""", null, null));
    }

    /// <summary>
    /// Tracking is expected to use DoRequest, and a call that takes this way fails loudly.
    /// </summary>
    protected override Task<ServiceClientResult<string>> DoSimpleRequest(
        string uri, WebMethod method, string? jsonStr, IReadOnlyDictionary<string, string>? headers, ServicesSettings? overrideSettings) =>
        throw new NotSupportedException();
}
