using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Offers the gems that are missing, where gems are sold, and says how to earn them.</summary>
public sealed class OutOfCashDialogController(long missingCashAmount, Action? closeCallback) : OutOfCurrencyController(closeCallback)
{
    private static readonly RecordName<ProtoPrefab> OutOfCashDialog = new("OutOfCashDialog");

    private bool goesToProjects;

    public override ToDoList.Priority Priority => ToDoList.Priority.OutOfCash;

    public override RecordName<ProtoPrefab> ID => OutOfCashDialog;

    public long MissingCashAmount { get; } = missingCashAmount;

    protected override string Phylum => "out_of_cash";

    public static void Show(long missingCashAmount, Action? callback) => ToDoList.Add(new OutOfCashDialogController(missingCashAmount, callback));

    /// <summary>The smallest that suffice.</summary>
    public static ProtoStoreEntry[] GetStoreEntries(long cashAmount, int count) =>
    [
        .. StoreOffers.Of(ProtoStoreEntry.SectionType.Cash)
            .Where(static e => e.CostCase == ProtoStoreEntry.CostOneofCase.InAppPurchase)
            .Select(static e => (Entry: e, Amount: AmountOf(e, PlayerBlob.CurrencyCashId)))
            .Where(e => e.Amount >= cashAmount).OrderBy(static e => e.Amount).Take(count).Select(static e => e.Entry),
    ];

    public override void Purchase(string storeEntryId)
    {
        if (ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoStoreEntry>(storeEntryId) is { CostCase: ProtoStoreEntry.CostOneofCase.InAppPurchase } entry)
        {
            Buy(entry);
        }
    }

    /// <summary>Most gems come with projects. Whatever asked for gems makes way for them.</summary>
    public void ShowProjects()
    {
        goesToProjects = true;
        OnBackButton();
    }

    public override void Cleanup()
    {
        base.Cleanup();
        if (goesToProjects)
        {
            GameComponent.Instance.StartRoutine(GoToProjects());
        }
    }

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<OutOfCashViewModel>(go, viewModel => viewModel.Initialize(null, [this, GetStoreEntries(MissingCashAmount, Offers)]));
        StorePanelController.Track("dialog", Phylum, "view", null);
    }

    private static IEnumerator GoToProjects()
    {
        while (ToDoList.Controller is StoreEntryDetailsController or StorePanelController or BattlePassUpsellController or BattlePassDialogController or MysteryBoxController)
        {
            ToDoList.Controller.OnBackButton();
            yield return null;
        }

        // Who came from there is back.
        if (ToDoList.Controller is not EnhancementDialogController)
        {
            EnhancementDialogController.Show(ModelRoot.Instance.ProtoDB.EnumerateDataByType<ProtoProjectSchedule>().FirstOrDefault());
        }
    }
}
