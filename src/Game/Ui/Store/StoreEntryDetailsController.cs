using System.Numerics;
using Plugins.Game.GrantHelpers;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>One entry of the store from near: what it brings, or what can be in it.</summary>
public sealed class StoreEntryDetailsController(StorePanelController? parent, ProtoStoreEntry storeEntry) : DialogController, IStoreController
{
    private static readonly RecordName<ProtoPrefab> StoreEntryDetails = new("StoreEntryDetails");
    private static readonly RecordName<ProtoPrefab> LootPackDropRate = new("LootPackDropRate");
    private static readonly RecordName<ProtoPrefab> PreviewTooltip = new("StorePanelEntryPreviewTooltip");

    private StorePanelEntryViewModel? entryView;

    public override ToDoList.Priority Priority => ToDoList.Priority.StorePreview;

    public override RecordName<ProtoPrefab> ID => StoreEntryDetails;

    protected override SceneObject? Root => UIContext.Instance.DialogRoot2;

    public void Purchase(string storeEntryId) => Close(() => parent?.Purchase(storeEntryId));

    public void Details(string storeEntryId) => parent?.Details(storeEntryId);

    public void ShowLootPackDropRate(string storeEntryId)
    {
        if (entryView?.LootPack is { } pack)
        {
            var odds = LootOdds.Of(pack, LocalPlayerInfo.Instance.Blob);
            ShowTooltip<LootPackDropRateViewModel>(LootPackDropRate, entryView, new LootPackDropRateViewModel.ViewModelConfig([(100, LootOdds.CountCards(pack))], odds));
        }
    }

    public void ShowPreviewTooltip(ViewModelBase parent, GrantPreviewDirect grantPreviewDirect, Vector3 tooltipPosition) =>
        ShowTooltip<StorePanelEntryPreviewTooltipViewModel>(PreviewTooltip, parent, grantPreviewDirect, tooltipPosition);

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<StorePanelEntryViewModel>(go, view =>
        {
            entryView = view;
            view.Initialize(null, [new StorePanelEntryViewModel.EntryConfig(this, storeEntry, ShowInfoButton: true)]);
        });
    }

    // While there is one, it takes input too.
    private void ShowTooltip<T>(string id, ViewModelBase about, params object?[] models)
        where T : ViewModelBase
    {
        var card = entryView!.Transform;
        if (Tooltip.Show<T>(id, about, () => AllowInput(card), models) is { } tooltip)
        {
            AllowInput(card, tooltip.Transform);
        }
    }
}
