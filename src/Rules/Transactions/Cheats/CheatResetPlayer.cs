using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Resets what the game server keeps about the player beside the saved game.</summary>
[ProtoContract]
public sealed partial class CheatResetPlayer : Transaction
{
    public override async Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        await ResetPlayerHelper.ResetPlayer(context);
        return new TransactionResult(TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => ProgressLossInfo.DevCheat;

    public override string ToString() => new TransactionStringBuilder(this).ToString();

    public override Task RequestData(OperationContext context) => Task.CompletedTask;
}
