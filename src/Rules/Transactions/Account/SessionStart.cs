/*
 * Adds currencies that the game data has gained and sets maximum amounts anew. The coin limit
 * follows from the discovered buildings, and each project currency's limit from the project its
 * schedule has reached.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Brings the wallet up to date with the game data: new currencies, and what fits into the purse and the projects.</summary>
[ProtoContract]
public sealed partial class SessionStart : TimeBasedTransaction
{
    public SessionStart()
    {
    }

    public SessionStart(DateTimeOffset timestamp)
        : base(timestamp)
    {
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => LossOfTimestampOnly(result);

    public override string ToString() => $"{nameof(SessionStart)}({Timestamp:o})";

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        var database = context.TransactionContext.ProtoDB;
        var blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
        VerifyAboveModifyBelowCheckpoint(context);
        // Runs before the GetCurrency calls below. They would also create a missing currency, but
        // without marking the blob dirty.
        if (blob.Wallet.EnsureAllCurrencies())
        {
            blob.IsDirty = true;
        }

        var source = new CurrencyChangeFields { Action = CurrencyChangeFields.ActionIncreaseMax, SourceType = "session_start" };
        // Takes the highest MaxGold, not the sum: 100 and 250 give 250. Ids that are not buildings
        // yield null and are ignored, and with no building at all the limit is 0.
        var purse = blob.DiscoveredIds.Max(id => database.GetDataByTypeAndId<ProtoBuilding>(id)?.MaxGold) ?? 0;
        blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId).SetMaxAmount(purse, source);
        foreach (var (id, schedule) in database.GetDataByType<ProtoProjectSchedule>())
        {
            // A schedule without stored progress counts as 0 and uses its first choice. With three
            // choices, progress 2 picks the last one, and progress 3 finds none, so that currency
            // keeps its maximum.
            if (schedule.ProjectChoices.ElementAtOrDefault(blob.ProjectScheduleProgress.GetValueOrDefault(id)) is { } choice)
            {
                var project = database.GetDataByTypeAndId<ProtoProject>(choice.Project!)!;
                blob.Wallet.GetCurrency(schedule.Currency!).SetMaxAmount(project.Points, source);
            }
        }

        return TaskifyResult(TransactionResultType.Success);
    }
}
