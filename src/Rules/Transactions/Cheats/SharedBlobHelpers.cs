using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Storage;

namespace TransactionSystem;

/// <summary>Copies of saved games that testers share. One player id owns them all, and a list of their names.</summary>
public static class SharedBlobHelpers
{
    public static readonly char[] IllegalCharacters = ['/'];

    public static readonly Pid SharedPid = new(1);

    public static BlobId ListBlobId => new(SharedPid, nameof(SharedBlobList));

    /// <summary>A name with a slash could lead to another player's data.</summary>
    public static void AssertNoIllegalCharacters(string? blobName)
    {
        if (!IsLegal(blobName))
        {
            throw new ArgumentException("blobName cannot contain: " + string.Join(' ', IllegalCharacters));
        }
    }

    public static BlobId GetBlobId(string? blobName)
    {
        AssertNoIllegalCharacters(blobName);
        return new BlobId(SharedPid, blobName ?? "");
    }

    /// <summary>Nothing for a name that is not allowed: its transaction fails when it runs, and the others of its batch don't.</summary>
    public static void RequestBlob(OperationContext context, string? blobName)
    {
        if (IsLegal(blobName))
        {
            context.BlobContext.RequestOtherPlayerBlob(GetBlobId(blobName));
        }
    }

    public static void RequestList(OperationContext context) =>
        context.BlobContext.RequestRegularBlob(ListBlobId, static () => new ProtobufRegularBlob<SharedBlobList>(fetchOnClient: true));

    public static ProtobufRegularBlob<SharedBlobList> GetList(OperationContext context) =>
        context.BlobContext.GetRegularBlobOrThrow<ProtobufRegularBlob<SharedBlobList>>(ListBlobId);

    private static bool IsLegal(string? blobName) => blobName is null || blobName.IndexOfAny(IllegalCharacters) < 0;
}
