namespace TransactionSystem;

/// <summary>Tells several, one after the other.</summary>
public sealed class CompositeOperationCompleteHandler : IOperationCompleteHandler
{
    public List<IOperationCompleteHandler> OperationCompleteHandlers { get; } = [];

    public async Task HandleOperationComplete(OperationCompleteInfo info)
    {
        foreach (var handler in OperationCompleteHandlers)
        {
            await handler.HandleOperationComplete(info);
        }
    }
}
