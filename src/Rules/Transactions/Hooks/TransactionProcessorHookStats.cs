/*
 * Collects wallet changes during a transaction on the server and attaches them to its result as
 * Stats. The first hook call empties economyTrack and subscribes to the wallet,
 * OnPlayerWalletChanges fills the list, and the second call unsubscribes and copies it. On the
 * device PostHandleServerResultAsync replays the changes that came back with the result.
 */
namespace TransactionSystem.Hooks;

/// <summary>On the server, records what each transaction did to the player's money; on the device, reports what the server recorded.</summary>
public sealed class TransactionProcessorHookStats : ITransactionProcessorHook
{
    private readonly List<CurrencyChangeEvent> economyTrack = [];

    public Task PreProcessTransactionAsync(OperationContext context, Transaction transaction)
    {
        economyTrack.Clear();
        if (GetServerWallet(context) is { } wallet)
        {
            // Still listening when the transaction before threw.
            wallet.Changed -= OnPlayerWalletChanges;
            // Together with the removal above, this leaves exactly one subscription, so a change
            // is not recorded twice.
            wallet.Changed += OnPlayerWalletChanges;
        }

        return Task.CompletedTask;
    }

    public Task PostProcessTransactionAsync(OperationContext context, Transaction transaction, TransactionResult result)
    {
        if (GetServerWallet(context) is { } wallet)
        {
            wallet.Changed -= OnPlayerWalletChanges;
            // The list is copied because the next transaction clears the shared one, which would
            // empty the stats of this result.
            result.Stats = new TransactionStats { Economy = [.. economyTrack] };
        }

        return Task.CompletedTask;
    }

    public Task PostHandleServerResultAsync(OperationContext context, Transaction transaction, TransactionResult serverResult)
    {
        // Changes of a refused or failed transaction are not reported.
        if (serverResult.ResultType == TransactionResultType.Success)
        {
            foreach (var change in serverResult.Stats?.Economy ?? [])
            {
                change.Track(context);
            }
        }

        return Task.CompletedTask;
    }

    /// <summary>
    /// Null on the device or when no player is loaded; the callers then neither subscribe nor write
    /// stats.
    /// </summary>
    private static PlayerBlobWalletData? GetServerWallet(OperationContext context) =>
        context.TransactionContext.ClientServer == ClientServerType.Server ? context.BlobContext.GetPrimaryPlayerBlobOrNull()?.Wallet : null;

    private void OnPlayerWalletChanges(CurrencyDataEvent change)
    {
        // Other events, such as loading the wallet, do not move money and are left out.
        if (change.Action is EventAction.NewCurrency or EventAction.IncreaseAmount or EventAction.DecreaseAmount)
        {
            // Free and paid amounts are kept apart, before and after. The source fields come from
            // the CurrencyChangeFields that the rule passed along, and stay null when it passed
            // none.
            economyTrack.Add(new CurrencyChangeEvent
            {
                Currency = change.Currency.id.ToLowerInvariant(),
                FreeBefore = change.FreeAmountBefore,
                FreeAfter = change.FreeAmountAfter,
                PaidBefore = change.PaidAmountBefore,
                PaidAfter = change.PaidAmountAfter,
                Action = change.ChangeFields?.Action,
                SourceType = change.ChangeFields?.SourceType,
                SourceId = change.ChangeFields?.SourceId,
                CurrencyCategory = change.ChangeFields?.CurrencyCategory,
            });
        }
    }
}
