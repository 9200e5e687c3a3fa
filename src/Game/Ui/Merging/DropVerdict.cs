namespace Spirefold;

/// <summary>
/// What a drop means: the words that say so, and the tools that the player then has. <see cref="DropJudge"/> finds it, and whatever is shown or done about
/// a held building asks for nothing else.
/// </summary>
/// <remarks>A new one is a line here, its text among those of the dialogs, and a line in the judge where its turn comes.</remarks>
internal sealed class DropVerdict(DropTools tools, string? words = null)
{
    /// <summary>Nothing speaks against the place.</summary>
    public static DropVerdict Stands { get; } = new(DropTools.Confirm);

    // It can stand there, but the player is told what he does.
    public static DropVerdict NoRoadHere { get; } = new(DropTools.Confirm, "NoRoadHere");
    public static DropVerdict NoRoadAnywhere { get; } = new(DropTools.Confirm, "NoRoadAnywhere");
    public static DropVerdict NoRoadButPartners { get; } = new(DropTools.Confirm, "NoRoadButPartners");
    public static DropVerdict LastWay { get; } = new(DropTools.Confirm, "LastWay");

    public static DropVerdict Swaps { get; } = new(DropTools.Swap);

    /// <summary>At once: it needs no tool.</summary>
    public static DropVerdict Merges { get; } = new(DropTools.None);

    /// <summary>The same where no lot is free: one makes way that the merge builds anew.</summary>
    public static DropVerdict MergesAndRenews { get; } = new(DropTools.None, "MergesAndRenews");

    /// <summary>Something else would make way, so the player decides.</summary>
    public static DropVerdict MergesAndStores { get; } = new(DropTools.Confirm, "MergesAndStores");

    // Its like is there.
    public static DropVerdict CoinsShort { get; } = new(DropTools.None, "CoinsShort");
    public static DropVerdict NoLotToMerge { get; } = new(DropTools.None, "NoLotToMerge");
    public static DropVerdict PlaceItFirst { get; } = new(DropTools.None, "PlaceItFirst");

    // What is there can go into the storage. One building is named: that in the hand hides it.
    public static DropVerdict StoreOne { get; } = new(DropTools.Clear, "StoreOne");
    public static DropVerdict StoreOneForLot { get; } = new(DropTools.Clear, "StoreOneForLot");
    public static DropVerdict MakeRoom { get; } = new(DropTools.Clear, "MakeRoom");
    public static DropVerdict TakeLandOrStoreOne { get; } = new(DropTools.Clear | DropTools.TakeLand, "TakeLandOrStoreOne");
    public static DropVerdict TakeLandOrMakeRoom { get; } = new(DropTools.Clear | DropTools.TakeLand, "TakeLandOrMakeRoom");

    /// <summary>The game has put it there after a merge, and the player can go on with the next.</summary>
    public static DropVerdict MergesElsewhere { get; } = new(DropTools.Partners, "MergesElsewhere");

    public static DropVerdict SiteIsHere { get; } = new(DropTools.None, "SiteIsHere");
    public static DropVerdict TakeLand { get; } = new(DropTools.TakeLand, "TakeLand");
    public static DropVerdict NotYourLand { get; } = new(DropTools.None, "NotYourLand");
    public static DropVerdict NoLotSuits { get; } = new(DropTools.None, "NoLotSuits");
    public static DropVerdict NoRoomHere { get; } = new(DropTools.None, "NoRoomHere");

    /// <summary>Null where nothing has to be said.</summary>
    public TextName? Words { get; } = words is null ? null : new TextName("Dialogs", words);

    public bool Offers(DropTools tool) => (tools & tool) != 0;
}

/// <summary>Those that depend on the place.</summary>
[Flags]
internal enum DropTools
{
    None = 0,
    Confirm = 1,
    Swap = 2,

    /// <summary>Stores what stands there.</summary>
    Clear = 4,

    /// <summary>Leads to land that the player can take.</summary>
    TakeLand = 8,

    /// <summary>Those that are marked take it.</summary>
    Partners = 16,
}

/// <param name="Verdict">What the drop means.</param>
/// <param name="Tile">The building or the site that it is about.</param>
/// <param name="Coins">What the player lacks.</param>
internal readonly record struct Drop(DropVerdict Verdict, TileData? Tile = null, int Coins = 0)
{
    /// <summary>Empty where nothing has to be said.</summary>
    /// <param name="held">The building in the hand.</param>
    public string Say(ProtoBuilding held) => Verdict.Words is not { } words ? ""
        : Tile is { IsUnderConstruction: true } ? GameHelper.T2(words, "num", GameboardHelper.GetMinutesLeft(Tile))
        : GameHelper.T2(
            words,
            "name",
            Tile is null ? "" : GameHelper.NameOf(ProtoBuilding.Find(ModelRoot.Instance.ProtoDB, Tile.Id)!.Name),
            "held",
            GameHelper.NameOf(held.Name),
            "num",
            GameHelper.FormatNumber(Coins));
}
