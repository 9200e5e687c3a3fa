using Quarn.Content.QLocalization;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Notes the coins and gems that come for one reason, until it is disposed: a full purse takes less than was promised.</summary>
internal sealed class Receipt : IDisposable
{
    private const int MostInFlight = 5;
    private const float SpreadOfFlight = 60;

    private static readonly TextName Gain = new("Dialogs", "CurrencyDeltaPositive");

    private readonly string reason;
    private readonly PlayerBlobWalletData wallet = LocalPlayerInfo.Instance.Blob.Wallet;

    /// <param name="reason">The source type of the changes.</param>
    public Receipt(string reason)
    {
        this.reason = reason;
        wallet.Changed += Note;
    }

    public Dictionary<ProtoCurrency, int> Amounts { get; } = [];

    public static string Say(IEnumerable<KeyValuePair<ProtoCurrency, int>> amounts) => string.Join("  ", amounts.Select(static a =>
        GameHelper.T2(Gain, "num", GameHelper.FormatNumber(a.Value), "sprite", $"<sprite name=\"{a.Key.FontSprite}\">")));

    /// <summary>The counters have it already: this shows where it came from.</summary>
    public static void Send(IEnumerable<KeyValuePair<ProtoCurrency, int>> amounts, SceneObject? from)
    {
        var context = UIContext.Instance;
        foreach (var (currency, amount) in amounts)
        {
            if (context.FindDooberParams(currency.id) is { } usual)
            {
                // All at once: the card that they come from may be about to go.
                var count = Math.Min(amount, MostInFlight);
                var flight = usual.Shower(new DooberSpawnParameters { NumDoobersToSpawn = count, DoobersPerSpawn = count, SpawnPattern = DooberSpawnPattern.CircleArea, PatternParam1 = SpreadOfFlight });
                flight.OverrideTargetingParameters(from);
                GameComponent.Instance.StartRoutine(context.SpawnDoobers(flight));
            }
        }
    }

    public void Dispose() => wallet.Changed -= Note;

    private void Note(CurrencyDataEvent change)
    {
        if (change.ChangeFields?.SourceType == reason && change.AmountAfter > change.AmountBefore && change.Currency.id is PlayerBlob.CurrencyCoinId or PlayerBlob.CurrencyCashId)
        {
            Amounts[change.Currency] = Amounts.GetValueOrDefault(change.Currency) + change.AmountAfter - change.AmountBefore;
        }
    }
}
