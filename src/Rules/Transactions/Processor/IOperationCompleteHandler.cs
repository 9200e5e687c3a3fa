namespace TransactionSystem;

/// <summary>Is told when an operation of the processor has ended. The processor is still locked then.</summary>
public interface IOperationCompleteHandler
{
    Task HandleOperationComplete(OperationCompleteInfo info);
}
