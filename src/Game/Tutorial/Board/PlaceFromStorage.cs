using System.Collections;
using System.Numerics;
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The player takes a building out of the storage and puts it on a place that the lesson names.</summary>
public sealed class PlaceFromStorage : ProtoActionController
{
    /// <summary>Among the tools of a building that waits for the player's word.</summary>
    public const string AcceptButton = "Confirm";

    private const int FirstTile = 8;

    /// <summary>In tiles, between a building that was dropped and the place for it.</summary>
    private const int LongestWay = 4;

    /// <summary>Elsewhere the lesson's own words hold.</summary>
    private static readonly Dictionary<State, TextName> Words = new()
    {
        [State.Idle] = new("FTUE", "Place_open"),
        [State.SettledGood] = new("FTUE", "Place_accept"),
        [State.SettledBad] = new("FTUE", "Place_carry"),
    };

    private readonly StagedHint<State>[] hints;
    private List<TileCoordinates> tiles = [];

    public PlaceFromStorage() => hints =
    [
        new(() => Point(1, GetString(2)), State.Idle),
        new(() => Point(7, GetString(2)), State.Idle),
        new(() => Point(1, AcceptButton), State.SettledGood),
        new(() => Point(7, AcceptButton), State.SettledGood),
        new(() => Hints.SpawnGesture(GetString(4), AimFromStorage), State.Storage),
        new(() => Hints.SpawnGesture(GetString(5), AimFromHandle), State.SettledBad),
        new(() => LessonPointer.Spawn(GetString(7), new Vector3(Middle.X + 0.5f, 0, Middle.Y + 0.5f), isHighlight: true)?.SceneObject, State.Storage, State.SettledBad),
        new(() => tiles.Select(t => Hints.SpawnOnTile(GetString(6), t)), State.Storage, State.Moving, State.SettledBad),
    ];

    private enum State
    {
        /// <summary>Another screen is open.</summary>
        Unknown,

        /// <summary>The storage is to be opened.</summary>
        Idle,
        Storage,
        Moving,

        /// <summary>The building waits on its place for the player's word.</summary>
        SettledGood,
        SettledBad,
    }

    private static GameboardModel Board => GameboardModel.Instance;

    private Vector2 Middle => new((float)tiles.Average(static t => t.x), (float)tiles.Average(static t => t.y));

    public override void Enter()
    {
        tiles = FindPlaces(FirstTile);
        if (!CanBePlaced())
        {
            Log<PlaceFromStorage>.Warn("{0} can't be placed on {1}.", GetString(0), GetString(FirstTile));
            IsComplete = true;
            return;
        }

        if (MergeHandleViewModel.activeHandle is { } held && held.Data?.Id != GetString(0))
        {
            // With another building in the hand the player could go neither on nor back.
            (ToDoList.Controller as MergeController)?.TryClose();
        }

        QuestHints.EnabledTiles = tiles.Select(static t => t.index).ToHashSet();
        QuestHints.PlacingFromStorage = true;
        MergeHandleViewModel.activeHandle?.UpdateStates();
        Controller.watchInput += OnInput;
        Board.TilesChanged += OnTilesChanged;
        StartRoutine(Watch());
        OnTilesChanged();
    }

