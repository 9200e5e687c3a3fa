using System.Collections;
using System.Numerics;
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The player merges two buildings. The lesson shows which; any two of that kind will do, and nothing else can be held meanwhile.</summary>
public sealed class WaitForTileMerge : ProtoActionController
{
    private const float SecondsAfterDrag = 0.5f;
    private const float GripStep = 0.1f;

    // Who draws at a house without holding it first only moves the city.
    private const int DrawsBeforeHint = 2;
    private const float ShortestDraw = 0.05f;

    private static readonly TextName HoldFirst = new("FTUE", "Merge_hold");

    private int draws;
    private SceneObject? gesture;
    private DelayedCall? showAgain;

    private static GameboardModel Board => GameboardModel.Instance;

    public override void Enter()
    {
        if (FindPair() is not var (source, target))
        {
            Log<WaitForTileMerge>.Warn("There is nothing to merge between {0} and {1}.", GetString(1), GetString(2));
            IsComplete = true;
            return;
        }

        // Another building in the hand could neither be put down nor make way.
        (ToDoList.Controller as MergeController)?.TryClose();
        var alike = Board.GetTilesById(Board.Get(source)!.Id!)!.Where(static i => !Board.Get(i)!.IsUnderConstruction).ToHashSet();
        (QuestHints.EnabledTiles, QuestHints.MergeTargets) = (alike, alike);

        // The camera knows the ground. A press on the roof is for the building itself.
        var ui = UIContext.Instance;
        Controller.AllowOnly([
            ui.CityCamera?.Transform, ui.DialogRoot1?.Transform, ui.DialogRoot2?.Transform, ui.DialogRoot3?.Transform,
            .. alike.Select(static i => Board.GetBuilding?.Invoke(new TileCoordinates(i))?.Transform)]);
        Controller.watchInput += OnInput;
        InputSystem.Instance.AnyClick += OnClick;
        BuildModeModel.Instance.OnMerge += OnMerge;
        GameboardInputSystem.Instance.OnSetDown += OnSetDown;
        GameboardInputSystem.Instance.OnDragEnd += OnDragEnd;
        MergeHandleViewModel.ShowHints = GetBool(3);
        CameraMoves.Show(source, target);
        gesture = Hints.SpawnGesture(GetString(0), hint => Aim(hint, source, target));
        StartRoutine(KeepInView(source, target));
    }

    public override void Finish()
    {
        Controller.watchInput -= OnInput;
        InputSystem.Instance.AnyClick -= OnClick;
        Controller.AllowAll();
        BuildModeModel.Instance.OnMerge -= OnMerge;
        GameboardInputSystem.Instance.OnSetDown -= OnSetDown;
        GameboardInputSystem.Instance.OnDragEnd -= OnDragEnd;
        AdvisorToast.Prompt(null);
        showAgain?.Cancel();
        gesture?.Destroy();
        MergeHandleViewModel.ShowHints = false;
        QuestHints.MergeTargets = null;
        base.Finish();
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() =>
    [
        new ValidateId<ProtoPrefab>("gesture"), new ValidateId<ProtoNamedCoordinate>("mergeSource"), new ValidateId<ProtoNamedCoordinate>("mergeTarget"),
        new ValidateBool("showHints"),
    ];

    /// <summary>The two that the lesson names. When they aren't alike any more, the nearest two that are; none that can't be paid for.</summary>
    private (TileCoordinates From, TileCoordinates To)? FindPair()
    {
        if (FindPlace(1) is not { } source || FindPlace(2) is not { } target)
        {
            return null;
        }

        if (CanMerge(source, target))
        {
            return (source, target);
        }

        return (from kind in Board.FindMergeableBuildings(long.MaxValue).Select(static i => new TileCoordinates(i)).GroupBy(static t => Board.Get(t)!.Id)
                from a in kind
                from b in kind
                where a != b
                orderby (a - target).sqrMagnitude + (b - target).sqrMagnitude
                select ((TileCoordinates From, TileCoordinates To)?)(a, b)).FirstOrDefault(static p => CanMerge(p!.Value.From, p.Value.To));
    }

    private static bool CanMerge(TileCoordinates source, TileCoordinates target)
    {
        HashSet<int> targets = [];
        MergeTiles.FindMergeTargets(Database, LocalPlayerInfo.Instance.Blob, Board.CityId.Value, source, target, null, targets, [], [], ignoreWallet: false);
        return targets.Count > 0;
    }

    /// <summary>How high a hand lies on the building itself: neither over a low roof nor on what stands before it.</summary>
    private static float FindGrip(TileCoordinates building, float highest)
    {
        var camera = UIContext.Instance.CityCamera!;
        var hits = new List<RayHit>();
        for (var height = highest; height > 0; height -= GripStep)
        {
            var point = camera.WorldToScreen(new Vector3(building.x + 0.5f, height, building.y + 0.5f));
            RayCast.All(camera.ScreenRay(new Vector2(point.X, point.Y)), hits, camera.CullingMask);
            var first = hits.Select(static h => h.Collider.SceneObject.GetAbove<BuildingViewModel>()).FirstOrDefault(static b => b is not null);
            if (first is not null && first.Transform.ToTileCoordinates() == building)
            {
                return height;
            }
        }

        return highest;
    }

    private void Aim(QuestHint hint, TileCoordinates source, TileCoordinates target)
    {
        var grip = FindGrip(source, hint.Actions[0].Y);
        Array.ForEach(hint.Actions, a => a.Y = grip);
        hint.PatchActions("NamedCoord1", source.x, source.y);
        hint.PatchActions("NamedCoord2", target.x, target.y);
        for (var i = 3; i < ArgumentCount; i++)
        {
            hint.PatchActions($"NamedCoord{i}", GetString(i)!);
        }
    }

    private static IEnumerator KeepInView(TileCoordinates source, TileCoordinates target)
    {
        for (var sight = new KeepInSight(); ; )
        {
            sight.Watch(source, target);
            yield return null;
        }
    }

    private void OnMerge() => IsComplete = true;

    // A click lifts nothing: the words say "hold".
    private static void OnClick(PointerEvent data) => AdvisorToast.Repeat();

    private void OnDragEnd(PointerEvent data)
    {
        if (Vector2.Distance(data.Position, data.PressPosition) > ShortestDraw * Screen.Height && ++draws >= DrawsBeforeHint)
        {
            AdvisorToast.Prompt(HoldFirst);
        }
    }

    // The hand is out of the way while the player drags, and then shows the rest of the way.
    private void OnInput(Type handler, SceneObject target)
    {
        if (gesture is null)
        {
            return;
        }

        if (MergeHandleViewModel.activeHandle is { IsResting: false })
        {
            showAgain?.Cancel();
            gesture.Active = false;
            showAgain = GameComponent.Instance.After(SecondsAfterDrag, () => gesture.Active = true);
        }
        else
        {
            Hints.Recalculate(gesture);
        }
    }

    /// <summary>A building that can't be taken now shakes its head, and the hand begins anew.</summary>
    private void OnSetDown(TileCoordinates coord)
    {
        var hits = new List<PointerHit>();
        EventSystem.HitTest(GameboardInputSystem.Instance.HoldPoint, hits);
        var pressed = hits.Select(static h => h.SceneObject?.GetAbove<BuildingViewModel>()).FirstOrDefault(static b => b is not null);
        if (pressed is null || QuestHints.AllowsTouch(pressed.Transform.ToTileCoordinates()))
        {
            return;
        }

        pressed.Refuse();
        if (gesture != null)
        {
            gesture.Active = false;
            gesture.Active = true;
        }
    }
}
