namespace Spirefold;

/// <summary>The buildings that a drop would merge, as the rules see it.</summary>
internal sealed class MergeGroup(GameboardModel board)
{
    private const int SmallestGroup = 2;

    private readonly HashSet<int> targets = [];
    private readonly List<int> ordered = [];
    private readonly HashSet<int> cannotAfford = [];

    /// <summary>None, two or five tiles, the held building's own among them.</summary>
    public IReadOnlySet<int> Targets => targets;

    /// <summary>The same in the order in which they rise.</summary>
    public IReadOnlyList<int> Ordered => ordered;

    /// <summary>Tiles that would join if the player had more coins.</summary>
    public IReadOnlySet<int> CannotAfford => cannotAfford;

    public bool Exists => ordered.Count > 1;

    /// <summary>What the player lacks to merge only two. What the streets have just brought is shown before it can be spent, so it is never 0 while he can't.</summary>
    public int MissingCoins { get; private set; }

    /// <summary>The tile that goes to the other, as the rules see it.</summary>
    public int Origin { get; private set; }

    /// <summary>There the first of the better buildings will stand.</summary>
    public TileCoordinates Destination { get; private set; }

    /// <summary>The merge leaves at the origin what stands there now, built anew: the street looks as before.</summary>
    public bool RenewsOrigin => Exists
        && !ordered.Take(MergeTiles.CountRisen(ordered.Count)).Contains(Origin)
        && board.Get(Origin)!.Id == ProtoBuilding.GetCake(Database, board.Get(Destination)!.ZoneType(Database), 0)!.id;

    private IProtoDatabase Database => board.Blob.Value!.ProtoDB;

    /// <param name="origin">Where the held building comes from.</param>
    /// <param name="destination">Where it is dropped.</param>
    /// <param name="comer">Its id, if it has yet to come to the origin.</param>
    public void Find(int origin, TileCoordinates destination, string? comer = null) =>
        Find(origin, destination, QuestHints.EnabledTiles ?? QuestHints.MergeTargets, comer);

    /// <summary>Only these two, though others may stand beside them.</summary>
    public bool FindPair(int origin, TileCoordinates destination)
    {
        Find(origin, destination, new HashSet<int> { origin, destination.index }, comer: null);
        return Exists;
    }

    /// <summary>All that stand beside them, too.</summary>
    public bool FindAll(int origin, TileCoordinates destination)
    {
        Find(origin, destination);
        return Exists;
    }

    private void Find(int origin, TileCoordinates destination, IReadOnlySet<int>? allowed, string? comer)
    {
        (Origin, Destination) = (origin, destination);
        var blob = board.Blob.Value!;
        MergeTiles.FindMergeTargets(
            blob.ProtoDB, blob, board.CityId.Value, new TileCoordinates(origin), destination, allowed, targets, ordered, cannotAfford, ignoreWallet: false, comer);
        MissingCoins = Exists || cannotAfford.Count == 0 ? 0
            : Math.Max(1, MergeTiles.GetMergeCost(blob.ProtoDB, blob, board.Get(destination)!.Id!, SmallestGroup, comer is null ? null : board.Get(origin)) - board.GetWalletCurrency(PlayerBlob.CurrencyCoinId).GetAmount());
    }
}
