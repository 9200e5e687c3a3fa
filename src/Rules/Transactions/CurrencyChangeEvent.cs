/*
 * Holds the free and paid balances of one currency before and after a change, and turns them into
 * an economy event. The balances and labels are what is serialized; totals, differences and flow
 * are computed from them at each read. Track builds the event, adds the city score and hands it to
 * the tracking service, if the program has one.
 */
using Quarn.Core.ProtoBuf;
using Quarn.Qdk.Services.QTrack;
using Quarn.Qdk.Services.Track;

namespace TransactionSystem;

/// <summary>One change of the player's money, for the tracking service.</summary>
[ProtoContract]
[ProtoSkipOverrideCodeGen]
public sealed partial class CurrencyChangeEvent
{
    [ProtoMember(1)] public string? Currency { get; set; }
    [ProtoMember(2)] public long FreeBefore { get; set; }
    [ProtoMember(3)] public long FreeAfter { get; set; }
    [ProtoMember(4)] public long PaidBefore { get; set; }
    [ProtoMember(5)] public long PaidAfter { get; set; }
    [ProtoMember(6)] public string? Action { get; set; }
    [ProtoMember(7)] public string? SourceType { get; set; }
    [ProtoMember(8)] public string? SourceId { get; set; }
    [ProtoMember(9)] public string? CurrencyCategory { get; set; }

    public long TotalBefore => FreeBefore + PaidBefore;

    public long TotalAfter => FreeAfter + PaidAfter;

    /// <summary>
    /// Negative when money was spent: 50 free and 10 paid that become 20 and 10 give 30 - 60 = -30.
    /// </summary>
    public long Delta => TotalAfter - TotalBefore;

    public long DeltaFree => FreeAfter - FreeBefore;

    public long DeltaPaid => PaidAfter - PaidBefore;

    /// <summary>
    /// The paid side is tested first, so a change that moves neither balance counts as free.
    /// Differences of -5 free and -3 paid are mixed; 0 and -3 are paid.
    /// </summary>
    public string Flow => DeltaPaid == 0
        ? QTrackGameEconomyAction.CurrencyFlowFree
        : DeltaFree == 0 ? QTrackGameEconomyAction.CurrencyFlowPaid : QTrackGameEconomyAction.CurrencyFlowMixed;

    public QTrackGameEconomyAction AsEvent() => new()
    {
        Currency = Currency,
        Amount = Delta,
        Action = Action,
        SourceType = SourceType,
        SourceId = SourceId,
        CurrencyFlow = Flow,
        PaidStartingBalance = PaidBefore,
        PaidEndingBalance = PaidAfter,
        FreeStartingBalance = FreeBefore,
        FreeEndingBalance = FreeAfter,
        GameCurrencyCategory = CurrencyCategory,
        PaidAmountIfMixedSpend = DeltaPaid,
        TotalStartingBalance = TotalBefore,
        TotalEndingBalance = TotalAfter,
    };

    /// <summary>Reports the change, with the player's city score at the time.</summary>
    public void Track(OperationContext context)
    {
        // Without a tracking service or a converted event this ends quietly, before the blob is
        // asked for, which would throw if it were missing.
        if (context.TransactionContext.ServiceLocator.Track is { } track && AsEvent().ToTrackEvent() is { } trackEvent)
        {
            // The score is computed now and not stored with the change, so call this while the
            // blob is in the state to be reported. An event that is not a TrackEvent is logged
            // without the score.
            var blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
            (trackEvent as TrackEvent)?.Data.Put("total_amount", BattlePassTaskHelper.CalculateCityScore(context.TransactionContext.ProtoDB, blob));
            track.Service.LogEvent(trackEvent);
        }
    }
}
