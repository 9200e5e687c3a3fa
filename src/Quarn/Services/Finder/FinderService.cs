/*
 * Maps operations on indexes and documents to one HTTP request each. The public methods choose the
 * verb, the end of the path and the body; Request puts the application and the index in front and
 * sends it. GetResultFromJson then turns the answer's data, or its error, into a
 * FinderQueryResult. Arguments aren't checked here beforehand.
 */
using Quarn.Core.Net;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Finder;

/// <summary>Asks the finder service over HTTP.</summary>
public sealed class FinderService(ServiceClientBase serviceClient, ServicesSettings settings) : FinderServiceBase
{
    /// <summary>
    /// The keys are the member names unchanged, such as NotFound, unlike the PATH_NOT_FOUND style
    /// of OXAService.
    /// </summary>
    private readonly Dictionary<string, FinderServiceError> serviceErrors = Enum.GetValues<FinderServiceError>().ToDictionary(static e => e.ToString());

    public override Task<FinderQueryResult> CreateIndex(string index, string settingsId) =>
        Request(WebMethod.Put, index, "", new() { ["settingsId"] = settingsId });

    public override Task<FinderQueryResult> SetIndexMapping(string index, string mappingId) =>
        Request(WebMethod.Put, index, "/mapping", new() { ["mappingId"] = mappingId });

    public override Task<FinderQueryResult> GetIndexMapping(string index) => Request(WebMethod.Get, index, "/mapping");

    public override Task<FinderQueryResult> UpdateDocument(string index, string id, int? version, Dictionary<string, object?> contents) =>
        Request(WebMethod.Put, index, PathOf(id, version), contents);

    public override Task<FinderQueryResult> GetDocument(string index, string id, int? version) => Request(WebMethod.Get, index, PathOf(id, version));

    public override Task<FinderQueryResult> DeleteDocument(string index, string id, int? version) =>
        Request(WebMethod.Delete, index, PathOf(id, version));

    public override Task<FinderQueryResult> FindDocuments(string index, string queryId, Dictionary<string, object?> queryParams) =>
        Request(WebMethod.Post, index, "/search", new() { ["queryId"] = queryId, ["params"] = queryParams });

    /// <summary>The client belongs to its own package.</summary>
    protected override void Dispose(bool disposing)
    {
    }

    /// <summary>
    /// Id a/b with version 3 gives /id/a%2Fb?version=3, and without a version the query is left
    /// out. The escaping keeps a slash or question mark in the id from changing the path.
    /// </summary>
    private static string PathOf(string id, int? version) => $"/id/{Uri.EscapeDataString(id)}{(version is null ? "" : $"?version={version}")}";

    /// <summary>
    /// The index is escaped here but rest is appended as it stands, so a caller must escape what it
    /// puts in there, as PathOf does.
    /// </summary>
    private async Task<FinderQueryResult> Request(WebMethod method, string index, string rest, Dictionary<string, object?>? body = null) =>
        GetResultFromJson(await serviceClient
            .RequestJson($"finder/app/{settings.QuarnAppId}/index/{Uri.EscapeDataString(index)}{rest}", method, body)
            .CallbackDisposeRequestOnSuccess());

    /// <summary>
    /// The error is passed on both as message and as inner error; without the second the
    /// FinderServiceError would be lost.
    /// </summary>
    private FinderQueryResult GetResultFromJson(ServiceClientResult<Dictionary<string, object?>> content) => content.ExtractResponse(
        serviceErrors,
        FinderServiceError.Unknown,
        FinderServiceError.Internal,
        static answer => new FinderQueryResult(answer.GetDictionaryOrThrow("data")),
        static error => new FinderQueryResult(error.Message, error));
}