    public override void Finish()
    {
        Array.ForEach(hints, static h => h.Follow(null));
        Controller.watchInput -= OnInput;
        Controller.AllowAll();
        AdvisorToast.Prompt(null);
        Board.TilesChanged -= OnTilesChanged;
        QuestHints.PlacingFromStorage = false;
        base.Finish();
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() =>
    [
        new ValidateId<ProtoBuilding>("building"), new ValidateId<ProtoPrefab>("2d_arrow"), new ValidateLocator("buildButton"), new ValidateLocator("storageBuilding"),
        new ValidateId<ProtoPrefab>("storageGesture"), new ValidateId<ProtoPrefab>("moveGesture"), new ValidateId<ProtoPrefab>("3d_arrow"),
        new ValidateId<ProtoPrefab>("2d_cta"), new ValidateIds<ProtoNamedCoordinate>("tile"),
    ];

    private State FindState() => (ToDoList.Controller, MergeHandleViewModel.activeHandle) switch
    {
        (null, _) => State.Idle,
        (not MergeController, _) => State.Unknown,
        (_, null) => State.Storage,
        (_, { IsResting: false }) => State.Moving,
        (_, var handle) => tiles.Contains(handle.TargetCoord) && new TransformLocator(AcceptButton).First is not null ? State.SettledGood : State.SettledBad,
    };

    /// <summary>The player must not look for a building that isn't there, or for room where none is.</summary>
    private bool CanBePlaced() =>
        tiles is [var first, ..]
        && (Holds(first) || (Board.Land.IsUnlocked(first) && Board.Empty.Contains(first) && LocalPlayerInfo.Instance.Blob.BuildingStorage.GetEntryCountForBuilding(GetString(0)!) > 0));

    private bool Holds(TileCoordinates tile) => Board.Get(tile)?.Id == GetString(0);

    // Another building may have got there.
    private void OnTilesChanged() => IsComplete = Holds(tiles[0]) || !Board.Empty.Contains(tiles[0]);

    private void OnInput(Type handler, SceneObject target) => Array.ForEach(hints, static h => h.Recalculate());

    private IEnumerator Watch()
    {
        // A screen that opens may have its parts only some frames later.
        State? state = null;
        var sight = new KeepInSight();
        for (var isLimited = false; ; )
        {
            var now = FindState();
            Array.ForEach(hints, h => h.Follow(now));
            AdvisorToast.Prompt(Words.TryGetValue(now, out var words) ? words : null);
            isLimited = (isLimited && now == state) || Limit(now);
            if (now is State.Storage && now != state)
            {
                CameraMoves.Show(tiles);
            }
            else if (now is State.SettledBad && now != state)
            {
                ShowWay(MergeHandleViewModel.activeHandle!);
            }

            if (now is State.Storage)
            {
                sight.Watch(tiles);
            }
            else if (now is State.SettledGood or State.SettledBad && MergeHandleViewModel.activeHandle is { } handle)
            {
                sight.Watch([.. tiles, handle.TargetCoord]);
            }

            state = now;
            yield return null;
        }
    }

    /// <summary>The building and its place are to be seen together. One that lies too far away goes back into the storage.</summary>
    private void ShowWay(MergeHandleViewModel handle)
    {
        if ((handle.TargetCoord - tiles[0]).sqrMagnitude > LongestWay * LongestWay)
        {
            handle.CancelButton();
        }
        else
        {
            CameraMoves.Show([.. tiles, handle.TargetCoord]);
        }
    }

    /// <summary>Input goes to what comes next, and to the city. False as long as that isn't there: then all is free.</summary>
    private bool Limit(State now)
    {
        Transform[] parts = now switch
        {
            State.Idle => [.. new TransformLocator(GetString(2)).All],

            // The whole storage answers: who takes another building, or closes it, is led back here.
            State.Storage when new TransformLocator(GetString(3)).First is not null => [UIContext.Instance.DialogRoot1!.Transform],

            // It can be carried on, turned and put back.
            State.SettledGood or State.SettledBad when MergeHandleViewModel.activeHandle is { } handle =>
                [handle.Transform, .. GuitarPick.Find(handle.SceneObject).Select(static p => p.Transform)],
            _ => [],
        };
        Controller.enabledUI = parts.Length > 0 ? [.. parts, UIContext.Instance.CityCamera!.Transform] : null;
        return parts.Length > 0;
    }

    private SceneObject? Point(int template, string? locator) =>
        LessonPointer.Spawn(GetString(template), new TransformLocator(locator), isHighlight: template == 7)?.SceneObject;

    private void AimFromStorage(QuestHint hint)
    {
        hint.PatchActions("NamedCoord1", Middle.X, Middle.Y);
        hint.PatchActions("NamedUIElement1", GetString(3)!);
    }

    private void AimFromHandle(QuestHint hint)
    {
        var handle = MergeHandleViewModel.activeHandle!;
        var building = Footprint.Of(ProtoBuilding.Find(Database, handle.Data!.Id)!, handle.Data.Rotation);
        hint.PatchActions("NamedCoord1", handle.TargetCoord.x + ((building.Width - 1) / 2f), handle.TargetCoord.y + ((building.Depth - 1) / 2f));
        hint.PatchActions("NamedCoord2", Middle.X, Middle.Y);
    }
}
