using Quarn.Core.ProtoBuf;
using Quarn.Core.QLogger;
using Quarn.Qdk.Services.Storage;

namespace TransactionSystem;

/// <summary>Deletes a copy kept on the server. Its name goes from the list even when the copy stays.</summary>
[ProtoContract]
public sealed partial class CheatDeleteSharedBlob : Transaction
{
    public CheatDeleteSharedBlob()
    {
    }

    public CheatDeleteSharedBlob(string? blobName)
    {
        SharedBlobHelpers.AssertNoIllegalCharacters(blobName);
        BlobName = blobName;
    }

    [ProtoMember(1)] public string? BlobName { get; set; }

    public override async Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        if (context.TransactionContext.ClientServer == ClientServerType.Server)
        {
            await Delete(context);
            RemoveFromList(context);
        }

        return new TransactionResult(TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => ProgressLossInfo.DevCheat;

    public override string ToString() => new TransactionStringBuilder(this).Append(BlobName).ToString();

    private BlobId SharedBlobId => SharedBlobHelpers.GetBlobId(BlobName);

    public override Task RequestData(OperationContext context)
    {
        if (context.TransactionContext.ClientServer == ClientServerType.Server)
        {
            SharedBlobHelpers.RequestBlob(context, BlobName);
            SharedBlobHelpers.RequestList(context);
        }

        return Task.CompletedTask;
    }

    private async Task Delete(OperationContext context)
    {
        try
        {
            var shared = context.BlobContext.GetRegularBlobOrThrow<PlayerBlob>(SharedBlobId);
            var deleted = await context.TransactionContext.ServiceLocator.Storage!.Service
                .DeleteBlob(SharedBlobId, BlobType.Regular, shared.Cas);
            if (deleted.IsSuccessful)
            {
                context.OperationLog.AppendLine(LogLevel.Info, $"Deleted shared blob: {BlobName}");
            }
            else
            {
                Warn(deleted.ErrorInfo);
            }
        }
        catch (Exception exception)
        {
            Warn(exception.Message);
        }

        void Warn(object? error) => context.OperationLog.AppendLine(LogLevel.Warn, $"Failed to delete shared blob: {BlobName}, {error}");
    }

    private void RemoveFromList(OperationContext context)
    {
        var list = SharedBlobHelpers.GetList(context);
        if (list.Contents?.Blobs.RemoveAll(b => b.BlobName == BlobName) > 0)
        {
            list.IsDirty = true;
            context.OperationLog.AppendLine(LogLevel.Info, $"Removed {BlobName} from list blob.");
        }
        else
        {
            context.OperationLog.AppendLine(LogLevel.Warn, $"{BlobName} was not found in list blob.");
        }
    }
}
