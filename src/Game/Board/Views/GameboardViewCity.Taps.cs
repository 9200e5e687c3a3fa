using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

// What the player does to the city with a finger, and how building sites become buildings.
public sealed partial class GameboardViewCity
{
    private static readonly RecordName<ProtoSound> MoveSound = new("Move");
    private static readonly RecordName<ProtoSound> FireworkCheer = new("FireworkCheer");

    // The share of a hold from which on it shows.
    private const float HoldEffectFrom = 0.5f;

    /// <summary>Sites that are being opened.</summary>
    private readonly HashSet<int> opening = [];

    private SceneObject? holdEffect;

    [Authored] public SceneObject? TapEffectPrefab { get; set; }
    [Authored] public SceneObject? HoldEffectPrefab { get; set; }

    /// <summary>How much a building stretches while it is held, over 0..1 of the hold.</summary>
    [Authored] public Curve? HoldTargetYScaleCurve { get; set; }

    private static DateTimeOffset Now => ModelRoot.Instance.TimeContext.UtcNow;

    private static bool IsBare(TileData tile) => tile.ZoneType(Database) is ZoneType.ROAD or ZoneType.EMPTY;

    private void HandleClick(TileCoordinates coord)
    {
        ResetHold(coord);
        if (Board.Get(coord) is not { } tile || (IsBare(tile) && !LandSubdivisionSystem.Instance.IsActiveSign(coord)) || !QuestHints.Allows(coord))
        {
            return;
        }

        if (ToDoList.Controller is not (null or VisitController))
        {
            return;
        }

        TapEffect(coord, tile, TapEffectPrefab);
        if (IsBare(tile))
        {
            return;
        }

        if (!Board.Visiting && tile.IsUnderConstruction)
        {
            if (tile.ConstructionTime <= Now)
            {
                HandlePop(coord, tile);
            }
            else
            {
                SpawnSiteFlyOff(coord, tile);
            }
        }
        else
        {
            if (ProtoBuilding.Find(Database, tile.Id)?.TapSound is { Length: > 0 } sound)
            {
                SoundSystem.RaiseAudio(sound);
            }

            if (ModelRoot.Instance.FeatureMonitoringSystem.IsFeatureUnlocked(ProtoFeature.Inspect))
            {
                GameboardInputSystem.Instance.Inspect(coord);
            }
        }
    }

    private void HandleHoldPercentChanged(TileCoordinates coord, float holdPercent)
    {
        if (GetGameObject(coord.index) is not { } go || holdPercent >= 1)
        {
            ResetHold(coord);
            return;
        }

        if (holdPercent > HoldEffectFrom && holdEffect == null && Board.Get(coord) is { } tile)
        {
            holdEffect = TapEffect(coord, tile, HoldEffectPrefab);
        }

        // What is large stretches by as much, not by the same share.
        var stretch = (HoldTargetYScaleCurve?.Evaluate(holdPercent) ?? 0) / (GetBuilding(coord.index)?.TapAnchor?.LocalScale.Y ?? 1);
        go.Transform.LocalScale = new Vector3(1, 1 + stretch, 1);
    }

    private void HandlePickedUp(TileCoordinates coord)
    {
        SoundSystem.RaiseAudio(MoveSound);
        ModelRoot.Instance.BuildingGuitarPicks.HandleDismissPick(coord);
    }

    private void HandleSetDown(TileCoordinates coord) => ResetHold(coord);

    private void ResetHold(TileCoordinates coord)
    {
        if (GetGameObject(coord.index) is { } go)
        {
            go.Transform.LocalScale = Vector3.One;
        }
    }

    private void OnAntiTap(TileCoordinates coord)
    {
        if (holdEffect is { } shown && shown != null)
        {
            shown.Destroy();
        }

        holdEffect = null;
    }

    private SceneObject? TapEffect(TileCoordinates coord, TileData data, SceneObject? effectPrefab) =>
        ShowOnBuilding(effectPrefab, "TapEffect", coord, data, GetBuilding(coord.index)?.TapAnchor);

