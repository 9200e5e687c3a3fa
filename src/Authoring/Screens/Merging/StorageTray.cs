using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Merging;

/// <summary>The stored buildings at the lower edge: tabs, and below them a cell for each kind.</summary>
internal static class StorageTray
{
    private const float CellHeight = 256;

    private static readonly (StorageCategory Category, string Name, Icon? Icon)[] Tabs =
    [
        (StorageCategory.All, "All", null),
        (StorageCategory.Home, "Homes", CityIcons.House),
        (StorageCategory.Shop, "Shops", CityIcons.Shop),
        (StorageCategory.Factory, "Factories", CityIcons.Factory),
        (StorageCategory.Office, "Offices", CityIcons.Office),
        (StorageCategory.Decoration, "Parks", CityIcons.Park),
        (StorageCategory.Special, "Special", Icons.Star),
    ];

    public static ScreenContent Cell { get; } = new("StorageCell", BuildCell);

    public static void AddTo(CanvasRect screen)
    {
        var root = CanvasRect.New("Storage", screen).Along(Align.Bottom, 416, new Edges(Theme.Margin, Theme.Margin, 0, Theme.Margin));
        root.SceneObject.Active = false;
        root.SceneObject.Add<BuildingStoragePanelViewModel>();

        // It goes down while a building is placed.
        var tray = CanvasRect.New("Tray", root).Over().AsColumn(16, new Edges(24));
        tray.SceneObject.Add<HUDTween>().id = "BuildingStorageEntryScroll";
        var ground = tray.Plate(Theme.CardColor, Theme.CardRadius);
        (ground.ShadowOffset, ground.ShadowSoftness) = (new(0, -8), 24);

        var head = tray.Row(8);
        foreach (var (category, name, icon) in Tabs)
        {
            AddTab(head, category, name, icon);
        }

        head.Space();
        head.RoundFace(Icons.Close, size: 72).Calls(nameof(BuildingStoragePanelViewModel.OnCloseButton)).SceneObject.Name = "TrayClose";

        var window = CanvasRect.New("Cells", tray).Asking(height: 264).Growing(1, 0);
        window.SceneObject.Add<HitArea>();
        window.SceneObject.Add<ClipArea>().Radius = 24;
        var scroll = window.SceneObject.Add<ScrollView>();
        (scroll.Horizontal, scroll.Vertical) = (true, false);
        scroll.Content = CanvasRect.New("Row", window).Sized(0, CellHeight).At(Align.Left);
        var row = scroll.Content.SceneObject.Add<StorageTrayLayout>();
        (row.padding, row.spacing) = (0, Theme.Gap);
        scroll.Content.Lists(nameof(BuildingStoragePanelViewModel.GetInventory), Cell);
        var empty = window.Line("", Theme.Body with { Color = Theme.Quiet }, Align.Center).Over();
        empty.Says("Nothing to place. Projects and gifts bring new buildings.").ShownWhen(nameof(BuildingStoragePanelViewModel.IsInventoryEmpty));
    }

    private static void AddTab(CanvasRect head, StorageCategory category, string name, Icon? icon)
    {
        var tab = head.Group(name).AsRow(0, default).Asking(height: 72);
        tab.SceneObject.Add<BuildingStorageTabViewModel>().category = category;
        AddFace(BuildingStorageTabViewModel.TabState.Selected, Theme.Ink, isChosen: true);
        AddFace(BuildingStorageTabViewModel.TabState.NotSelected, Theme.Quiet, isChosen: false);

        void AddFace(BuildingStorageTabViewModel.TabState state, Color ink, bool isChosen)
        {
            var face = tab.Group(state.ToString()).AsRow(10, new Edges(24, 24, 0, 0), Align.Center).Asking(height: 72);
            var ground = face.Inlay(24);
            ground.Color = isChosen ? Theme.Inset : Theme.CardColor;
            face.SceneObject.Add<PressEffect>();
            if (icon is not null)
            {
                // Upright there is room for the names alone.
                face.SceneObject.Add<ShapedPart>().Part = face.Picture(icon, 44).SceneObject;
            }

            face.Line("", Theme.Note with { Color = ink, Weight = FontWeight.Bold }).Says(name);
            face.Calls(nameof(BuildingStorageTabViewModel.OnClick)).ShownWhen(nameof(BuildingStorageTabViewModel.State), state);
        }
    }

    private static SceneObject BuildCell()
    {
        var cell = CanvasRect.New("Cell").AsColumn(0, new Edges(8, 8, 8, 12), Align.Center).Sized(252, CellHeight);
        cell.SceneObject.Add<BuildingStorageCellViewModel>();
        cell.Inlay(24);
        var place = CanvasRect.New("Place", cell).Sized(236, 188);
        var picture = CanvasRect.New("Building", place).Sized(236, 188).At(Align.Center);
        picture.SceneObject.Add<HitArea>();
        cell.SceneObject.Add<TapForwarder>()._target = picture.SceneObject.Add<BuildingStorageDraggableAssetViewModel>();
        var model = CanvasRect.New("Model", picture).Sized(200, 176).At(Align.Center);
        model.ShowsBuilding(nameof(BuildingStorageDraggableAssetViewModel.BuildingId), seedMember: nameof(BuildingStorageDraggableAssetViewModel.Tile));
        cell.Line("", Theme.Note with { Color = Theme.Ink }, Align.Center).Shows(nameof(BuildingStorageCellViewModel.BuildingName));

        var level = cell.LevelBadge("", Color.White, 52);
        var badge = (CanvasRect)level.Transform.Parent!;
        badge.At(Align.TopLeft, 12, 12).Require<LayoutSize>().IsOutside = true;
        level.Shows(nameof(BuildingStorageCellViewModel.Level));
        badge.SceneObject.Add<UIColorBinder>().BindProperty = nameof(BuildingStorageCellViewModel.ColorHeader);
        badge.ShownWhen(nameof(BuildingStorageCellViewModel.HasLevel));

        var count = cell.Line("", Theme.Value, Align.Right).Sized(100, 52).At(Align.TopRight, 16, 12);
        count.Require<LayoutSize>().IsOutside = true;
        count.Shows(nameof(BuildingStorageCellViewModel.EntryCount), "×{0}").ShownWhen(nameof(BuildingStorageCellViewModel.ShowEntryCount));

        var news = (CanvasRect)cell.Tag("").Says("New").Transform.Parent!;
        news.At(Align.BottomRight, 0, 56).Require<LayoutSize>().IsOutside = true;
        news.LocalScale = new(0.8f);
        news.ShownWhen(nameof(BuildingStorageCellViewModel.IsNew));
        return cell.SceneObject;
    }
}
