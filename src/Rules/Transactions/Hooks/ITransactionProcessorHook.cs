namespace TransactionSystem.Hooks;

/// <summary>
/// Watches every transaction of a processor. When a rule throws, its second call is left out; one that throws itself fails the
/// transaction. Inner transactions of a composite one come between the calls of the outer one.
/// </summary>
public interface ITransactionProcessorHook
{
    Task PreProcessTransactionAsync(OperationContext context, Transaction transaction);

    Task PostProcessTransactionAsync(OperationContext context, Transaction transaction, TransactionResult result);

    /// <summary>On the device, when the game server has answered.</summary>
    Task PostHandleServerResultAsync(OperationContext context, Transaction transaction, TransactionResult serverResult);
}
