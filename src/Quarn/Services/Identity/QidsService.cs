using Quarn.Core.ErrorHandling;
using Quarn.Core.Net;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Identity;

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

        Log<QidsService>.Trace("QidsService.MapSnuidsToQids called.");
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
    public MapQidsResult(Dictionary<Snuid, QidMappingData> mappings)
    {
        Mappings = mappings;
        QidMappings = mappings.ToDictionary(static m => m.Key, static m => m.Value.Qid);
    }

    public MapQidsResult(ErrorInfo<MapQidsError> errorInfo)
        : base(errorInfo)
    {
    }

    public IReadOnlyDictionary<Snuid, Qid> QidMappings { get; } = new Dictionary<Snuid, Qid>();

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
