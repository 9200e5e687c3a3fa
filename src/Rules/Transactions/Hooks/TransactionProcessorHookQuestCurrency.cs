using Quarn.Core.QLogger;

namespace TransactionSystem.Hooks;

/// <summary>Lets money that a transaction brings count for the quest to collect some. It runs on both sides, and changes the saved game.</summary>
public sealed class TransactionProcessorHookQuestCurrency : ITransactionProcessorHook
{
    private OperationContext? activeOperationContext;
    private Transaction? activeTransaction;

    public Task PreProcessTransactionAsync(OperationContext context, Transaction transaction)
    {
        activeOperationContext = context;
        activeTransaction = transaction;
        if (context.BlobContext.GetPrimaryPlayerBlobOrNull() is { } blob)
        {
            // Still listening when the transaction before threw, and inside of a composite one.
            blob.Wallet.Changed -= OnPlayerWalletChanges;
            blob.Wallet.Changed += OnPlayerWalletChanges;
        }

        return Task.CompletedTask;
    }

    public Task PostProcessTransactionAsync(OperationContext context, Transaction transaction, TransactionResult result)
    {
        activeOperationContext = null;
        activeTransaction = null;
        if (context.BlobContext.GetPrimaryPlayerBlobOrNull() is { } blob)
        {
            blob.Wallet.Changed -= OnPlayerWalletChanges;
        }

        return Task.CompletedTask;
    }

    public Task PostHandleServerResultAsync(OperationContext context, Transaction transaction, TransactionResult serverResult) => Task.CompletedTask;

    private void OnPlayerWalletChanges(CurrencyDataEvent change)
    {
        if (change.Action == EventAction.LoadCurrencyData)
        {
            return;
        }

        if (activeTransaction is not TimeBasedTransaction { Timestamp: var timestamp })
        {
            Log<TransactionProcessorHookQuestCurrency>.Error(
                "Expected TimeBasedTransaction, quest progress not tracked from {0}", activeTransaction?.GetType());
        }
        else if (change.Action == EventAction.IncreaseAmount && change.AmountAfter > change.AmountBefore)
        {
            // What a full purse swallows is told once, and each side forgets at other times that it was.
            // The server counts what the player has, not what came in.
            ProtoQuest? quest = null;
            var context = activeOperationContext!;
            QuestHelper.Collect(
                context.BlobContext.GetPrimaryPlayerBlobOrThrow(),
                context.TransactionContext.ProtoDB,
                change.Currency.id,
                change.AmountAfter,
                ref quest,
                timestamp);
        }
    }
}
