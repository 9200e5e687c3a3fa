namespace Spirefold;

/// <summary>The bubble over a building that is held over its like: what the merge brings, and what it costs.</summary>
public sealed class MergingToolViewModel : ViewModelBase
{
    private const int Two = 2;
    private const string AnyIcon = "home";

    private static readonly IReadOnlyDictionary<ZoneType, (string Base, string Bonus)> Icons = new Dictionary<ZoneType, (string, string)>
    {
        [ZoneType.HOME] = ("house", "althouse"),
        [ZoneType.SHOP] = ("shop", "altshop"),
        [ZoneType.OFFICE] = ("office", "altoffice"),
        [ZoneType.FACTORY] = ("factory", "altfactory"),
    };

    private readonly Subscriptions subscriptions = new();
    private ProtoBuilding? protoData;
    private Observable<int>? numTargets;
    private Observable<int>? incomeGain;
    private Observable<int>? missingCoins;
    private Observable<string>? words;

    public enum CanAffordState
    {
        NONE = 0,
        ONE = 1,
        MANY = 2,
    }

    public int GetNumTargets => Math.Max(Two, numTargets?.Value ?? 0);

    public int GetUpgradeCost => protoData is null
        ? 0
        : MergeTiles.GetMergeCost(ModelRoot.Instance.ProtoDB, ModelRoot.Instance.LocalPlayerInfo.Blob, protoData.id, GetNumTargets, MergeHandleViewModel.activeHandle?.Lot);

    public int GetScoreGain => protoData is null ? 0 : MergeTiles.GetScoreGain(ModelRoot.Instance.ProtoDB, protoData.id, GetNumTargets, MergeHandleViewModel.activeHandle?.Lot);

    public CanAffordState GetCanAffordState => (numTargets?.Value ?? 0) switch
    {
        < Two => CanAffordState.NONE,
        > Two => CanAffordState.MANY,
        _ => Coins.GetAmount() >= GetUpgradeCost ? CanAffordState.ONE : CanAffordState.NONE,
    };

    /// <summary>Coins that the city would earn more in an hour.</summary>
    public int IncomeGained => Math.Max(0, incomeGain?.Value ?? 0);

    public bool GainsIncome => IncomeGained > 0;

    /// <summary>The same where it would earn less, since the building comes to a place with few visitors.</summary>
    public int IncomeLost => Math.Max(0, -(incomeGain?.Value ?? 0));

    public bool LosesIncome => IncomeLost > 0;

    public bool CanAfford => GetCanAffordState != CanAffordState.NONE;

    public string MissingCoins => GameHelper.FormatNumber(missingCoins?.Value ?? 0);

    /// <summary>What else the merge does.</summary>
    public string Words => words?.Value ?? "";

    public bool HasWords => Words.Length > 0;

    /// <summary>As players count: the first level is 1.</summary>
    public int GetResultLevel => (protoData?.Level(ModelRoot.Instance.ProtoDB) ?? 0) + 2;

    public ZoneType GetZoneType => protoData?.ZoneData?.Type ?? ZoneType.EMPTY;

    public string GetBaseFontIcon => Icons.TryGetValue(GetZoneType, out var icons) ? icons.Base : AnyIcon;

    public string GetBonusFontIcon => Icons.TryGetValue(GetZoneType, out var icons) ? icons.Bonus : AnyIcon;

    /// <summary>Signs for what comes out: one building, or two and an extra one.</summary>
    public string GetResultString => GetCanAffordState == CanAffordState.MANY
        ? Sign(GetBaseFontIcon) + Sign(GetBaseFontIcon) + Sign(GetBonusFontIcon)
        : Sign(GetBaseFontIcon);

    private static CurrencyData Coins => GameboardModel.Instance.GetWalletCurrency(PlayerBlob.CurrencyCoinId);

    /// <summary>The sign of a building's kind.</summary>
    public static string SignOf(ProtoBuilding? building) => Sign(Icons.TryGetValue(building?.ZoneData?.Type ?? ZoneType.EMPTY, out var icons) ? icons.Base : AnyIcon);

    /// <summary>Pins are used again: what it showed before is forgotten.</summary>
    public void Initialize(ProtoBuilding protoData, Observable<int> numTargets, Observable<int> incomeGain, Observable<int> missingCoins, Observable<string> words)
    {
        subscriptions.Dispose();
        (this.protoData, this.numTargets, this.incomeGain, this.missingCoins, this.words) = (protoData, numTargets, incomeGain, missingCoins, words);
        base.Initialize(null, null);
        Array.ForEach([numTargets, incomeGain, missingCoins], value => subscriptions.Follow(value, NotifyAllPropertiesChanged));
        subscriptions.Follow(words, NotifyAllPropertiesChanged);
        NotifyAllPropertiesChanged();
    }

    protected override void OnDestroy()
    {
        subscriptions.Dispose();
        base.OnDestroy();
    }

    private static string Sign(string icon) => $"<sprite name=\"{icon}\">";
}
