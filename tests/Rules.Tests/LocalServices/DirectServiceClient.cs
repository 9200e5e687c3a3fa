using System.Text;
using Quarn.Core.Net;
using Quarn.Qdk.Services.Common;

namespace Rules.Tests.LocalServices;

/// <summary>Hands JSON texts to the local services and back, without frames or a network in between.</summary>
internal sealed class DirectServiceClient(Spirefold.LocalServices services, string token) : ServiceClientCommon
{
    /// <summary>Who asks.</summary>
    public string Token { get; set; } = token;

    public override ServicesSettings Settings { get; } = new();

    /// <summary>Every request since the beginning.</summary>
    public List<LocalRequest> Requests { get; } = [];

    /// <summary>Asked for each request, and again for its answer: false when it gets lost.</summary>
    public Func<bool> Arrives { get; set; } = static () => true;

    protected override Task<ServiceClientResult<string>> DoRequest(
        string uri, WebMethod method, string? jsonStr, ServiceSession? overrideSession, ServicesSettings? overrideSettings) =>
        Send(uri, method, jsonStr, new Dictionary<string, string> { ["Authorization"] = "token " + (Session?.Token ?? Token) });

    protected override Task<ServiceClientResult<string>> DoSimpleRequest(
        string uri, WebMethod method, string? jsonStr, IReadOnlyDictionary<string, string>? headers, ServicesSettings? overrideSettings) =>
        Send(uri, method, jsonStr, headers ?? new Dictionary<string, string>());

    private async Task<ServiceClientResult<string>> Send(string uri, WebMethod method, string? body, IReadOnlyDictionary<string, string> headers)
    {
        var request = new LocalRequest(method.ToString().ToUpperInvariant(), uri, headers, body ?? "");
        Requests.Add(request);
        var answer = Arrives() ? await services.Answer(request) : null;
        if (answer is null || !Arrives())
        {
            return new ServiceClientResult<string>(TransportError.InternalError, null, null, "Network is unreachable");
        }

        var response = new BasicWebResponse(answer.Status, answer.Body, Encoding.UTF8.GetBytes(answer.Body), answer.Headers);
        return answer.Status < 400
            ? new ServiceClientResult<string>(answer.Body, null, response)
            : new ServiceClientResult<string>(TransportError.InternalError, null, response, "Web request error.");
    }
}
