/*
 * Gives a different result on each side, to bring about a server failure that the client did not
 * foresee. It changes no player data and depends only on ClientServer.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Succeeds on the device and fails for good on the server.</summary>
[ProtoContract]
public sealed partial class CheatUnrecoverableServerError : Transaction
{
    public override Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        return TaskifyResult(context.TransactionContext.ClientServer == ClientServerType.Server
            ? TransactionResultType.UnrecoverableError
            : TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).ToString();

    /// <summary>
    /// Processing reads no saved data, so none is requested.
    /// </summary>
    public override Task RequestData(OperationContext context) => Task.CompletedTask;
}
