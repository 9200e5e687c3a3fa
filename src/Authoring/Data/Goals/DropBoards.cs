using System.Numerics;
using Result = Spirefold.MinigamePachinkoSimulation.Result;

namespace Spirefold.Authoring;

/// <summary>
/// The boards of the drop game, by template. Their numbers were found by simulation, and a peg that is moved by one unit sends
/// every ball elsewhere: after a change, `--drops FOLDER` writes how they fall.
/// </summary>
internal static class DropBoards
{
    public const string Football = "MinigameSoccer";
    public const string Basketball = "MinigameBasketball";

    private const float HalfWidth = 210;
    private const int CoinsOfADrum = 30_000;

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
        var cone = new PegKind(PlayerBlob.Inventory_Rep_ID, 1, Radius: 7, Bounce: 0.85f, Spread: 0.15f, Friction: 0.15f);
        var boards = cone with { Radius = 26 };
        var coins = cone with { Currency = Currencies.Coin, Amount = CoinsOfADrum, Radius = 29, Bounce = 1.65f };
        var points = coins with { Currency = "EPGreen", Amount = 1 };
        return new()
        {
            NumBalls = 5,
            DropHeight = 523,
            BallRadius = 17,
            BallBounce = 0.2f,
            Gravity = 280,
            DurationSeconds = 8,
            Planes = MakeWalls(bounce: 0.85f, floor: 0.3f),
            Rails = MakePosts(height: 60, -120, -30, 30, 120),
            Pegs =
            [
                .. coins.Row(363, -120, 120),
                .. points.Row(308, 0),
                .. points.Row(212, -75, 75),
                .. cone.Row(466, -160, -80, 0, 80, 160),
                .. cone.Row(409, -40, 40),
                .. boards.Row(409, -218, 218),
                .. boards.Row(295, -218, 218),
                .. cone.Row(238, -160, 160),
                .. boards.Row(181, -218, 218),
                .. cone.Row(124, -160, -80, 0, 80, 160),
            ],
            Zones = MakeZones([-120, -30, 30, 120], [1, 2, 5, 3, 1]),
        };
    }

    private static PachinkoBoard MakeBasketball()
    {
        var stud = new PegKind(PlayerBlob.Inventory_Rep_ID, 1, Radius: 7, Bounce: 0.7f, Spread: 0.2f, Friction: 0);
        var boards = stud with { Radius = 15 };
        var coins = stud with { Currency = Currencies.Coin, Amount = CoinsOfADrum, Radius = 29, Bounce = 1.2f };
        var points = coins with { Currency = "EPGreen", Amount = 1 };
        return new()
        {
            NumBalls = 5,
            DropHeight = 503,
            BallRadius = 16,
            BallBounce = 0.5f,
            Gravity = 300,
            DurationSeconds = 8,
            Planes = MakeWalls(bounce: 0.15f, floor: 0.2f),
            Rails = MakePosts(height: 34, -137, -64, 9, 65, 138),
            Pegs =
            [
                .. coins.Row(339, 0),
                .. points.Row(207, -117, 117),
                .. points.Row(220, 0),
                .. coins.Row(87, -53, 53),
                .. stud.Row(443, -168, -84, 0, 84, 168),
                .. stud.Row(383, -126, 126),
                .. boards.Row(383, -206, 206),
                .. stud.Row(323, -168, -84, 84, 168),
                .. boards.Row(263, -206, 206),
                .. boards.Row(143, -206, 206),
                .. stud.Row(83, -168, 168),
            ],
            Zones = MakeZones([-137, -64, 9, 65, 138], [1, 2, 3, 6, 2, 1]),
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
    private sealed record PegKind(string Currency, int Amount, float Radius, float Bounce, float Spread, float Friction)
    {
        public IEnumerable<BoardPeg> Row(float y, params float[] places) =>
            places.Select(x => new BoardPeg(new(x, y), Radius, Currency, Amount, Bounce, Bounce + Spread, Friction));
    }
}
