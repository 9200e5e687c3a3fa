/*
 * Turns each operation on one blob into a web request and a typed result. The public methods
 * prepare a query and payload and give Request two functions, one to read a good entry and one to
 * wrap an error. Request sends through Call, gets the JSON from ReadAnswer, picks the blob's entry
 * with FindResult and lets GetStorageError decide which function runs. Failures of the service and
 * unreadable answers thus come back as results. Call, Root, FindResult and GetStorageError also
 * serve the requests for many blobs.
 */
using Quarn.Core.JsonUtil;
using Quarn.Core.Net;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Storage;

/// <summary>
/// The client of the storage service. An answer holds one result for each blob name and player; a failed result says why. Here are the
/// operations on one blob.
/// </summary>
public sealed partial class StorageService(ServiceClientBase serviceClient, ServicesSettings settings) : StorageServiceBase
{
    /// <summary>
    /// The status code that marks an entry as failed; GetStorageError takes any other code as
    /// success.
    /// </summary>
    private const string Failed = "0.0";

    /// <summary>
    /// Keys must match the service's reason text exactly, full stops included; a reason that is not
    /// listed counts as Unknown.
    /// </summary>
    private static readonly Dictionary<string, StorageError> ErrorsByReason = new()
    {
        ["No data."] = StorageError.DoesNotExist,
        ["Post save.Cannot create.Data present."] = StorageError.CasMismatch,
        ["Negative value is not allowed."] = StorageError.NegativeInitialValue,
    };

    /// <summary>
    /// Ends with a slash, so callers append the type word directly.
    /// </summary>
    private string Root => $"storage/v1/app/{settings.QuarnAppId}/";

    /// <summary>How a path names the type; null for an unknown one.</summary>
    public static string? BlobTypeToString(BlobType type) => type switch
    {
        BlobType.Regular => "blob",
        BlobType.Append => "appendBlob",
        BlobType.Private => "privateBlob",
        BlobType.Increment => "incBlob",
        BlobType.PrivateIncrement => "privateIncBlob",
        _ => null,
    };

    public override Task<CasResult> CreateBlob(BlobId blobId, BlobType type, string blobData, long? ttl = null)
    {
        Log<StorageService>.Trace("Create blob called, blobId = {0}, type = {1}", blobId, type);
        var payload = new Dictionary<string, object?> { ["ttl"] = ttl ?? 0, ["value"] = blobData };
        // A failure whose reason is not recognised is reported as AlreadyExists, the default for a
        // call that creates.
        return Request(WebMethod.Post, blobId, type, "", payload, StorageError.AlreadyExists, ReadCas, static e => new CasResult(e));
    }

    public override Task<BlobDataResult> GetBlob(BlobId blobId, BlobType type, Cas? ifCasDiffer = null)
    {
        LogGet(blobId, type, casOnly: false);
        // Only null leaves the query out: version 5 gives ?if-cas-differ=5, and version 0 is sent
        // as well.
        var query = ifCasDiffer is { } known ? $"?if-cas-differ={known}" : "";
        // ReadBlob needs the caller's version again, because an unchanged blob is answered with
        // that version.
        return Request(
            WebMethod.Get, blobId, type, query, null, StorageError.Unknown, result => ReadBlob(result, ifCasDiffer), static e => new BlobDataResult(e));
    }

    public override Task<CasResult> GetBlobCas(BlobId blobId, BlobType type)
    {
        LogGet(blobId, type, casOnly: true);
        return Request(WebMethod.Get, blobId, type, "?cas-only=1", null, StorageError.Unknown, ReadCas, static e => new CasResult(e));
    }

    public override Task<CasResult> SaveBlob(BlobId blobId, string blobData, Cas? cas, bool isPrivate, long? ttl, bool createOnNull)
    {
        Log<StorageService>.Trace("Save blob called, blobId = {0}, isPrivate = {1}", blobId, isPrivate);
        // Without a version "cas" is sent as an empty text, so the key is always present; a
        // missing lifetime is sent as 0.
        var payload = new Dictionary<string, object?>
        {
            ["create-on-null"] = ToText(createOnNull),
            ["ttl"] = ttl ?? 0,
            ["value"] = blobData,
            ["cas"] = cas?.ToString() ?? "",
        };
        var type = isPrivate ? BlobType.Private : BlobType.Regular;
        return Request(WebMethod.Put, blobId, type, "", payload, StorageError.Unknown, ReadCas, static e => new CasResult(e));
    }

    public override Task<Result<StorageError>> DeleteBlob(BlobId blobId, BlobType type, Cas? cas = null)
    {
        Log<StorageService>.Trace("Delete blob called, blobId = {0}, type = {1}", blobId, type);
        var query = cas is { } known ? $"?cas={known}" : "";
        // DoesNotExist is the default for unrecognised reasons; a wrong version is recognised
        // separately and stays CasMismatch.
        return Request(WebMethod.Delete, blobId, type, query, null, StorageError.DoesNotExist, Succeed, Fail);
    }

