using TransactionSystem.Hooks;

namespace Spirefold.Authoring.Screens;

/// <summary>Puts something into the city that a player waits for, or hopes for. It comes with a transaction, since the saved game refuses all else.</summary>
internal sealed class Gift : ITransactionProcessorHook
{
    private Action? give;

    private Gift(Action give) => this.give = give;

    public static Task Put(TileCoordinates place, TileData tile) => Give(() => ModelRoot.Instance.GameboardModel.City.Value!.TileDict[place.index] = tile);

    public static Task Give(Action give)
    {
        var game = ModelRoot.Instance;

        // It knows of no gifts, and would bring back the city without them.
        LocalHome.Instance.GameServer.Fault = LocalGameServerFault.Fail;
        game.TransactionProcessor.RegisterProcessHook(new Gift(give));
        return game.TransactionProcessor.CommitAsync(new SessionStart(game.TimeContext.UtcNow));
    }

    public Task PreProcessTransactionAsync(OperationContext context, Transaction transaction) => Task.CompletedTask;

    public Task PostProcessTransactionAsync(OperationContext context, Transaction transaction, TransactionResult result)
    {
        give?.Invoke();
        give = null;
        return Task.CompletedTask;
    }

    public Task PostHandleServerResultAsync(OperationContext context, Transaction transaction, TransactionResult serverResult) => Task.CompletedTask;
}
