namespace Spirefold;

public static class NewPlayerHelper
{
    /// <summary>
    /// Founds a city for who has none. A saved game that the player has played stays as it is, whatever the game server knows of it. One
    /// of another account, which this device still has, makes room.
    /// </summary>
    public static Task<CommitResult> NewPlayer(ClientTransactionProcessor transactionProcessor) => transactionProcessor.CommitAsync(
        new NewPlayer(freshBlobsOnly: !transactionProcessor.IsOfAnotherPlayer, Random.Shared.Next(), transactionProcessor.Context.TimeContext.UtcNow));
}
