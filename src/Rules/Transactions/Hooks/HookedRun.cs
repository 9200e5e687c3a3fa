/*
 * Runs one transaction between its hooks and turns exceptions from the rule or a hook into a
 * TransactionResult. Claimed amounts are checked first, then the first hook calls, the rule and
 * the second hook calls follow, with the hooks in list order both times.
 */
using Quarn.Core.QLogger;

namespace TransactionSystem.Hooks;

internal static class HookedRun
{
    /// <summary>Runs a rule with the hooks around it. Whatever is thrown on the way becomes a result.</summary>
    public static async Task<TransactionResult> RunAsync(
        this IReadOnlyList<ITransactionProcessorHook> hooks, OperationContext context, Transaction transaction)
    {
        // Stands before the hooks, so a refused claim reaches neither them nor the rule. The limit
        // itself is allowed: 100,000,000 passes and 100,000,001 does not, and likewise below zero.
        if (transaction is IClaimsAmounts claims && claims.ClaimedAmounts.Any(static a => a is > IClaimsAmounts.MaxAmount or < -IClaimsAmounts.MaxAmount))
        {
            return new TransactionResult(TransactionResultType.InvalidQuantity);
        }

        var log = context.OperationLog;
        // Marks where this transaction's lines begin, as the log may already hold lines of earlier
        // ones.
        var start = log.Count;
        TransactionResult? result = null;
        Exception? failure = null;
        try
        {
            foreach (var hook in hooks)
            {
                await hook.PreProcessTransactionAsync(context, transaction);
            }

            result = await transaction.ProcessAsync(context);
            foreach (var hook in hooks)
            {
                await hook.PostProcessTransactionAsync(context, transaction, result);
            }
        }
        catch (Exception exception)
        {
            failure = exception;
        }

        if (context.TransactionContext.ClientServer == ClientServerType.Client)
        {
            transaction.ClientProcessLog = log.GetText(start);
        }

        if (failure is null)
        {
            return result!;
        }

        // A TransactionResultException is a deliberate refusal: it keeps its own result type and
        // is logged only when it asks for that. Anything else is logged as an error and reported
        // as Exception.
        var refusal = failure as TransactionResultException;
        if (refusal is null or { LogCallstack: true })
        {
            log.AppendLineFormat(LogLevel.Error, "{0}", failure);
        }

        return new TransactionResult(refusal?.ResultType ?? TransactionResultType.Exception, failure.Message);
    }
}
