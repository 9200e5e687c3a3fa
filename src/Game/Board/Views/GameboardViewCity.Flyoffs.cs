using System.Collections;
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

// What rises over the city: what a new building brought, and what others have to tell.
public sealed partial class GameboardViewCity
{
    private static readonly RecordName<ProtoCityItem> CityScoreItem = new("CityScore");

    private const float TimeToRead = 1.5f;

    /// <summary>What is there for the first time has them to itself.</summary>
    private const float TimeToEnjoy = 4;

    private const float BlipFlight = 1.35f;
    private const float AnchorSeconds = 3;
    private const float ClearOfRoof = 0.4f;

    [Authored] public SceneObject? CityFlyoffPrefab { get; set; }
    [Authored] public SceneObject? CityFlyoffDiscoveryPrefab { get; set; }
    [Authored] public SceneObject? CityFlyoffVisitorPrefab { get; set; }
    [Authored] public SceneObject? CityFlyoffRelocatePrefab { get; set; }
    [Authored] public SceneObject? CityProgressBarFlyoffPrefab { get; set; }
    [Authored] public SceneObject? SparklePrefab { get; set; }
    [Authored] public SceneObject? HeartBlipPrefabPlus { get; set; }
    [Authored] public SceneObject? HeartBlipPrefabMinus { get; set; }
    [Authored] public SceneObject? MovingTruckBurstVFX { get; set; }

    private static int GetScoreGain(TileData tile, ProtoBuilding building)
    {
        if (!tile.Merged)
        {
            // Whoever was there already brings nothing.
            return tile.Spawned ? building.CityScore : 0;
        }

        var from = building.GetUpgradeFrom(Database) ?? building;
        return building.CityScore - from.CityScore + from.GetBase(Database).CityScore - (tile.Bonus ? 0 : from.CityScore);
    }

    /// <summary>The number grows when the blip has come up to it.</summary>
    private static IEnumerator WaitThenAddCityScore()
    {
        yield return Wait.Seconds(BlipFlight);
        Board.AddCityScore(1);
    }

    private static (SceneObject Flyoff, T View)? Show<T>(SceneObject? template, SceneObject target)
        where T : Component
    {
        if (GameHelper.AddChild(UIContext.Instance.FlyoffRoot, template) is not { } flyoff)
        {
            return null;
        }

        if (flyoff.Get<ViewportFollower>() is { } follower)
        {
            follower.target = target;
        }

        return flyoff.GetBelow<T>(includeInactive: true) is { } view ? (flyoff, view) : null;
    }

    private IEnumerator DoPopFlyoffs(TileCoordinates coord, TileData tileData, ProtoBuilding protoData, SceneObject target, BuildingViewModel? vm)
    {
        var isNews = tileData.Discovered && ModelRoot.Instance.FeatureMonitoringSystem.IsFeatureUnlocked(ProtoFeature.UnrestrictedMergeFlyoffs);

        // While the player merges, another view shows the building; by the next frame it has it. It has to land first, whatever he merges next.
        var hand = MergeHandleViewModel.activeHandle;
        do
        {
            yield return null;
            if (isNews)
            {
                GenericForcedDialogController.LetLook(TimeToEnjoy);
            }
        }
        while (hand is { IsDestroyed: false, IsMerging: true });
        if (Board.Get(coord) is not { IsUnderConstruction: false } now || now.Id != tileData.Id)
        {
            // It came only to merge.
            yield break;
        }

        if (isNews && protoData.ConstructionData.Celebrate)
        {
            ProjectCompleteDialogController.Show(ProjectCompleteDialogController.AnnouncementType.BuildingDiscovered, tileData.Id);
        }

        vm = standIns.GetValueOrDefault(coord.index)?.GetBuilding(coord.index) ?? vm;
        target = vm?.SceneObject ?? target;
        if (tileData.Bonus)
        {
            // Beside it, the merge is still telling what came of it.
            yield return Wait.Seconds(TimeToRead);
            SpawnCityFlyOff(target, "CityMergeBonusFlyoff", 1);
            yield return Wait.Seconds(TimeToRead);
        }

        var gain = GetScoreGain(tileData, protoData);
        if (gain > 0)
        {
            vm?.AddBlip(CityScoreItem.In(Database), gain, null, static () => GameComponent.Instance.StartRoutine(WaitThenAddCityScore()));
            yield return Wait.Seconds(TimeToRead);
        }

        // What comes out of a merge was named as it landed.
        if (isNews && !tileData.Merged)
        {
            Board.SpawnCityDiscoveryFlyoff?.Invoke(coord, tileData);
        }
    }

    private FlyoffTextSimple? SpawnCityFlyOff(SceneObject target, string locKey, int delta)
    {
        if (Show<FlyoffTextSimple>(CityFlyoffPrefab, target) is not var (flyoff, text))
        {
            return null;
        }

        text.Follower = flyoff.Get<ViewportFollower>();
        text.Initialize(locKey, delta);
        return text;
    }

