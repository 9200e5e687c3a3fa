using System.Collections;
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Plays a merge: the buildings run together, the rules decide, and what comes of it flies to its places with a burst.</summary>
internal sealed class MergeSequence(MergeHandleViewModel handle, MergeModeViewModel view, ProtoBuilding building, MergeGroup group)
{
    private const string KnowsSites = "has_merged_from_storage";
    private const int Five = 5;
    private const float HeightOfFlash = 0.9f;

    private static readonly RecordName<ProtoSound> NewSite = new("GhostCupcakeAppear");

    // The group is asked anew for each place below the hand; this is what the player decided.
    private readonly (int Origin, TileCoordinates Destination) way = (group.Origin, group.Destination);
    private readonly int[] targets = [.. group.Ordered];
    private readonly List<SceneObject> lawns = [];
    private HashSet<int> olderSites = [];
    private int swooping;
    private bool isOver;
    private bool isRefused;
    private bool hasEnded;

    private static BuildModeModel Plan => BuildModeModel.Instance;

    private static GameboardModel Board => GameboardModel.Instance;

    private static IProtoDatabase Database => ModelRoot.Instance.ProtoDB;

    private int Results => targets.Length == Five ? 3 : 1;

    private int FirstBonus => targets.Length == Five ? 2 : 1;

    public IEnumerator Play()
    {
        view.OnMerging(handle, targets);

        // What is still marked can be tapped.
        using var blocked = IsDiscovery() && view.MergeTargetIndices.Count == 0 ? InputDisablerSystem.GetHandle() : null;
        GlobalShaderManager.Instance?.MergeFade.Value = 1;
        var point = GameboardHelper.GetCenter(way.Destination, GameboardHelper.GetFootprint(handle.Data!));
        if (MergeSounds.Choose(Database, building) is { } sound)
        {
            SoundSystem.RaiseAudio(sound.id);
        }

        RunTogether(point);
        while (swooping > 0)
        {
            yield return null;
        }

        ShowEffect(handle.MergeEffectPrefab, point + (Vector3.UnitY * HeightOfFlash));
        Commit();
        while (!isOver)
        {
            yield return null;
        }

        if (!isRefused)
        {
            // The board makes the new buildings at the end of this frame.
            yield return null;
            FlyOut(point);
            ExplainSite();
            InputSystem.Instance.AnyTouch += GiveWay;
            while (swooping > 0 && !hasEnded)
            {
                yield return null;
            }
        }

        End();
    }

    private bool IsDiscovery() =>
        building.GetUpgradeTo(Database) is { ConstructionData.Celebrate: true } upgrade && !ModelRoot.Instance.LocalPlayerInfo.Blob.DiscoveredIds.Contains(upgrade.id);

    private void RunTogether(Vector3 point)
    {
        foreach (var index in targets)
        {
            var tile = new TileCoordinates(index);
            Board.OnDismissPick?.Invoke(tile);
            AddLawn(tile);
            var go = index == handle.MergesFrom ? handle.Model : Plan.GetMergeBuilding?.Invoke(index)?.SceneObject;
            if (go != null)
            {
                GameComponent.Instance.StartRoutine(SwoopIn(go!, point));
            }
        }
    }

    // Buildings bring their own ground, and leave a gap without it.
    private void AddLawn(TileCoordinates tile)
    {
        if (GameboardHelper.SpawnLawn(Plan, UIContext.Instance.BuildingRoot!, Board.GetRNG(tile.index), tile, handle.GroundCheckerColorProfile) is { } lawn)
        {
            lawns.Add(lawn);
        }
    }

    private void Commit()
    {
        Plan.OnRefused += HandleRefused;
        Plan.OnMergedBuildingSpawned += HideResults;
        Plan.ClearPlanning();
        olderSites = [.. Board.All().Where(static t => t.Value.IsUnderConstruction).Select(static t => t.Key)];

        // Its own place is the plan's again, and waits for what comes out.
        Plan.GetMergeBuilding?.Invoke(handle.MergesFrom);
        Plan.Merge(way.Origin, way.Destination.index, targets, MergeHandleViewModel.KnowWhatIsStored(() => isOver = true), handle.Comer is null ? null : handle.Turned());
        StatManager.TrackCount("game_action", building.GetZoneTrackingName(), building.id, "apply", null, ModelRoot.Instance.CityScoreText, targets.Length);
    }

    private void HandleRefused(TransactionResultType reason) => isRefused = true;

    private void HideResults()
    {
        foreach (var index in targets)
        {
            Plan.GetMergeBuilding?.Invoke(index)?.Transform.LocalScale = Vector3.Zero;
        }
    }

    private void FlyOut(Vector3 point)
    {
        Plan.OnMergedBuildingSpawned -= HideResults;
        for (var i = 0; i < targets.Length; i++)
        {
            if (i < Results)
            {
                GameComponent.Instance.StartRoutine(SwoopOut(targets[i], point, i));
                continue;
            }

            // Here something new is being built.
            SoundSystem.RaiseAudio(NewSite);
            if (i < lawns.Count)
            {
                lawns[i].Active = false;
            }
        }
    }

