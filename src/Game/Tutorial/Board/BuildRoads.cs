using System.Collections;
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The player opens the road mode, draws a road over the tiles that the lesson names, and accepts it.</summary>
public sealed class BuildRoads : ProtoActionController
{
    private const int FirstTile = 9;
    private const int RoadButton = 3;
    private const int AcceptButton = 4;
    private const int RoadEnd = 7;

    /// <summary>Elsewhere the lesson's own words hold.</summary>
    private static readonly Dictionary<State, TextName> Words = new()
    {
        [State.Idle] = new("FTUE", "Roads_open"),
        [State.Ready] = new("FTUE", "Roads_accept"),
    };

    private readonly StagedHint<State>[] hints;
    private List<TileCoordinates> tiles = [];
    private List<TileCoordinates> missing = [];

    public BuildRoads() => hints =
    [
        new(() => Point(0, RoadButton), State.Idle),
        new(() => Point(2, RoadButton), State.Idle),
        new(() => Point(0, AcceptButton), State.Ready),
        new(() => Point(2, AcceptButton), State.Ready),
        new(() => missing.Select(t => Hints.SpawnOnTile(GetString(1), t)), State.Drag, State.Tap),
        new(() => Hints.SpawnGesture(GetString(5), AimAlongRoad), State.Drag),
        new(() => FindPlace(RoadEnd) is { } end ? LessonPointer.Spawn(GetString(2), new Vector3(end.x + 0.5f, 0, end.y + 0.5f), isHighlight: true)?.SceneObject : null, State.Drag),
        new(() => Hints.SpawnGesture(GetString(6), h => h.PatchActions("NamedCoord1", missing[0].x, missing[0].y)), State.Tap),
    ];

    private enum State
    {
        /// <summary>Another screen is open.</summary>
        Unknown,

        /// <summary>The road mode is to be opened.</summary>
        Idle,

        /// <summary>No tile is drawn yet.</summary>
        Drag,

        /// <summary>Some are.</summary>
        Tap,

        /// <summary>All are, and wait for the player's word.</summary>
        Ready,
    }

    private static GameboardModel Board => GameboardModel.Instance;

    public override void Enter()
    {
        // The player must not try to build where that can't be done.
        tiles = FindPlaces(FirstTile).FindAll(static t => Board.Land.IsUnlocked(t) && (IsRoad(Board, t) || Board.Empty.Contains(t)));
        Controller.watchInput += OnInput;
        Board.TilesChanged += OnTilesChanged;
        OnTilesChanged();
        if (!IsComplete)
        {
            StartRoutine(Watch());
        }
    }

    public override void Finish()
    {
        Array.ForEach(hints, static h => h.Follow(null));
        Controller.watchInput -= OnInput;
        Controller.AllowAll();
        AdvisorToast.Prompt(null);
        Board.TilesChanged -= OnTilesChanged;
        base.Finish();
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() =>
    [
        new ValidateId<ProtoPrefab>("2d_arrow"), new ValidateId<ProtoPrefab>("3d_arrow"), new ValidateId<ProtoPrefab>("2d_cta"),
        new ValidateLocator("roadButton"), new ValidateLocator("acceptButton"), new ValidateId<ProtoPrefab>("dragGesture"),
        new ValidateId<ProtoPrefab>("tapGesture"), new ValidateId<ProtoNamedCoordinate>("existingRoadStart"),
        new ValidateId<ProtoNamedCoordinate>("existingRoadStop"), new ValidateIds<ProtoNamedCoordinate>("tiles"),
    ];

    private static bool IsRoad(ITileGetter city, TileCoordinates tile) => city.Get(tile)?.ZoneType(Database) == ZoneType.ROAD;

    private void OnTilesChanged() => IsComplete = tiles.TrueForAll(static t => IsRoad(Board, t));

    private void OnInput(Type handler, SceneObject target) => Array.ForEach(hints, static h => h.Recalculate());

    private IEnumerator Watch()
    {
        State? state = null;
        var sight = new KeepInSight();
        for (var isLimited = false; ; )
        {
            var bad = tiles.FindAll(static t => !IsRoad(BuildModeModel.Instance, t));
            var now = FindState(bad.Count);
            if (!bad.SequenceEqual(missing))
            {
                missing = bad;
                Array.ForEach(hints, static h => h.Renew());
            }

            Array.ForEach(hints, h => h.Follow(now));
            AdvisorToast.Prompt(Words.TryGetValue(now, out var words) ? words : null);
            QuestHints.EnabledTiles = now is State.Drag or State.Tap ? missing.Select(static t => t.index).ToHashSet() : null;
            isLimited = (isLimited && now == state) || Limit(now);
            if (now is State.Drag && now != state)
            {
                CameraMoves.Show(tiles);
            }
            else if (now is State.Drag or State.Tap)
            {
                sight.Watch(tiles);
            }

            state = now;
            yield return null;
        }
    }

    private State FindState(int missingCount) => ToDoList.Controller switch
    {
        null => State.Idle,
        not BuildAllController => State.Unknown,
        _ when missingCount == 0 => State.Ready,
        _ => missingCount == tiles.Count ? State.Drag : State.Tap,
    };

    /// <summary>Input goes to what comes next. False as long as that isn't there: then all is free.</summary>
    private bool Limit(State now)
    {
        Transform[] parts = now switch
        {
            State.Idle => [.. new TransformLocator(GetString(RoadButton)).All],

            // The mode's own buttons answer too: who builds less than that, or leaves, is led back here.
            State.Drag or State.Tap or State.Ready => [UIContext.Instance.CityCamera!.Transform, UIContext.Instance.DialogRoot1!.Transform],
            _ => [],
        };
        Controller.enabledUI = parts.Length > 0 ? parts : null;
        return parts.Length > 0;
    }

    private SceneObject? Point(int template, int locator) =>
        LessonPointer.Spawn(GetString(template), new TransformLocator(GetString(locator)), isHighlight: template == 2)?.SceneObject;

    private void AimAlongRoad(QuestHint hint)
    {
        hint.PatchActions("NamedCoord1", GetString(RoadEnd)!);
        hint.PatchActions("NamedCoord2", GetString(8)!);
    }
}
