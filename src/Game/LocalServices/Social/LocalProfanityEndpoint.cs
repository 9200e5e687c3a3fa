using Quarn.Core.JsonUtil;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.ProfanityFilter;

namespace Spirefold;

/// <summary>Answers for the profanity filter what the game asks of it: which names are bad.</summary>
internal sealed class LocalProfanityEndpoint : ILocalEndpoint
{
    private readonly LocalProfanityFilter filter = new();

    /// <summary>A saved game that waits for its name must not wait for others too.</summary>
    public bool TakesTurns => false;

    public bool Serves(string path) =>
        path.StartsWith("profanityfilter/v2/app/", StringComparison.Ordinal) && path.EndsWith("/filterProfaneIDs", StringComparison.Ordinal);

    public async Task<LocalAnswer> Answer(Pid player, LocalRequest request)
    {
        var texts = (Json.Deserialize(request.Body) as IDictionary<string, object?>)?.GetListOrDefault<IDictionary<string, object?>>("data") ?? [];
        var verdicts = await filter.FilterProfaneIds(texts.Select(static text => new ProfanityData(text.GetString("text"), text.GetString("lang"))), null);
        return new LocalAnswer(200, Json.Serialize(new Dictionary<string, object?> { ["data"] = verdicts.SuccessValue.Select(Show).ToList() }));
    }

    private static Dictionary<string, object?> Show(FilterProfaneIdsResult verdict) => verdict.Profane
        ? new() { ["profane"] = true, ["filtered"] = verdict.Filtered, ["profaneTokens"] = verdict.ProfaneTokens }
        : new() { ["profane"] = false };
}

/// <summary>Takes reports about other players. Nobody reads them here.</summary>
internal sealed class LocalReportEndpoint : ILocalEndpoint
{
    public bool Serves(string path) => path == "csreport/create";

    public Task<LocalAnswer> Answer(Pid player, LocalRequest request)
    {
        var reported = (Json.Deserialize(request.Body) as IDictionary<string, object?>)?.GetString("reportedQid");
        return Task.FromResult(long.TryParse(reported, out var id) && id > 0 && id != player.Value
            ? new LocalAnswer(200, Json.Serialize(new Dictionary<string, object?> { [Guid.NewGuid().ToString("N")] = null }))
            : new LocalAnswer(400, "{}", "csreport.error.badInput"));
    }
}
