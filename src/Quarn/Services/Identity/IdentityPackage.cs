using Quarn.Core.ErrorHandling;
using Quarn.Core.Net;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Identity;

// What the service library offers beside the container's own package. The game uses none of it.

/// <summary>An identity client for a program without a container.</summary>
public sealed class IdentityPackage(ServicesCommonPackageBase servicesCommon) : IdentityPackageBase
{
    public override IdentityServiceBase Service { get; } = new IdentityService(servicesCommon.Client);
}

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

/// <summary>Finds the persons behind members of another network.</summary>
public sealed class QidsService(ServiceClientBase serviceClient)
{
    private const string Maker = "18";

    private static readonly Dictionary<string, MapQidsError> MapQidsErrors = new()
    {
        ["plugin.argumentException|Invalid input for mapping"] = MapQidsError.InvalidSnuids,
    };

    public async Task<MapQidsResult> MapSnuidsToQids(Snid fromNetwork, Snuid[]? snuids)
    {
        if (!Preconditions.NotNull(snuids, "snuids"))
        {
            return new MapQidsResult(new ErrorInfo<MapQidsError>(MapQidsError.InvalidSnuids, "MapSnuidsToQids failed."));
        }

        var body = new Dictionary<string, object?>
        {
            ["fromNetwork"] = (int)fromNetwork,
            ["uids"] = snuids!.Select(static id => id.ToString()),
            ["includeCreated"] = true,
        };
        var result = await serviceClient.RequestJson("qids/map", WebMethod.Post, body);
        return result.ExtractResponse(
            MapQidsErrors,
            MapQidsError.Unknown,
            MapQidsError.InternalError,
            static reply => new MapQidsResult(reply.Select(Read).ToDictionary(static m => m.Snuid)),
            static error => new MapQidsResult(error));
    }

    private static QidMappingData Read(KeyValuePair<string, object?> member)
    {
        var person = (Dictionary<string, object?>)member.Value!;
        return new QidMappingData(new Snuid(member.Key), new Qid(person.GetStringOrThrow(Maker)), person.GetBool("created"));
    }
}

public sealed class MapQidsResult : Result<MapQidsError>
{
    public MapQidsResult(Dictionary<Snuid, QidMappingData> mappings) => Mappings = mappings;

    public MapQidsResult(ErrorInfo<MapQidsError> errorInfo)
        : base(errorInfo)
    {
    }

    public IReadOnlyDictionary<Snuid, QidMappingData> Mappings { get; } = new Dictionary<Snuid, QidMappingData>();
}

/// <param name="IsCreated">The person has an account only since this call.</param>
public sealed record QidMappingData(Snuid Snuid, Qid Qid, bool IsCreated);

public enum MapQidsError
{
    InvalidSnuids = -3,
    InternalError = -2,
    Unknown = -1,
}
