using System.Numerics;
using Result = Spirefold.MinigamePachinkoSimulation.Result;

namespace Spirefold.Authoring;

/// <summary>
/// The boards of the drop game, by template. Their numbers were found by simulation, and a peg that is moved by one unit sends
/// every ball elsewhere: after a change, `--drops FOLDER` writes how they fall. On these, who aims wins twice as much as who taps blindly.
/// </summary>
internal static class DropBoards
{
    public const string Football = "MinigameSoccer";
    public const string Basketball = "MinigameBasketball";

    /// <summary>What the two kinds of bumpers pay at home. Guests find another pair each day, so that no bumper has a currency of its own.</summary>
    public const string FirstPrize = Currencies.Coin;
    public const string SecondPrize = "EPGreen";

    /// <summary>Bumpers of all currencies fit both boards.</summary>
    public const float DrumRadius = 29;

    private const float HalfWidth = 210;

    public static IReadOnlyDictionary<string, PachinkoBoard> All { get; } = new Dictionary<string, PachinkoBoard>
    {
        [Football] = MakeFootball(),
        [Basketball] = MakeBasketball(),
    };

    private static readonly Lazy<IReadOnlyDictionary<string, IReadOnlyList<Result>>> Sweeps =
        new(static () => All.ToDictionary(static board => board.Key, static board => MinigamePachinkoSimulation.Run(board.Value)));

    /// <summary>How a ball falls from every angle, with every bounciness.</summary>
    public static IReadOnlyList<Result> Sweep(string template) => Sweeps.Value[template];

    /// <summary>A table for each game, named after it.</summary>
    public static void WriteReports(string folder)
    {
        Directory.CreateDirectory(folder);
        foreach (var game in Minigames.All.Cast<ProtoMinigame>())
        {
            var report = PachinkoReport.Emit(All[game.PrefabPath!], Sweep(game.PrefabPath!), game.MinimumLuckyRewards);
            File.WriteAllText(Path.Combine(folder, $"{game.id}.csv"), report);
        }
    }

    private static PachinkoBoard MakeFootball()
    {
        var cone = new PegKind(PlayerBlob.Inventory_Rep_ID, Radius: 7, Bounce: 0.85f, Spread: 0.05f, Friction: 0.15f);
        var cushion = cone with { Radius = 23 };
        var coins = cone with { Currency = FirstPrize, Radius = DrumRadius, Bounce = 1.65f };
        var points = coins with { Currency = SecondPrize };
        return new()
        {
            NumBalls = 5,
            DropHeight = 522,
            BallRadius = 17,
            BallBounce = 0.2f,
            Gravity = 285,
            DurationSeconds = 8,
            Planes = MakeWalls(bounce: 0.85f, floor: 0.05f),
            Rails = MakePosts(height: 38, -113, -31, 31, 113),
            Pegs =
            [
                .. cone.Row(466, -158, -92, 92, 158, 0),
                .. cone.Row(411, -40, 40),
                .. cushion.Row(411, -211, 211),
                .. cushion.Row(305, -211, 211),
                .. cushion.Row(174, -211, 211),
                .. cone.Row(230, -156, 156),
                .. cone.Row(116, -163, -66, 66, 163, 0),
                .. coins.Row(363, -111, 111),
                .. points.Row(310, 0),
                .. points.Row(203, -60, 60),
            ],
            Zones = MakeZones([-113, -31, 31, 113], [1, 2, 5, 3, 1]),
        };
    }

    private static PachinkoBoard MakeBasketball()
    {
        var cone = new PegKind(PlayerBlob.Inventory_Rep_ID, Radius: 7, Bounce: 0.7f, Spread: 0.2f, Friction: 0);
        var cushion = cone with { Radius = 15 };
        var coins = cone with { Currency = FirstPrize, Radius = DrumRadius, Bounce = 1.1f };
        var points = coins with { Currency = SecondPrize };
        return new()
        {
            NumBalls = 5,
            DropHeight = 503,
            BallRadius = 16,
            BallBounce = 0.5f,
            Gravity = 300,
            DurationSeconds = 8,
            Planes = MakeWalls(bounce: 0.15f, floor: 0.2f),
            Rails = MakePosts(height: 34, -137, -66, 3, 65, 138),
            Pegs =
            [
                .. cone.Row(443, -168, -84, 84, 168, 0),
                .. cone.Row(383, -115, 115),
                .. cushion.Row(388, -206, 206),
                .. cushion.Row(263, -206, 206),
                .. cushion.Row(151, -206, 206),
                .. cone.Row(315, -168, -84, 84, 168),
                .. cone.Row(83, -168, 168),
                .. coins.Row(339, 0),
                .. coins.Row(90, -53, 53),
                .. points.Row(208, -117, 117),
                .. points.Row(220, 0),
            ],
            Zones = MakeZones([-137, -66, 3, 65, 138], [1, 2, 3, 6, 2, 1]),
        };
    }

    private static IReadOnlyList<BoardPlane> MakeWalls(float bounce, float floor) =>
    [
        new(new(-HalfWidth, 0), Vector2.UnitX, bounce),
        new(new(HalfWidth, 0), -Vector2.UnitX, bounce),
        new(Vector2.Zero, Vector2.UnitY, floor),
    ];

    private static IReadOnlyList<BoardRail> MakePosts(float height, params float[] places) =>
        [.. places.Select(x => new BoardRail(new(x, 0), new(x, height), Radius: 3, Bounce: 0.3f, Friction: 0.2f))];

    /// <summary>One between each two posts, flat on the floor: a ball has landed when it lies there.</summary>
    private static IReadOnlyList<BoardZone> MakeZones(float[] posts, int[] multipliers)
    {
        const float Height = 10;
        const float Gap = 8;
        float[] borders = [-HalfWidth, .. posts, HalfWidth];
        return
        [
            .. multipliers.Select((multiplier, i) => new BoardZone(
                $"Net{i + 1}", new((borders[i] + borders[i + 1]) / 2, Height / 2), borders[i + 1] - borders[i] - Gap, Height, multiplier, Increment: 1)),
        ];
    }

    /// <param name="Spread">From the least bouncy seed to the most.</param>
    private sealed record PegKind(string Currency, float Radius, float Bounce, float Spread, float Friction)
    {
        public IEnumerable<BoardPeg> Row(float y, params float[] places) =>
            places.Select(x => new BoardPeg(new(x, y), Radius, Currency, Amount: 1, Bounce, Bounce + Spread, Friction));
    }
}