    private void SpawnCityVisitorFlyOff(SceneObject target, string locKey, long visitor)
    {
        if (Show<FlyoffTextVisitor>(CityFlyoffVisitorPrefab, target) is var (flyoff, text))
        {
            text.Follower = flyoff.Get<ViewportFollower>();
            text.Initialize(locKey, visitor);
        }
    }

    private FlyOffProgressBar? SpawnCityProgressBarFlyOff(SceneObject target, string locKey, int current, int max, int delta, int buildingLevel, string spriteName)
    {
        if (Show<FlyOffProgressBar>(CityProgressBarFlyoffPrefab, target) is not var (flyoff, bar))
        {
            return null;
        }

        bar.Follower = flyoff.Get<ViewportFollower>();
        bar.Initialize(locKey, current, max, delta, buildingLevel, spriteName);
        return bar;
    }

    private void SpawnCityRelocateFlyOff(TileCoordinates coord)
    {
        if (Show<FlyoffTextSimple>(CityFlyoffRelocatePrefab, MakeAnchor(new Vector3(coord.x + 0.5f, 0, coord.y + 0.5f))) is var (flyoff, text))
        {
            text.Follower = flyoff.Get<ViewportFollower>();
            text.Initialize("", 0);
        }
    }

    /// <summary>Names a building, and says so when it is the first of its kind; or a site that a merge has left.</summary>
    private void SpawnCityDiscoveryFlyOff(TileCoordinates coord, TileData tileData)
    {
        if (tileData.IsUnderConstruction)
        {
            SpawnSiteFlyOff(coord, tileData, GameboardHelper.SiteOfMerge);
            return;
        }

        if (ProtoBuilding.Find(Database, tileData.Id) is not { ConstructionData.BuildingAssetPath: { Length: > 0 } path } record
            || BuildingAsset.GetBuildingAsset(path).Find(Board.GetRNG(tileData)).Template is not { } template)
        {
            return;
        }

        var origin = new TileCoordinates(Board.GetOriginIndex(coord.index));
        var place = GameboardHelper.GetCenter(origin, GameboardHelper.GetFootprint(tileData));
        place.Y = ClearOfRoof + (template.Get<BuildingViewModel>()?.CoinAnchor?.LocalPosition.Y ?? 0);
        if (Show<FlyoffTextLocToken>(CityFlyoffDiscoveryPrefab, MakeAnchor(place)) is var (flyoff, text))
        {
            text.Follower = flyoff.Get<ViewportFollower>();
            text.Initialize(
                (tileData.Discovered ? "DiscoveryFlyoff" : "MergedFlyoff") + (record.HasLevels ? "Levels" : ""),
                GameHelper.TK("Building", tileData.Id + "_name", 1),
                record.Level(Database) + 1);
        }
    }

    /// <summary>What is being built there, and how long that takes.</summary>
    private void SpawnSiteFlyOff(TileCoordinates coord, TileData site, TextName? said = null)
    {
        if (Show<FlyoffTextLocToken>(CityFlyoffDiscoveryPrefab, MakeAnchor(GameboardHelper.GetCenter(coord, GameboardHelper.GetFootprint(site)))) is var (flyoff, text))
        {
            text.Follower = flyoff.Get<ViewportFollower>();
            GameboardHelper.NameSite(text, site, said);
        }
    }

    // Stays behind when the building that it belongs to goes.
    private SceneObject MakeAnchor(Vector3 place)
    {
        var anchor = new SceneObject("flyoffAnchor", SceneObject);
        anchor.Transform.Position = place;
        anchor.Add<SelfDestruct>().Seconds = AnchorSeconds;
        return anchor;
    }

    private void ShowSparkle(TileCoordinates coord)
    {
        if (SparklePrefab is not null)
        {
            BoardEffects.Show(SparklePrefab, new Vector3(coord.x, 0, coord.y), SceneObject);
        }
    }

    private void HeartBlip(TileCoordinates coord, SceneObject? template)
    {
        if (template is null || GetBuilding(coord.index) is not { } vm || vm.SceneObject.GetAllBelow<SelfDestruct>().Exists(static s => s.Name == nameof(HeartBlip)))
        {
            return;
        }

        var blip = template.Instantiate(vm.CoinAnchor?.SceneObject ?? vm.SceneObject);
        blip.Name = nameof(HeartBlip);
        blip.Transform.Rotation = Quaternion.Identity;
    }

    private void SpawnMovingTruckBurstVFX(Vector3 position)
    {
        if (MovingTruckBurstVFX is not null)
        {
            BoardEffects.Show(MovingTruckBurstVFX, position);
        }
    }
}
