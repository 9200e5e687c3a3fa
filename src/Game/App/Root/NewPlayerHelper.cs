namespace Spirefold;

public static class NewPlayerHelper
{
    /// <summary>Founds a city for who has none. A saved game that somebody has played stays as it is, whatever the game server knows of it.</summary>
    public static Task<CommitResult> NewPlayer(ClientTransactionProcessor transactionProcessor) => transactionProcessor.CommitAsync(
        new NewPlayer(freshBlobsOnly: true, Random.Shared.Next(), transactionProcessor.Context.TimeContext.UtcNow));
}