    /// <summary>Only the second time does the player know why something is being built where nothing stood.</summary>
    private void ExplainSite()
    {
        var game = ModelRoot.Instance;
        if (handle.Comer is null || game.LocalPlayerInfo.Blob.Flags.GetValueOrDefault(KnowsSites) > 0)
        {
            return;
        }

        var (index, site) = Board.All().FirstOrDefault(t => t.Value.IsUnderConstruction && !olderSites.Contains(t.Key));
        if (site is not null && UIContext.Instance.CityCamera!.WorldToViewport(GameboardHelper.GetCenter(new TileCoordinates(index), GameboardHelper.GetFootprint(site))) is { X: > 0 and < 1, Y: > 0 and < 1 })
        {
            Board.SpawnCityDiscoveryFlyoff?.Invoke(new TileCoordinates(index), site);
            game.TransactionProcessor.CommitAsync(new SetBlobFlag(KnowsSites, 1)).LogExceptions();
        }
    }

    // Who reaches for the next building doesn't wait until these have arrived: the press already meets the city.
    private void GiveWay(PointerEvent touch) => End();

    private void End()
    {
        if (hasEnded)
        {
            return;
        }

        hasEnded = true;
        InputSystem.Instance.AnyTouch -= GiveWay;
        Plan.OnRefused -= HandleRefused;
        Plan.OnMergedBuildingSpawned -= HideResults;
        foreach (var index in targets)
        {
            Plan.GetMergeBuilding?.Invoke(index)?.Transform.LocalScale = Vector3.One;
        }

        lawns.ForEach(static l => l.Destroy());
        handle.SceneObject.Destroy();
        view.OnMerged(way.Destination);
    }

    private IEnumerator SwoopIn(SceneObject go, Vector3 point)
    {
        swooping++;
        var start = go.Transform.Position;
        var seconds = Longest(handle.xzCurve, handle.yCurve, handle.tossCurve, handle.scaleCurve);
        for (var time = 0f; time < seconds && go != null; time += Clock.Delta)
        {
            go.Transform.Position = Fly(start, point, handle.xzCurve.Evaluate(time), time);
            go.Transform.LocalScale = new Vector3(handle.scaleCurve.Evaluate(time));
            yield return null;
        }

        if (go != null)
        {
            (go.Transform.Position, go.Transform.LocalScale) = (start, Vector3.Zero);
        }

        swooping--;
    }

    private IEnumerator SwoopOut(int index, Vector3 point, int number)
    {
        if (Plan.GetMergeBuilding?.Invoke(index)?.SceneObject is not { } go)
        {
            yield break;
        }

        swooping++;
        var stop = go.Transform.Position;
        yield return Wait.Seconds(view.swoopOutSequenceDelay * number);
        var seconds = Longest(handle.xzCurveResult, handle.yCurve, handle.tossCurve, handle.scaleCurveResult);
        for (var time = 0f; time < seconds && go != null && !hasEnded; time += Clock.Delta)
        {
            go.Transform.Position = Fly(point, stop, handle.xzCurveResult.Evaluate(time), time);
            go.Transform.LocalScale = new Vector3(handle.scaleCurveResult.Evaluate(time));
            yield return null;
        }

        if (go != null)
        {
            // Also when the player went on: it may stand for another building soon.
            go.Transform.LocalScale = Vector3.One;
            go.Transform.Position = hasEnded ? go.Transform.Position : stop;
            ShowEffect(number >= FirstBonus ? view.swoopVfxPrefabBonus : view.swoopVfxPrefab, stop + (Vector3.UnitY * HeightOfFlash));
            if (number == 0 && (FindNews() ?? Board.Get(index)) is { } tile)
            {
                Board.SpawnCityDiscoveryFlyoff?.Invoke(new TileCoordinates(index), tile);
            }
        }

        swooping--;
    }

    /// <summary>Of three that are the first of their kind, only one is marked as that.</summary>
    private TileData? FindNews() => targets.Take(Results).Select(static i => Board.Get(i)).FirstOrDefault(static t => t is { Discovered: true });

    private static float Longest(params ReadOnlySpan<Curve> curves)
    {
        var seconds = 0f;
        foreach (var curve in curves)
        {
            seconds = MathF.Max(seconds, curve.Duration);
        }

        return seconds;
    }

    private Vector3 Fly(Vector3 from, Vector3 to, float share, float time) => Vector3.Lerp(from, to, share) with
    {
        Y = float.Lerp(from.Y, to.Y, handle.yCurve.Evaluate(time)) + handle.tossCurve.Evaluate(time),
    };

    private static void ShowEffect(SceneObject? template, Vector3 place)
    {
        if (template is not null)
        {
            BoardEffects.Show(template, place);
        }
    }
}
