using Quarn.Core.ProtoBuf;
using Quarn.Qdk.Services.Storage;

namespace TransactionSystem;

/// <summary>Replaces the saved game with a copy kept on the server.</summary>
[ProtoContract]
public sealed partial class CheatLoadSharedBlob : Transaction
{
    public CheatLoadSharedBlob()
    {
    }

    public CheatLoadSharedBlob(string? blobName)
    {
        SharedBlobHelpers.AssertNoIllegalCharacters(blobName);
        BlobName = blobName;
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
        blob.Deserialize(shared.SerializeAsLatestSupportedVersion(), throwIfBadJson: false);
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => ProgressLossInfo.DevCheat;

    public override string ToString() => new TransactionStringBuilder(this).Append(BlobName).ToString();

    private BlobId SharedBlobId => SharedBlobHelpers.GetBlobId(BlobName);

    public override Task RequestData(OperationContext context)
    {
        context.BlobContext.RequestPrimaryPlayerBlob();
        SharedBlobHelpers.RequestBlob(context, BlobName);
        return Task.CompletedTask;
    }
}
