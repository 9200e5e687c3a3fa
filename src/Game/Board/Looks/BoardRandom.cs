using System.Numerics;

namespace Spirefold;

/// <summary>Random numbers that belong to a place on the board: the same each time that the city is shown.</summary>
internal static class BoardRandom
{
    /// <summary>Things at different points of one tile get different numbers.</summary>
    public static GameboardRandom At(Vector3 position) => GameboardModel.Instance.GetRNG(IndexOf(position, 1) + Math.Abs(IndexOf(position, 1000)));

    /// <summary>All things on a tile get the same numbers.</summary>
    public static GameboardRandom OfTile(Vector3 position) => GameboardModel.Instance.GetRNG(IndexOf(position, 1));

    /// <summary>The number that a thing's look goes by; null leaves it to chance.</summary>
    /// <param name="offset">How many numbers to skip, for things that would otherwise be alike.</param>
    public static int? Variation(TileCoordinates.RandomType type, Vector3 position, int offset)
    {
        if (type == TileCoordinates.RandomType.RANDOM)
        {
            return null;
        }

        var random = type == TileCoordinates.RandomType.TILE_COORD ? OfTile(position) : At(position);
        for (var i = 0; i < offset; i++)
        {
            random.Next();
        }

        return random.Next();
    }

    /// <summary>Runs now when a city is shown, else as soon as one is. Undone by disposing.</summary>
    public static void WhenBoardIsReady(Action setup)
    {
        if (GameboardModel.Instance.Data is not null)
        {
            setup();
        }
        else
        {
            GameboardModel.Instance.OnGameboardInitialized += setup;
        }
    }

    private static int IndexOf(Vector3 position, int scale) =>
        TileCoordinates.Index((int)(position.X * scale), (int)(position.Z * scale));
}
