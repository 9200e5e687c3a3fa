using System.Collections;
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

// New land is turned over, tile by tile. It stays lit until all of it has come down.
public sealed partial class GameboardViewEmpty
{
    private static readonly RecordName<ProtoSound> TileFlipSound = new("TileFlip");
    private static readonly TextName NewLand = new("Dialogs", "NewLandFlyoff");

    // Fresh green.
    private static readonly Vector4 NewLandColor = new(0.72f, 0.95f, 0.38f, 0);

    // Of new land, until all of it has been turned over, and then while it fades.
    private const float NewLandLight = 0.5f;
    private const float NewLandSeconds = 2;

    /// <summary>The earth below a tile that is being turned over.</summary>
    [Authored] public SceneObject? HolePlugPrefab { get; set; }

    // Of a tile that is turned over, over 0..1 of the time that it takes: how high it rises, and how far it is turned, in degrees.

    [Authored] public Curve TileUnlockYOffsetCurve { get; set; } = Curve.Constant(0);
    [Authored] public Curve TileUnlockXRotationCurve { get; set; } = Curve.Constant(0);

    /// <summary>Seconds before the first tile.</summary>
    [Authored] public float TileUnlockTileFlipInitialDelay { get; set; } = 1;

    [Authored] public float TileUnlockTileFlipDuration { get; set; } = 1;

    /// <summary>Into the turn, when the wilderness gives way to a lawn.</summary>
    [Authored] public float TileUnlockTileSwapDelay { get; set; } = 0.5f;

    [Authored] public float TileUnlockDelayBetweenTiles { get; set; } = 0.3f;

    /// <summary>Where a tile has come down again.</summary>
    [Authored] public SceneObject? TileUnlockLandVfx { get; set; }

    private IEnumerator UnlockSubdivisionAnimation(string subdivisionId)
    {
        if (Land.GetSubdivision(subdivisionId) is not { Tiles: { } parcel, SignCoordinate: var sign })
        {
            yield break;
        }

        // In a wave that begins at the sign.
        var tiles = parcel.OrderBy(t => sign is null ? 0 : Math.Pow(t.X - sign.X, 2) + Math.Pow(t.Z - sign.Z, 2)).Select(ToCoord).ToArray();
        InProgressSubdivisionUnlock = subdivisionId;
        yield return Wait.Seconds(TileUnlockTileFlipInitialDelay);
        foreach (var (i, tile) in tiles.Index())
        {
            var flip = GameComponent.Instance.StartRoutine(FlipTile(tile));
            yield return i < tiles.Length - 1 ? Wait.Seconds(TileUnlockDelayBetweenTiles) : flip;
        }

        yield return null;
        if (InProgressSubdivisionUnlock == subdivisionId)
        {
            InProgressSubdivisionUnlock = null;
        }

        GameComponent.Instance.StartRoutine(ShowNewLand(tiles));
    }

    /// <summary>Says how much it is, and lets its light fade.</summary>
    private IEnumerator ShowNewLand(TileCoordinates[] tiles)
    {
        if (!Plan.IsBuildPanel.Value && FindMiddle(tiles) is { } middle)
        {
            Board.SpawnCityFlyoff?.Invoke(middle, NewLand.Key, tiles.Length);
        }

        for (var light = NewLandLight; light > 0 && !Plan.IsBuildPanel.Value; light -= NewLandLight * Clock.Delta / NewLandSeconds)
        {
            Array.ForEach(tiles, t => Light(t, light));
            yield return null;
        }

        foreach (var tile in tiles)
        {
            var lawn = GetGameObject(tile.index);
            GroundLooks.Reset(lawn);
            lawn?.Get<Ground>()?.ApplyGroundColor(GroundCheckerColorProfile, tile);
        }
    }

    private SceneObject? FindMiddle(TileCoordinates[] tiles)
    {
        var middle = tiles.Aggregate(Vector2.Zero, static (sum, t) => sum + new Vector2(t.x, t.y)) / Math.Max(1, tiles.Length);
        return tiles.OrderBy(t => Vector2.DistanceSquared(middle, new Vector2(t.x, t.y))).Select(t => GetGameObject(t.index)).FirstOrDefault();
    }

    private void Light(TileCoordinates coord, float strength)
    {
        if (GroundLooks.GroundOf(GetGameObject(coord.index)) is { } ground)
        {
            ground.Write(NewLandColor with { W = strength }, static (block, color) => block.SetVector(GlobalShaderManager.ID_FLASHCOLOR, color));
        }
    }

    private IEnumerator FlipTile(TileCoordinates coord)
    {
        if (Board.Get(coord) is not { } tile || tile.ZoneType(Database) != ZoneType.EMPTY || GetGameObject(coord.index) is not { } flipping)
        {
            yield break;
        }

        SoundSystem.RaiseAudio(TileFlipSound);
        var rest = LocalPose.Of(flipping.Transform);
        var hole = GameboardHelper.SpawnHole(this, Board.GetRNG(), coord);
        var plug = GameHelper.AddChild(flipping, HolePlugPrefab);
        var isSwapped = false;
        for (var elapsed = 0f; elapsed < TileUnlockTileFlipDuration;)
        {
            elapsed += Clock.Delta;
            if (!isSwapped && elapsed >= TileUnlockTileSwapDelay)
            {
                isSwapped = true;
                flipping = SwapForLawn(coord, tile, plug) ?? flipping;
            }

            Pose(flipping.Transform, rest, elapsed / TileUnlockTileFlipDuration);
            yield return null;
            if (flipping == null || !ReferenceEquals(GetGameObject(coord.index), flipping))
            {
                Remove(hole, plug);
                yield break;
            }
        }

        rest.ApplyTo(flipping.Transform);
        Remove(hole, plug);
        if (!Plan.IsBuildPanel.Value)
        {
            GroundLooks.MarkNew(flipping, GameboardHelper.GetBorders(coord, Land.GetSubdivisionId(coord)));
            Light(coord, NewLandLight);
        }

        if (TileUnlockLandVfx is not null)
        {
            BoardEffects.Show(TileUnlockLandVfx, flipping.Transform.Position);
        }
    }

    private SceneObject? SwapForLawn(TileCoordinates coord, TileData tile, SceneObject? plug)
    {
        var lawn = SpawnLawn(coord, Board.GetRNG(tile.Seed));
        if (lawn is null)
        {
            return null;
        }

        plug?.Transform.SetParent(lawn.Transform, keepWorldPose: false);
        Clear(coord);
        SetLayer(lawn, SceneObject.Layer);
        var entry = Tiles[coord.index];
        (entry.Go, entry.Tile) = (lawn, tile);
        return lawn;
    }

    private void Pose(Transform tile, in LocalPose rest, float time)
    {
        rest.ApplyTo(tile);
        tile.LocalPosition += new Vector3(0, TileUnlockYOffsetCurve.Evaluate(time), 0);
        tile.LocalRotation = Angles.FromEuler(TileUnlockXRotationCurve.Evaluate(time), 0, 0) * rest.Rotation;
    }

    private static void Remove(SceneObject? hole, SceneObject? plug)
    {
        hole?.Destroy();
        plug?.Destroy();
    }
}
