using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatGetSharedBlobList : Transaction
{
    public override Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        var list = SharedBlobHelpers.GetList(context).Contents ?? new SharedBlobList();
        return TaskifyResult(new GetSharedBlobListTransactionResult { SharedBlobList = list });
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => ProgressLossInfo.DevCheat;

    public override string ToString() => new TransactionStringBuilder(this).ToString();

    public override Task RequestData(OperationContext context)
    {
        SharedBlobHelpers.RequestList(context);
        return Task.CompletedTask;
    }
}
