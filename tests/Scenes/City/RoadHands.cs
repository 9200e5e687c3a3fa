using Spirefold.Authoring;

namespace Spirefold.Scenes;

/// <summary>Where there is something to do for someone who lays roads.</summary>
internal static class RoadHands
{
    public const string Road = Buildings.Road;

    private static GameboardModel Board => ModelRoot.Instance.GameboardModel;

    /// <summary>A road, and free tiles of the player's that go on from it in a straight line.</summary>
    public static (TileCoordinates Road, TileCoordinates[] Free) FindRoom(int length) => FindRooms(length).First();

    /// <summary>None in a city that has built on all of its land.</summary>
    public static IEnumerable<(TileCoordinates Road, TileCoordinates[] Free)> FindRooms(int length) =>
        from index in Board.GetTilesById(Road)!.Order()
        let road = new TileCoordinates(index)
        from way in TileCoordinates.CardinalNeighbors
        let free = Enumerable.Range(1, length).Select(i => new TileCoordinates(road.x + (way.x * i), road.y + (way.y * i))).ToArray()
        where free.All(static tile => Board.Land.IsUnlocked(tile) && Board.Get(tile)?.Id == Buildings.Empty)
        select (road, free);
}
