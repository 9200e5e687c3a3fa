using Spirefold.Engine;

namespace Spirefold;

/// <summary>Colours and signs for a building. It wears what is picked at once; the colour is kept when the picker closes.</summary>
public sealed class InspectCakeViewModel : ViewModelBase
{
    private const int IconCount = 16;

    private static readonly int IndexId = ShaderProperty.Id("_Index");

    private ZoneType zoneType;
    private int subType;
    private TileCoordinates coord;
    private int selectedIndex = -1;

    /// <summary>Another cell is selected.</summary>
    public event Action? Deselect;

    public enum ContentState
    {
        None = 0,
        Paint = 1,
        Icon = 2,
    }

    [Authored] public Transform? ScrollContent { get; set; }

    /// <summary>By kind of building; the last one serves all others.</summary>
    [Authored] public SceneObject? PaintCell { get; set; }

    [Authored] public SceneObject? IconCell { get; set; }

    [Authored] public string PaintSwapSound { get; set; } = "";

    [Authored] public string IconSwapSound { get; set; } = "";

    public bool ShouldShowPaintTab => true;

    /// <summary>Signs aren't saved, so nobody is offered them.</summary>
    public bool ShouldShowIconTab => false;

    public bool ShouldShowTab3 => false;

    public ContentState SelectedTab { get; private set; }

    public BuildingColorPalette? SelectedPalette { get; private set; }

    private static ColorPaletteManager Palettes => ModelRoot.Instance.ColorPaletteManager;

    private BuildingViewModel? View => GameboardModel.Instance.GetBuilding?.Invoke(coord);

    public void Initialize(ViewModelBase panel, ZoneType zoneType, int subType, TileCoordinates coord)
    {
        (this.zoneType, this.subType, this.coord, SelectedTab) = (zoneType, subType, coord, ContentState.None);
        Initialize(panel, null);
        NotifyAllPropertiesChanged();
        OnPaintTabPressed();
    }

    public void OnPaintTabPressed() => Select(ContentState.Paint);

    public void OnIconTabPressed() => Select(ContentState.Icon);

    public void OnPaintSelect(InspectPaintCell cell)
    {
        if (cell.Palette == SelectedPalette)
        {
            return;
        }

        Announce(PaintSwapSound);
        SelectedPalette = cell.Palette;
        if (View is { } view && view.SceneObject.GetBelow<MeshPainter>() is { } painter)
        {
            painter.SetPalette(cell.Palette);
            StatManager.TrackCount(
                "game_action", view.BuildingData?.GetZoneTrackingName(), view.BuildingData?.id, "paint", cell.Palette?.ProtoDataId, ModelRoot.Instance.CityScoreText, 1);
        }
    }

    public void OnIconSelect(InspectIconCell cell)
    {
        if (cell.Index == selectedIndex)
        {
            return;
        }

        Announce(IconSwapSound);
        selectedIndex = cell.Index;
        foreach (var sign in (View?.SceneObject.GetAllBelow<MeshRenderer>()).EmptyIfNull().Where(static r => r.SceneObject.Name.Contains("icon", StringComparison.OrdinalIgnoreCase)))
        {
            sign.Write(selectedIndex, static (block, index) => block.SetFloat(IndexId, index));
        }
    }

    public void OnClose()
    {
        if (SelectedPalette is { } palette)
        {
            BuildModeModel.Instance.ChangeBuildingPalette(coord, palette);
        }
    }

    private void Select(ContentState tab)
    {
        if (tab == SelectedTab || ScrollContent is not { } content)
        {
            return;
        }

        Deselect?.Invoke();
        SelectedTab = tab;
        UIHelper.DestroyAllChildrenOf(content);
        if (tab == ContentState.Paint)
        {
            AddPaint(content.SceneObject);
        }
        else
        {
            for (var i = 0; i < IconCount; i++)
            {
                GameHelper.AddChild<InspectIconCell>(content.SceneObject, IconCell)?.Initialize(this, i);
            }
        }

        NotifyPropertyChanged(nameof(SelectedTab));
    }

    private void AddPaint(SceneObject content)
    {
        if (GameboardModel.Instance.Get(coord.index) is not { } tile)
        {
            return;
        }

        SelectedPalette = Palettes.GetPaletteByProtoId(tile.PaletteId) ?? View?.SceneObject.GetBelow<MeshPainter>()?.DefaultPalette;
        foreach (var (palette, _) in Palettes.GetPalettesForBuilding(zoneType).EmptyIfNull().Where(p => p.SubType == subType))
        {
            GameHelper.AddChild<InspectPaintCell>(content, PaintCell)?.Initialize(this, palette);
        }
    }

    private void Announce(string sound)
    {
        if (sound.Length > 0)
        {
            SoundSystem.RaiseAudio(sound);
        }

        Deselect?.Invoke();
    }
}
