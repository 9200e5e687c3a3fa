using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// A view that plans are made on. Most of the city stands there already: the view makes an object of its own only where it has
/// something else to show, and the city's then steps aside.
/// </summary>
public abstract class GameboardViewPlanned : GameboardView
{
    /// <summary>The view that has all of the city.</summary>
    [Authored] public GameboardViewCity? City { get; set; }

    protected Dictionary<int, MaterialMapper.MaterialMapType> MaterialTypes { get; } = [];

    public virtual void RestoreMaterials(int index)
    {
        if (MaterialTypes.Remove(index, out var type))
        {
            MaterialMapper.RestoreMaterials(GetGameObject(index), type);
        }
    }

    public void RestoreAllMaterials()
    {
        foreach (var index in MaterialTypes.Keys.ToArray())
        {
            RestoreMaterials(index);
        }
    }

    /// <summary>Whether the view has something of its own to show there.</summary>
    protected abstract bool IsNeeded(TileCoordinates coord, TileData cellData);

    protected abstract SceneObject? Spawn(TileCoordinates coord, TileData cellData, bool isPlanned);

    protected sealed override void Set(TileCoordinates coord, TileData cellData, bool initialChange)
    {
        var entry = Tiles[coord.index];
        var (isPlanned, isNeeded) = (Plan.AnyChanges(coord), cellData.Offset == TileReference.O && IsNeeded(coord, cellData));
        // A road's shape depends on its neighbours.
        if (ReferenceEquals(entry.Tile, cellData) && entry.IsPlanned == isPlanned && isNeeded == entry.Go is not null
            && cellData.ZoneType(Database) is not ZoneType.ROAD && !initialChange)
        {
            return;
        }

        Clear(coord);
        entry.Go = isNeeded ? Spawn(coord, cellData, isPlanned) : null;
        (entry.Tile, entry.IsPlanned) = (cellData, isPlanned);
        if (entry.Go is not null)
        {
            City?.SetStandIn(coord.index, this, isShown: true);
            OnSpawned(coord.index, entry.Go);
        }
    }

    protected virtual void OnSpawned(int index, SceneObject go)
    {
        if (MaterialTypes.TryGetValue(index, out var type))
        {
            MaterialMapper.RemapMaterials(go, type);
        }
    }

    protected override void Clear(TileCoordinates coord)
    {
        if (MaterialTypes.TryGetValue(coord.index, out var type))
        {
            MaterialMapper.RestoreMaterials(GetGameObject(coord.index), type);
        }

        base.Clear(coord);
        City?.SetStandIn(coord.index, this, isShown: false);
    }

    /// <summary>Shows at once what has just been asked for.</summary>
    protected void Reconsider(int index)
    {
        if (Plan.Get(index) is { } cellData)
        {
            // A large city may not have come that far yet.
            Tiles.TryAdd(index, new Data());
            Set(new TileCoordinates(index), cellData, initialChange: false);
        }
    }
}
