using Quarn.Core.ProtoBuf;
using Quarn.Qdk.Services.Common;

namespace TransactionSystem;

/// <summary>Asks the identity service for another player's account. The answer holds a token: its message belongs into no log.</summary>
[ProtoContract]
public sealed partial class CheatImpersonate : Transaction
{
    [ProtoMember(1)] public long PlayerId { get; set; }

    public override async Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        if (context.TransactionContext.ClientServer == ClientServerType.Client)
        {
            return new TransactionResult(TransactionResultType.Success);
        }

        var reply = await context.TransactionContext.ServiceLocator.Identity!.Service.Impersonate(new Pid(PlayerId));
        return reply.IsSuccessful
            ? new TransactionResult(TransactionResultType.Success, reply.SuccessValue.ToJson().ToString())
            : new TransactionResult(TransactionResultType.ImpersonationFailed, reply.ErrorInfo.Message);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => ProgressLossInfo.DevCheat;

    public override string GetLogText(TransactionResult result) => result.ResultType.ToString();

    public override string ToString() => $"{nameof(CheatImpersonate)}({PlayerId})";

    public override Task RequestData(OperationContext context) => Task.CompletedTask;
}
