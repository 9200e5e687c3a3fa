using System.Web;
using Quarn.Core.JsonUtil;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Storage;

namespace Spirefold;

/// <summary>Answers what the game asks of the storage service.</summary>
internal sealed class LocalStorageEndpoint(LocalStorage storage) : ILocalEndpoint
{
    private const string Root = "storage/v1/app/";

    private static readonly Dictionary<string, BlobType> Types =
        new[] { BlobType.Regular, BlobType.Append, BlobType.Private }.ToDictionary(static type => StorageService.BlobTypeToString(type)!);

    public bool Serves(string path) => path.StartsWith(Root, StringComparison.Ordinal);

    public async Task<LocalAnswer> Answer(Pid player, LocalRequest request)
    {
        var url = request.Path.Split('?', 2);
        var query = HttpUtility.ParseQueryString(url.ElementAtOrDefault(1) ?? "");
        var payload = (Json.Deserialize(request.Body) as Dictionary<string, object?>)?.GetDictionary("payload") ?? new Dictionary<string, object?>();
        string[] path = [.. url[0][Root.Length..].Split('/').Skip(1).Select(Uri.UnescapeDataString)];
        switch (path)
        {
            case [var word, var name, "user", var owner] when Types.TryGetValue(word, out var type):
                var id = new BlobId(new Pid(owner), name);
                if (!IsAllowed(player, id, type, request.Method))
                {
                    return new LocalAnswer(403, "{}");
                }

                var result = request.Method == "GET"
                    ? Show(await storage.GetBlob(id, type, ParseCas(query["if-cas-differ"])))
                    : await Write(request.Method, id, type, payload, ParseCas(query["cas"]));
                return ToAnswer([(id, result)]);
            case [var words, "users", "get"] when Types.TryGetValue(words.TrimEnd('s'), out var type):
                return await GetMany(payload.GetListOrDefault<string>("ids").Zip(payload.GetListOrDefault<string>("blob-names")), type);
            case [var word, var name, "users", "get"] when Types.TryGetValue(word, out var type):
                return await GetMany(payload.GetListOrDefault<string>("ids").Select(owner => (owner, name)), type);
            default:
                return new LocalAnswer(404, "{}");
        }
    }

    /// <summary>Everybody may read what is not private, and leave a text for somebody else. A saved game changes by transactions only.</summary>
    private static bool IsAllowed(Pid player, BlobId id, BlobType type, string method) =>
        method == "GET"
            ? id.UserId == player || type != BlobType.Private
            : (id.UserId == player && !LocalGame.BlobNames.Contains(id.BlobName)) || (type == BlobType.Append && method != "DELETE");

    private static Cas? ParseCas(string? text) => string.IsNullOrEmpty(text) ? null : new Cas(text);

    private static Dictionary<string, object?> Show(BlobDataResult result) => result switch
    {
        { IsSuccessful: false } => Show(result.ErrorValue),
        { Blob.IsBlobChanged: false } => new() { ["status_code"] = StorageStatusCode.NotModified },
        _ => Done(new() { ["cas"] = result.Blob!.Cas.Value, ["blob"] = result.Blob.Blob }),
    };

    private static Dictionary<string, object?> Show(CasResult result) =>
        result.IsSuccessful ? Done(new() { ["cas"] = result.Cas.Value }) : Show(result.ErrorValue);

    private static Dictionary<string, object?> Show(StorageError error) => new()
    {
        ["status_code"] = "0.0",
        ["error_data"] = new Dictionary<string, object?>
        {
            ["reason"] = error switch
            {
                StorageError.DoesNotExist => "No data.",
                StorageError.CasMismatch => "Post save.Cannot create.Data present.",
                _ => error.ToString(),
            },
        },
    };

    private static Dictionary<string, object?> Done(Dictionary<string, object?> data) => new() { ["status_code"] = "1.0", ["data"] = data };

    private static LocalAnswer ToAnswer(IEnumerable<(BlobId Id, Dictionary<string, object?> Result)> results) => new(200, Json.Serialize(
        new Dictionary<string, object?>
        {
            ["data"] = results.GroupBy(static r => r.Id.BlobName).ToDictionary(
                static name => name.Key,
                static name => (object?)name.ToDictionary(static r => r.Id.UserId.ToString(), static r => (object?)r.Result)),
        }));

    private async Task<LocalAnswer> GetMany(IEnumerable<(string Owner, string Name)> blobs, BlobType type)
    {
        var result = await storage.GetBlobs(blobs.Select(static b => new BlobId(new Pid(b.Owner), b.Name)), type == BlobType.Append, deleteOnGet: false);
        return ToAnswer(result.Blobs!.Select(static b => (b.Key, Show(b.Value))));
    }

    private async Task<Dictionary<string, object?>> Write(string method, BlobId id, BlobType type, IDictionary<string, object?> payload, Cas? cas)
    {
        var text = payload.GetString("value") ?? "";
        var ttl = payload.GetNullableLong("ttl");
        var result = (method, type) switch
        {
            ("DELETE", _) => await storage.DeleteBlob(id, type, cas) is { IsSuccessful: false } failed ? Show(failed.ErrorValue) : Done([]),
            ("POST", _) => Show(await storage.CreateBlob(id, type, text, ttl)),
            (_, BlobType.Append) => new() { ["status_code"] = "1.0", ["appendBlobSize"] = (await storage.AppendToBlob(id, text, ttl)).NewLength },
            _ => Show(await storage.SaveBlob(
                id, text, ParseCas(payload.GetString("cas")), type == BlobType.Private, ttl, payload.GetString("create-on-null") == "true")),
        };
        storage.Save();
        return result;
    }
}