    /// <summary>At the building's anchor; without one, as large as the ground that it covers. It stays when the building is picked up.</summary>
    private SceneObject? ShowOnBuilding(SceneObject? template, string name, TileCoordinates coord, TileData data, Transform? anchor)
    {
        if (template is null)
        {
            return null;
        }

        var parent = anchor is null ? MakeFootprintContainer(coord, data, template) : SceneObject;
        var effect = BoardEffects.Show(template, anchor?.Position ?? parent.Transform.Position, parent);
        effect.Name = name;
        effect.Transform.LocalScale = anchor?.LocalScale ?? Vector3.One;
        effect.Transform.Rotation = Quaternion.Identity;
        return effect;
    }

    private SceneObject MakeFootprintContainer(TileCoordinates coord, TileData data, SceneObject template)
    {
        var footprint = GameboardHelper.GetFootprint(data);
        var container = new SceneObject("vfxContainer", SceneObject);
        container.Transform.LocalScale = new Vector3(footprint.Width, 1, footprint.Depth) / Transform.WorldScale;
        container.Transform.Position = GameboardHelper.GetCenter(coord, footprint);
        container.Add<SelfDestruct>().Seconds = template.Get<SelfDestruct>()?.Seconds ?? 1;
        return container;
    }

    /// <summary>The site grows until the building is ready; most then open by themselves, some wait for the player.</summary>
    private void ScheduleConstruction(TileCoordinates coord, Data entry, TileData cellData)
    {
        var record = ProtoBuilding.Find(Database, cellData.Id)!;
        ScheduleGrowth(entry);
        if (record.ZoneData is { RequiresTap: false, Type: not ZoneType.FROSTING })
        {
            Timeline.RealtimeInstance.Insert((float)(cellData.ConstructionTime - Now).TotalSeconds, new AutoPop(coord, cellData.ConstructionTime, DoPop));
        }
    }

    private void HandlePop(TileCoordinates coord, TileData data)
    {
        SoundSystem.RaiseAudio(FireworkCheer);
        DoPop(coord);
        var record = ProtoBuilding.Find(Database, data.Id)!;
        var score = BattlePassTaskHelper.CalculateCityScore(Database, LocalPlayerInfo.Instance.Blob);
        StatManager.TrackCount(
            "game_action", record.GetZoneTrackingName(), record.id, "unwrap", null, score.ToString(System.Globalization.CultureInfo.InvariantCulture), 1);
        var center = GameboardHelper.GetCenter(coord, GameboardHelper.GetFootprint(data));
        GameboardCameraSystem.Instance.LookAtMe(new Vector2(center.X, center.Z), 1);
    }

    /// <summary>Opens a finished building, once: its time and a tap may come together, or its time twice, after a visit.</summary>
    private void DoPop(TileCoordinates coord)
    {
        if (Board.Visiting
            || GetGameObject(coord.index) is not { } go
            || Tiles[coord.index].Tile is not { IsUnderConstruction: true } tile
            || !opening.Add(coord.index))
        {
            return;
        }

        var footprint = GameboardHelper.GetFootprint(tile);
        go.Get<ConstructionState>()?.Complete(footprint.Width, footprint.Depth);
        Pop(coord).LogExceptions();
    }

    /// <summary>The transaction puts the building on the board.</summary>
    private async Task Pop(TileCoordinates coord)
    {
        try
        {
            await Board.PopConstruction(coord);
        }
        finally
        {
            opening.Remove(coord.index);
        }
    }

    /// <summary>Opens the site that it was made for. One that came to the same tile later has its own time.</summary>
    private sealed class AutoPop(TileCoordinates coord, DateTimeOffset due, Action<TileCoordinates> doPop) : ITimelineAction
    {
        public void TimelineAction()
        {
            if (Board.Get(coord)?.ConstructionTime == due)
            {
                doPop(coord);
            }
        }
    }
}
