using Spirefold.Engine;

namespace Spirefold;

/// <summary>Chooses the colours of a building: those that the player gave it, or else some by its place, so that neighbours differ.</summary>
internal static class BuildingPaint
{
    private const int ColorsOfQuarter = 4;

    public static void Apply(SceneObject go, TileCoordinates coord, TileData tile)
    {
        if (go.Get<MeshPainter>() is { } painter)
        {
            painter.DefaultPalette = FindByPlace(coord, tile) ?? painter.DefaultPalette;
            painter.SetPalette(ModelRoot.Instance.ColorPaletteManager.GetPaletteByProtoId(tile.PaletteId));
        }
    }

    /// <summary>What the building on a tile wears; null where none is painted.</summary>
    public static string? NameOf(TileCoordinates coord) =>
        GameboardModel.Instance.GetBuilding?.Invoke(coord)?.SceneObject.Get<MeshPainter>()?.Palette.Value?.ProtoDataId;

    /// <summary>A copy of the building on a tile that wears the same wherever it is put.</summary>
    public static TileData TakeAlong(TileCoordinates coord, TileData tile)
    {
        var taken = tile.Clone();
        if (string.IsNullOrEmpty(taken.PaletteId))
        {
            taken.PaletteId = NameOf(coord);
        }

        return taken;
    }

    private static BuildingColorPalette? FindByPlace(TileCoordinates coord, TileData tile)
    {
        var zone = ProtoBuilding.Find(ModelRoot.Instance.ProtoDB!, tile.Id)?.ZoneData;
        var palettes = zone is null ? null : ModelRoot.Instance.ColorPaletteManager.GetPalettesForBuilding(zone.Type)?.FindAll(p => p.SubType == zone.SubType);
        if (palettes is not { Count: > 0 })
        {
            return null;
        }

        // One step along x is one colour on, one along z two: no two tiles side by side have the same. The village wears all of them, every
        // other quarter some that stand side by side in the list.
        var quarter = Quarters.Find(coord);
        var count = quarter == 0 ? palettes.Count : Math.Min(palettes.Count, ColorsOfQuarter);
        var step = (((coord.x + (2 * coord.y)) % count) + count) % count;
        return palettes[(step + (quarter * (ColorsOfQuarter - 1))) % palettes.Count].Palette;
    }
}
