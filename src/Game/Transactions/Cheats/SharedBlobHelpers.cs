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
        if (blobName?.IndexOfAny(IllegalCharacters) >= 0)
        {
            throw new ArgumentException("blobName cannot contain: " + string.Join(' ', IllegalCharacters));
        }
    }

    public static void RequestList(OperationContext context) =>
        context.BlobContext.RequestRegularBlob(ListBlobId, static () => new ProtobufRegularBlob<SharedBlobList>(fetchOnClient: true));

    public static ProtobufRegularBlob<SharedBlobList> GetList(OperationContext context) =>
        context.BlobContext.GetRegularBlobOrThrow<ProtobufRegularBlob<SharedBlobList>>(ListBlobId);
}
