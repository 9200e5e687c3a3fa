using Spirefold.Engine;

namespace Spirefold;

/// <summary>A stored building in the tray, with the number of its copies.</summary>
public sealed class BuildingStorageCellViewModel : ViewModelBase
{
    private const int NoSeed = -1;

    private BuildingStorageModel? model;
    private ProtoRarity? rarity;

    public int Population => model?.Population ?? 0;

    public int Xp => model?.Xp ?? 0;

    public int EntryCount => model?.EntryCount ?? 0;

    public bool ShowEntryCount => EntryCount > 1;

    public bool IsNew => model?.IsNew == true;

    public string? Rarity => model?.Building.Rarity;

    /// <summary>As players count: the first level is 1.</summary>
    public int Level => model is null ? 0 : model.Building.Level(ModelRoot.Instance.ProtoDB) + 1;

    public bool HasLevel => model?.Building.HasLevels == true;

    public int CityScore => model?.Building.CityScore ?? 0;

    public string BuildingName => model?.Building.Name is { } name ? GameHelper.T(name.Package, name.Key, 1) : "";

    public string? BuildingId => model?.TileData?.Id;

    public string? PaletteId => model?.TileData?.PaletteId;

    public int RngSeed => model?.TileData?.Seed ?? NoSeed;

    public string? ColorHeader => rarity?.Color?.Header;

    public string? ColorHeaderAccent => rarity?.Color?.HeaderAccent;

    public string? ColorBody => rarity?.Color?.Body;

    public string? ColorBodyAccent => rarity?.Color?.BodyAccent;

    public string? ColorFooter => rarity?.Color?.Footer;

    public string? ColorFooterAccent => rarity?.Color?.FooterAccent;

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        if (parent is not BuildingStoragePanelViewModel panel || models is not [BuildingStorageModel shown, ..])
        {
            LogInvalidArguments();
            return;
        }

        base.Initialize(parent, models);
        model = shown;
        rarity = ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoRarity>(shown.Building.Rarity ?? "");
        SceneObject.GetBelow<BuildingStorageDraggableAssetViewModel>(includeInactive: true)?.Initialize(panel, shown);
        NotifyAllPropertiesChanged();
    }
}
