using Spirefold.Engine;

namespace Spirefold;

/// <summary>Offers the coins that are missing, and says when the city will have earned them.</summary>
public sealed class OutOfCoinDialogController(int missingCoinAmount, Action? closeCallback) : OutOfCurrencyController(closeCallback)
{
    private static readonly RecordName<ProtoPrefab> OutOfCoinDialog = new("OutOfCoinDialog");

    public override ToDoList.Priority Priority => ToDoList.Priority.OutOfCoin;

    public override RecordName<ProtoPrefab> ID => OutOfCoinDialog;

    public int MissingCoinAmount { get; } = missingCoinAmount;

    protected override string Phylum => "out_of_coin";

    public static void Show(int missingCoinAmount, Action? callback) => ToDoList.Add(new OutOfCoinDialogController(missingCoinAmount, callback));

    /// <summary>No offer brings as much.</summary>
    public bool IsTooMuchToBuy => Array.TrueForAll(GetStoreEntries(1), e => AmountOf(e, PlayerBlob.CurrencyCoinId) < MissingCoinAmount);

    /// <summary>The smallest that suffice; when none does, the largest.</summary>
    public ProtoStoreEntry[] GetStoreEntries(int count)
    {
        var offers = StoreOffers.Of(ProtoStoreEntry.SectionType.Coins)
            .Select(static e => (Entry: e, Amount: AmountOf(e, PlayerBlob.CurrencyCoinId))).OrderBy(static e => e.Amount).ToArray();
        var sufficient = offers.Where(e => e.Amount >= MissingCoinAmount).ToArray();
        return [.. (sufficient.Length > 0 ? sufficient.Take(count) : offers.TakeLast(1)).Select(static e => e.Entry)];
    }

    public override void Purchase(string storeEntryId)
    {
        if (ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoStoreEntry>(storeEntryId) is { } entry)
        {
            Buy(entry);
        }
    }

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<OutOfCoinViewModel>(go, viewModel => viewModel.Initialize(null, [this, GetStoreEntries(Offers)]));
        StorePanelController.Track("dialog", Phylum, "view", null);
    }
}
