/*
 * Plays back prepared answers, each list serving the addresses that end in its key. Every call
 * notes its body and takes the first answer off the matching list, so answers must be laid out in
 * the order of the calls.
 */
using Quarn.Core.Net;
using Quarn.Qdk.Services.Common;

namespace Quarn.Tests.Services;

/// <summary>Gives the answers that a test has laid out for the end of an address. Null stands for none.</summary>
internal sealed class ScriptedService : ServiceClientCommon
{
    public Dictionary<string, List<string?>> Answers { get; } = [];

    public List<string> Bodies { get; } = [];

    public override ServicesSettings Settings { get; } = new();

    protected override Task<ServiceClientResult<string>> DoRequest(
        string uri, WebMethod method, string? jsonStr, ServiceSession? overrideSession, ServicesSettings? overrideSettings)
    {
        Bodies.Add(jsonStr ?? "");
        // The first key that fits wins, so keys should not be endings of one another. An address
        // with no key throws, and so does a list that has run empty.
        var answers = Answers.First(a => uri.EndsWith(a.Key, StringComparison.Ordinal)).Value;
        var answer = answers[0];
        answers.RemoveAt(0);
        return Task.FromResult(answer is null
            ? new ServiceClientResult<string>(TransportError.InternalError)
            : new ServiceClientResult<string>(answer, null, new BasicWebResponse(200, answer, null, null)));
    }

    /// <summary>
    /// Simple requests draw from the same lists, and their headers are dropped.
    /// </summary>
    protected override Task<ServiceClientResult<string>> DoSimpleRequest(
        string uri, WebMethod method, string? jsonStr, IReadOnlyDictionary<string, string>? headers, ServicesSettings? overrideSettings) =>
        DoRequest(uri, method, jsonStr, null, overrideSettings);
}
