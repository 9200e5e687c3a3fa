using Spirefold.Engine;

namespace Spirefold;

/// <summary>Finds the colourings that buildings of a zone can have.</summary>
public sealed class ColorPaletteManager
{
    private readonly Dictionary<ZoneType, List<PaletteDetails>> palettesByType = [];

    private static IProtoDatabase? Database => ModelRoot.Instance?.ProtoDB;

    /// <summary>In the order of the game data. Null for zones whose buildings are not painted, and before there is any data.</summary>
    public List<PaletteDetails>? GetPalettesForBuilding(ZoneType type)
    {
        if (palettesByType.TryGetValue(type, out var found))
        {
            return found;
        }

        if (TargetOf(type) is not { } target || Database is not { } database)
        {
            return null;
        }

        return palettesByType[type] =
        [
            .. from record in database.GetDataByType<ProtoColorPalette>().Values
               where (record.ValidTargets & (int)target) != 0
               let palette = Load(record)
               where palette is not null
               select new PaletteDetails(palette, record.SubType),
        ];
    }

    public BuildingColorPalette? GetPaletteByProtoId(string? id) =>
        !string.IsNullOrEmpty(id) && Database?.GetDataByTypeAndId<ProtoColorPalette>(id) is { } record ? Load(record) : null;

    public BuildingColorPalette? GetRandomPaletteByType(ZoneType type, int subType) =>
        GetPalettesForBuilding(type)?.FindAll(p => p.SubType == subType) is { Count: > 0 } fitting
            ? fitting[SharedRandom.Int(0, fitting.Count)].Palette
            : null;

    private static ColorTarget? TargetOf(ZoneType type) => type switch
    {
        ZoneType.HOME => ColorTarget.HOME,
        ZoneType.SHOP => ColorTarget.SHOP,
        ZoneType.OFFICE => ColorTarget.OFFICE,
        ZoneType.FACTORY => ColorTarget.FACTORY,
        _ => null,
    };

    private static BuildingColorPalette? Load(ProtoColorPalette record)
    {
        var palette = KvAssetManager.Load<BuildingColorPalette>(record.PaletteAssetPath ?? "");
        if (palette is not null)
        {
            palette.ProtoDataId = record.id;
        }

        return palette;
    }

    public readonly record struct PaletteDetails(BuildingColorPalette Palette, int SubType);
}
