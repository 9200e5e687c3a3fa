/*
 * Sets the contract of the finder: settings, mappings and queries are named by id, and documents
 * are addressed within an index. Every operation gives the same result type, which holds data or
 * an error.
 */
namespace Quarn.Qdk.Services.Finder;

/// <summary>Indexes of JSON documents, and named queries on them. The game stores none there.</summary>
public abstract class FinderServiceBase : DisposableBase
{
    public abstract Task<FinderQueryResult> CreateIndex(string index, string settingsId);

    public abstract Task<FinderQueryResult> SetIndexMapping(string index, string mappingId);

    public abstract Task<FinderQueryResult> GetIndexMapping(string index);

    /// <summary>
    /// A null version leaves the version out of the request; FinderService otherwise sends it as a
    /// query parameter.
    /// </summary>
    public abstract Task<FinderQueryResult> UpdateDocument(string index, string id, int? version, Dictionary<string, object?> contents);

    public abstract Task<FinderQueryResult> GetDocument(string index, string id, int? version);

    public abstract Task<FinderQueryResult> DeleteDocument(string index, string id, int? version);

    public abstract Task<FinderQueryResult> FindDocuments(string index, string queryId, Dictionary<string, object?> queryParams);
}
