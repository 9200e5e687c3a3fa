using Spirefold.Engine;

namespace Spirefold;

/// <summary>What a lesson allows and stops while it runs. Its steps set these values and put them back; board, planning, merging and traffic read them.</summary>
/// <remarks>The component is the root below which lessons put their pointers.</remarks>
public sealed class QuestHints : Component
{
    private static readonly PerHost<Limits> Current = new(static () => new Limits());

    /// <summary>The root that awoke last.</summary>
    public static QuestHints? Instance
    {
        get => Current.Value.Instance is { IsDestroyed: false } alive ? alive : null;
        private set => Current.Value.Instance = value;
    }

    /// <summary>The only tiles (by index) that can be tapped, held, inspected and built on; null allows all.</summary>
    public static IReadOnlySet<int>? EnabledTiles
    {
        get => Current.Value.EnabledTiles;
        set => Current.Value.EnabledTiles = value;
    }

    /// <summary>The arguments of the step that places from storage.</summary>
    public static IReadOnlyList<string>? EnabledTileList
    {
        get => Current.Value.EnabledTileList;
        set => Current.Value.EnabledTileList = value;
    }

    public static Observable<string?> WaitingTile => Current.Value.WaitingTile;

    /// <summary>The only tile (by index) that can be tapped, held and inspected, whatever else is allowed; null for a lesson that lets the player choose.</summary>
    public static int? MergeSource
    {
        get => Current.Value.MergeSource;
        set => Current.Value.MergeSource = value;
    }

    /// <summary>Where the lesson's merge may land, when <see cref="EnabledTiles"/> doesn't say it.</summary>
    public static IReadOnlySet<int>? MergeTargets
    {
        get => Current.Value.MergeTargets;
        set => Current.Value.MergeTargets = value;
    }

    /// <summary>No minigame markers over buildings.</summary>
    public static Observable<bool> BlockMinigamePicks => Current.Value.BlockMinigamePicks;

    /// <summary>No outings and no deliveries.</summary>
    public static bool SuspendTraffic
    {
        get => Current.Value.SuspendTraffic;
        set => Current.Value.SuspendTraffic = value;
    }

    /// <summary>The car that a lesson points at: it takes its time, and is easy to hit.</summary>
    public static CarViewModel? WantedCar
    {
        get => Current.Value.WantedCar is { IsDestroyed: false } car ? car : null;
        set => Current.Value.WantedCar = value;
    }

    /// <summary>The storage panel shows its hint.</summary>
    public static bool PlacingFromStorage
    {
        get => Current.Value.PlacingFromStorage;
        set => Current.Value.PlacingFromStorage = value;
    }

    /// <summary>No lesson limits the interface in this way: it is always null.</summary>
    public static IEnumerable<Transform>? EnabledUI => null;

    /// <summary>Whether no lesson keeps the player from a tile.</summary>
    public static bool Allows(TileCoordinates tile) => EnabledTiles?.Contains(tile.index) != false;

    /// <summary>Whether he can touch what stands there.</summary>
    public static bool AllowsTouch(TileCoordinates tile) => MergeSource is { } source ? tile.index == source : Allows(tile);

    protected override void OnAwake() => Instance = this;

    private sealed class Limits
    {
        public QuestHints? Instance { get; set; }

        public IReadOnlySet<int>? EnabledTiles { get; set; }

        public IReadOnlyList<string>? EnabledTileList { get; set; }

        public Observable<string?> WaitingTile { get; } = new();

        public int? MergeSource { get; set; }

        public IReadOnlySet<int>? MergeTargets { get; set; }

        public Observable<bool> BlockMinigamePicks { get; } = new(false);

        public bool SuspendTraffic { get; set; }

        public CarViewModel? WantedCar { get; set; }

        public bool PlacingFromStorage { get; set; }
    }
}
