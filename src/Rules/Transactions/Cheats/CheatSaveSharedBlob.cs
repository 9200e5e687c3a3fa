using Quarn.Core.ProtoBuf;
using Quarn.Qdk.Services.Storage;

namespace TransactionSystem;

/// <summary>Keeps a copy of the saved game under a name, on the server.</summary>
[ProtoContract]
public sealed partial class CheatSaveSharedBlob : Transaction
{
    public CheatSaveSharedBlob()
    {
    }

    public CheatSaveSharedBlob(string? blobName)
    {
        SharedBlobHelpers.AssertNoIllegalCharacters(blobName);
        BlobName = blobName?.Replace(' ', '_');
    }

    [ProtoMember(1)] public string? BlobName { get; set; }

    public override Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        if (context.TransactionContext.ClientServer == ClientServerType.Client)
        {
            return TaskifyResult(TransactionResultType.Success);
        }

        var blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
        var shared = context.BlobContext.GetRegularBlobOrThrow<PlayerBlob>(SharedBlobId);
        VerifyAboveModifyBelowCheckpoint(context);
        shared.Deserialize(blob.SerializeAsLatestSupportedVersion(), throwIfBadJson: false);
        shared.IsDirty = true;
        var list = SharedBlobHelpers.GetList(context);
        list.Contents ??= new SharedBlobList();
        if (!list.Contents.Blobs.Exists(b => b.BlobName == BlobName))
        {
            list.Contents.Blobs.Add(new SharedBlobInfo { BlobName = BlobName });
            list.IsDirty = true;
        }

        return TaskifyResult(TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => ProgressLossInfo.DevCheat;

    public override string ToString() => new TransactionStringBuilder(this).Append(BlobName).ToString();

    private BlobId SharedBlobId => SharedBlobHelpers.GetBlobId(BlobName);

    public override Task RequestData(OperationContext context)
    {
        if (context.TransactionContext.ClientServer == ClientServerType.Server)
        {
            context.BlobContext.RequestPrimaryPlayerBlob();
            SharedBlobHelpers.RequestBlob(context, BlobName);
            SharedBlobHelpers.RequestList(context);
        }

        return Task.CompletedTask;
    }
}
