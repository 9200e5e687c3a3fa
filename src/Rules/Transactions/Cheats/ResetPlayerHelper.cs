namespace TransactionSystem;

/// <summary>What ends when a player starts anew.</summary>
public static class ResetPlayerHelper
{
    public static Task ResetPlayer(OperationContext context) =>
        context.TransactionContext.ClientServer == ClientServerType.Server ? LeaveGuild(context) : Task.CompletedTask;

    /// <summary>The guild service drops a player who is gone by itself.</summary>
    public static Task LeaveGuild(OperationContext context) => Task.CompletedTask;
}
