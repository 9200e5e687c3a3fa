using System.Numerics;
using Plugins.Game.GrantHelpers;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>What both dialogs share that help a player who lacks something: two offers that suffice, and the way to earn it.</summary>
public abstract class OutOfCurrencyController(Action? closeCallback) : DialogController, IStoreController
{
    protected const int Offers = 2;

    protected override SceneObject? Root => UIContext.Instance.DialogRoot3;

    /// <summary>The second word of what is counted.</summary>
    protected abstract string Phylum { get; }

    public abstract void Purchase(string storeEntryId);

    public void Details(string storeEntryId) => throw new NotImplementedException("The store shows the details of an entry.");

    public void ShowLootPackDropRate(string storeEntryId) => throw new NotImplementedException("No crates are offered here.");

    public void ShowPreviewTooltip(ViewModelBase parent, GrantPreviewDirect grantPreviewDirect, Vector3 tooltipPosition) =>
        throw new NotImplementedException("The store shows what an entry brings.");

    public override void Exit()
    {
        base.Exit();
        closeCallback?.Invoke();
        StorePanelController.Track("dialog", Phylum, "close", null);
    }

    protected void Buy(ProtoStoreEntry entry)
    {
        StorePanelController.Track("dialog", Phylum, "click", entry.id);
        StoreEntryHelper.Purchase(entry);
        OnBackButton();
    }

    /// <summary>How much of a currency an entry brings this player.</summary>
    protected static long AmountOf(ProtoStoreEntry entry, string currencyId) =>
        GrantPreview.Flatten(GrantPreview.FromGrants(entry.Grants, LocalPlayerInfo.Instance.Blob))
            .Where(p => StorePanelEntryPreviewViewModel.TypeOf(p) == StorePanelEntryPreviewViewModel.GrantResultType.Currency && p.Source.Id == currencyId)
            .Sum(static p => (long)p.Quantity);
}