    private static void LogGet(BlobId blobId, BlobType type, bool casOnly) =>
        Log<StorageService>.Trace("Get blob called, blobId = {0}, type = {1}, casOnly = {2}", blobId, type, casOnly);

    /// <summary>
    /// Lower case by hand, because bool.ToString() would give "True" and "False".
    /// </summary>
    private static string ToText(bool value) => value ? "true" : "false";

    /// <summary>One path segment, whatever the name holds.</summary>
    private static string ToSegment(string blobName) => Uri.EscapeDataString(blobName);

    private static Result<StorageError> Succeed(IDictionary<string, object?> result) => Result<StorageError>.Success();

    private static Result<StorageError> Fail(ErrorInfo<StorageError> error) => Result<StorageError>.Error(error);

    /// <summary>
    /// Throws when data or cas is missing; the callers' catch blocks turn that into InternalError.
    /// </summary>
    private static CasResult ReadCas(IDictionary<string, object?> result) => new(new Cas(result.GetDictionaryOrThrow("data").GetLongOrThrow("cas")));

    private static BlobDataResult ReadBlob(IDictionary<string, object?> result, Cas? ifCasDiffer)
    {
        // Counts as unchanged only if the caller named a version. With known version 5 and status
        // "1.1" the result holds version 5 and IsBlobChanged false, and data is not read.
        if (ifCasDiffer is { } known && result.GetString("status_code") == StorageStatusCode.NotModified)
        {
            return new BlobDataResult(new BlobData("", known, IsBlobChanged: false));
        }

        var data = result.GetDictionaryOrDefault("data");
        return new BlobDataResult(new BlobData(data.GetStringOrThrow("blob"), new Cas(data.GetLongOrThrow("cas")), IsBlobChanged: true));
    }

    /// <summary>
    /// Walks data, then blob name, then player. The name is used as it is, not escaped as in the
    /// path, and a missing level throws.
    /// </summary>
    private static IDictionary<string, object?> FindResult(IDictionary<string, object?> answer, BlobId blobId) =>
        answer.GetDictionaryOrThrow("data").GetDictionaryOrThrow(blobId.BlobName).GetDictionaryOrThrow(blobId.UserId.ToString());

    /// <summary>Null for a result that did not fail.</summary>
    private static StorageError? GetStorageError(IDictionary<string, object?> result)
    {
        // An entry without a status code throws instead of passing for a success.
        if (result.GetStringOrThrow("status_code") != Failed)
        {
            return null;
        }

        var why = result.GetDictionaryOrDefault("error_data");
        // The version conflict of a delete has a field of its own, so it is tested before the
        // reason is looked up.
        return why.GetString("deleteWithCas") == "Incorrect CAS"
            ? StorageError.CasMismatch
            : ErrorsByReason.GetValueOrDefault(why.GetString("reason") ?? "", StorageError.Unknown);
    }

    /// <summary>A refused call may still carry an answer of the service.</summary>
    private static IDictionary<string, object?>? ReadAnswer(ServiceClientResult<Dictionary<string, object?>> call)
    {
        if (call.IsSuccessful)
        {
            return call.ResponseValue;
        }

        try
        {
            // Text that parses to something other than an object, such as a list, gives null, just
            // like a missing or malformed text.
            return call.Response?.Text is { } text ? Json.Deserialize(text) as Dictionary<string, object?> : null;
        }
        catch (FormatException)
        {
            return null;
        }
    }

    private async Task<T> Request<T>(
        WebMethod method,
        BlobId blobId,
        BlobType type,
        string query,
        Dictionary<string, object?>? payload,
        StorageError defaultError,
        Func<IDictionary<string, object?>, T> read,
        Func<ErrorInfo<StorageError>, T> fail)
    {
        var path = $"{Root}{BlobTypeToString(type)}/{ToSegment(blobId.BlobName)}/user/{blobId.UserId}{query}";
        var call = await Call(path, method, payload);
        if (ReadAnswer(call) is not { } answer)
        {
            // Without an answer there is no entry to judge, so the call's own error is attached to
            // tell the cause.
            return fail(new ErrorInfo<StorageError>(StorageError.InternalError, "Response data was not JSON.", call.ErrorInfo));
        }

        try
        {
            var result = FindResult(answer, blobId);
            return GetStorageError(result) is { } error
                ? fail(new ErrorInfo<StorageError>(
                    error == StorageError.Unknown ? defaultError : error, result.GetDictionaryOrDefault("error_data").GetString("reason")))
                : read(result);
        }
        catch (Exception exception)
        {
            return fail(new ErrorInfo<StorageError>(
                StorageError.InternalError, "Could not deserialize standard storage response.", exception: exception));
        }
    }

    /// <summary>
    /// A null payload sends no body; otherwise it is wrapped under "payload". ReadAnswer still
    /// needs the response of a failed call, so that must not be disposed here.
    /// </summary>
    private Task<ServiceClientResult<Dictionary<string, object?>>> Call(string path, WebMethod method, Dictionary<string, object?>? payload) =>
        serviceClient.RequestJson(path, method, payload is null ? null : new Dictionary<string, object?> { ["payload"] = payload })
            .CallbackDisposeRequestOnSuccess();
}
