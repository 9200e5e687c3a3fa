using System.Numerics;

namespace Spirefold;

/// <summary>
/// A board as plain shapes, in its own units: x to the right, y up, the ball hangs at x = 0. Wherever the board is drawn,
/// a ball falls here, so that a window or a sliding card can't change where it lands.
/// </summary>
public sealed record PachinkoBoard
{
    public required int NumBalls { get; init; }
    public required float DropHeight { get; init; }
    public required float BallRadius { get; init; }
    public float BallBounce { get; init; } = 0.5f;
    public float BallFriction { get; init; } = 0.2f;
    public required float Gravity { get; init; }

    /// <summary>Pegs lose their bounce over this time.</summary>
    public required float DurationSeconds { get; init; }

    public required IReadOnlyList<BoardPlane> Planes { get; init; }
    public required IReadOnlyList<BoardRail> Rails { get; init; }
    public required IReadOnlyList<BoardPeg> Pegs { get; init; }
    public required IReadOnlyList<BoardZone> Zones { get; init; }

    public Vector3 DropPosition => new(0, DropHeight, 0);

    /// <summary>What a game's pieces come to, in the order of the scene.</summary>
    public static PachinkoBoard Of(MinigamePachinko game)
    {
        var (root, ball) = (game.SceneObject, game.Ball!);
        return new()
        {
            NumBalls = game.NumBalls,
            DropHeight = ball.DropHeight,
            BallRadius = ball.Radius,
            BallBounce = ball.Bounce,
            BallFriction = ball.Friction,
            Gravity = game.Gravity,
            DurationSeconds = game.DurationSeconds,
            Planes = [.. root.GetAllBelow<MinigameCollisionPlane>(includeInactive: true).Select(static piece => piece.Shape)],
            Rails = [.. root.GetAllBelow<MinigameCollisionCapsule>(includeInactive: true).Select(static piece => piece.Shape)],
            Pegs = [.. root.GetAllBelow<MinigameCollisionSphere>(includeInactive: true).Select(static piece => piece.Shape with { Amount = piece.GetAmount })],
            Zones = [.. root.GetAllBelow<MinigameTriggerCylinder>(includeInactive: true).Select(static piece => piece.Shape)],
        };
    }
}

/// <param name="Normal">Of unit length, into the board.</param>
public readonly record struct BoardPlane(Vector2 Position, Vector2 Normal, float Bounce);

public readonly record struct BoardRail(Vector2 A, Vector2 B, float Radius, float Bounce, float Friction = 0.5f);

/// <param name="Currency">What a hit pays.</param>
/// <param name="MinBounce">For the least bouncy seed.</param>
public readonly record struct BoardPeg(
    Vector2 Position, float Radius, string Currency, int Amount, float MinBounce, float MaxBounce, float Friction = 0.5f);

/// <param name="Increment">What each landing adds to the multiplier.</param>
public readonly record struct BoardZone(string Id, Vector2 Position, float Width, float Height, int StartMultiplier, int Increment);
