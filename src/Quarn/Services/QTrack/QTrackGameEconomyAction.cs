using Quarn.Qdk.Services.Track;

namespace Quarn.Qdk.Services.QTrack;

/// <summary>A change of the player's money, with the balances around it.</summary>
public sealed class QTrackGameEconomyAction : QTrackEvent
{
    public const string CurrencyFlowPaid = "paid";
    public const string CurrencyFlowFree = "free";
    public const string CurrencyFlowMixed = "mixed";

    public string? Currency { get; set; }

    public long? Amount { get; set; }

    public string? Action { get; set; }

    public string? SourceType { get; set; }

    public string? SourceId { get; set; }

    public string? CurrencyFlow { get; set; }

    public long? PaidStartingBalance { get; set; }

    public long? PaidEndingBalance { get; set; }

    public long? FreeStartingBalance { get; set; }

    public long? FreeEndingBalance { get; set; }

    public string? GameCurrencyCategory { get; set; }

    public long PaidAmountIfMixedSpend { get; set; }

    public long? TotalStartingBalance { get; set; }

    public long? TotalEndingBalance { get; set; }

    public long? ClientDeviceTs { get; set; }

    public override TrackEventBase? ToTrackEvent() => new TrackEventBuilder("economy.game_economy", "1.0.0")
        .Datum("currency1", Currency)
        .DatumIfSet("amount1", Amount)
        .Datum("kingdom", Action)
        .DatumIfSet("phylum", SourceType)
        .DatumIfSet("class", SourceId)
        .Datum("currencyFlow", CurrencyFlow)
        .DatumIfSet("amount3", PaidStartingBalance)
        .DatumIfSet("amount4", PaidEndingBalance)
        .DatumIfSet("family", FreeStartingBalance, asString: true)
        .DatumIfSet("genus", FreeEndingBalance, asString: true)
        .Datum("currency2", GameCurrencyCategory)
        .Datum("amount2", PaidAmountIfMixedSpend)
        .DatumIfSet("currency3", TotalStartingBalance, asString: true)
        .DatumIfSet("currency4", TotalEndingBalance, asString: true)
        .ClientDeviceTs(ClientDeviceTs)
        .Build();
}
