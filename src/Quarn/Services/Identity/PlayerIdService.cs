using Quarn.Core.ErrorHandling;
using Quarn.Core.Net;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Identity;

/// <summary>Finds the players behind persons.</summary>
public sealed class PlayerIdService(ServiceClientBase serviceClient, ServicesSettings settings)
{
    public Task<GetPidsForPrimaryQidsResult> GetPidsForPrimaryQids(Qid[]? qids) =>
        Preconditions.True(serviceClient.HasUserAuth, "No user session set for service calls.")
            ? GetPidsForPrimaryQids(serviceClient.Session, qids)
            : Task.FromResult(Refuse());

    public async Task<GetPidsForPrimaryQidsResult> GetPidsForPrimaryQids(ServiceSession? overrideSession, Qid[]? qids)
    {
        if (!Preconditions.NotNull(qids, "Qids array is null.")
            || !Preconditions.True(qids!.Length > 0, "Must have at least one qid to get player IDs for.")
            || !Preconditions.NotNull(overrideSession, "A session must be specified if this overload is to be used."))
        {
            return Refuse();
        }

        Log<PlayerIdService>.Trace("PlayerIdService.GetPidsForPrimaryQids called.");
        var appId = settings.QuarnAppId ?? "";
        var body = new Dictionary<string, object?> { ["appIds"] = new[] { appId }, ["networkIds"] = qids.Select(static id => id.ToString()) };
        var result = await serviceClient.RequestJson("playerId/get", WebMethod.Post, body, overrideSession);
        return result.ExtractResponse(reply => new GetPidsForPrimaryQidsResult(Read(reply, appId)), static error => new GetPidsForPrimaryQidsResult(error));
    }

    private static GetPidsForPrimaryQidsResult Refuse() => new(new ErrorInfo(null, "Precondition failed"));

    private static Dictionary<Qid, PidInfo> Read(Dictionary<string, object?> reply, string appId)
    {
        var players = new Dictionary<Qid, PidInfo>();
        foreach (var entry in ((List<object?>)reply["list"]!).OfType<Dictionary<string, object?>>())
        {
            var ids = (Dictionary<string, object?>)((Dictionary<string, object?>)entry["playerIds"]!)[appId]!;
            foreach (var (person, value) in ids)
            {
                if (value is Dictionary<string, object?> player)
                {
                    players[new Qid(person)] = new PidInfo((Snid)player.GetIntOrThrow("snId"), new Pid(player.GetStringOrThrow("playerId")));
                }
            }
        }

        return players;
    }
}

public sealed class GetPidsForPrimaryQidsResult : Result
{
    public GetPidsForPrimaryQidsResult(Dictionary<Qid, PidInfo> qidMappings) => QidMappings = qidMappings;

    public GetPidsForPrimaryQidsResult(ErrorInfo errorInfo)
        : base(errorInfo)
    {
    }

    public IReadOnlyDictionary<Qid, PidInfo> QidMappings { get; } = new Dictionary<Qid, PidInfo>();
}

/// <summary>Why a person could not be given a player.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public enum AssignPlayerIdError
{
    InvalidSession = -4,
    UnrelatedQid = -3,
    InternalError = -2,
    Unknown = -1,
}
