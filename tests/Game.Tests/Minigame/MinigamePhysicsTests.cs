using System.Numerics;
using MinigamePhysics;

namespace Game.Tests.Minigame;

public sealed class MinigamePhysicsTests
{
    [Theory]
    [InlineData(new[] { 0.01f }, 0, 0.01f)]
    [InlineData(new[] { 0.01f, 0.01f }, 1, 0.0033333320f)]

    // Three steps of single precision are longer than this.
    [InlineData(new[] { 0.05f }, 2, 0.016666664f)]
    [InlineData(new[] { 1f / 60, 1f / 60, 1f / 60 }, 3, 0)]
    public void OnlyWholeStepsRun(float[] frames, int steps, float left)
    {
        var ball = MakeBall();
        var simulation = new Simulation { gravity = new(0, -60, 0), points = { ball } };
        foreach (var frame in frames)
        {
            simulation.Update(frame);
        }

        Assert.Equal(-steps, ball.velocity.Y, 1e-4f);
        Assert.Equal(left, simulation.time, 1e-8f);
    }

    [Fact]
    public void ABallThatLeavesAPegIsLeftAlone()
    {
        var hits = 0;
        var ball = MakeBall(velocity: new(0, 10, 0));
        var simulation = new Simulation
        {
            points = { ball },
            worldSpheres = { new() { radius = 5, position = new(0, -5, 0), elastic = 1, OnCollide = (_, _) => hits++ } },
        };

        simulation.Update(Simulation.Step);
        Assert.Equal((0, 10), (hits, ball.velocity.Y));

        ball.velocity = ball.previousVelocity = new(0, -10, 0);
        simulation.Update(Simulation.Step);
        Assert.Equal(1, hits);
        Assert.Equal(10, ball.velocity.Y, 1e-4f);
    }

    [Theory]
    [InlineData(60, "180.0")]
    [InlineData(63, "188.9")]
    [InlineData(120, "0.0")]
    public void AReleaseIsNamedByItsAngle(int frame, string angle) =>
        Assert.Equal(angle, PachinkoPhysics.GetAngle((frame + 0.5f) / 60, PachinkoPhysics.UsualFrequency));

    /// <summary>Bit by bit, on every system and processor: the tables of bad drops stand in game data that all of them read.</summary>
    [Fact]
    public void ADropEndsWhereItAlwaysEnded()
    {
        var sum = 17;
        foreach (var angle in PachinkoPhysics.FindAngles(PachinkoPhysics.UsualFrequency))
        {
            var drop = new PachinkoDrop(SmallBoard);
            drop.Release(angle, seed: 3);
            drop.Advance(5);
            sum = unchecked((sum * 31) + BitConverter.SingleToInt32Bits(drop.Ball.position.X) + drop.Hits.Count);
        }

        Assert.Equal(-2_114_607_631, sum);
    }

    private static PachinkoBoard SmallBoard => new()
    {
        NumBalls = 1,
        DropHeight = 400,
        BallRadius = 16,
        Gravity = 300,
        DurationSeconds = 10,
        Planes = [new(new(-210, 0), Vector2.UnitX, 0.5f), new(new(210, 0), -Vector2.UnitX, 0.5f), new(Vector2.Zero, Vector2.UnitY, 0.5f)],
        Rails = [new(new(0, 0), new(0, 40), 3, 0.3f)],
        Pegs = [.. Enumerable.Range(0, 24).Select(static i => new BoardPeg(new((i % 6 * 70) - 175 + (i / 6 % 2 * 35), 100 + (i / 6 * 60)), 7, "Coin", 1, 1, 1.2f))],
        Zones = [],
    };

    private static Sphere MakeBall(Vector3 velocity = default) => new()
    {
        radius = 1,
        mass = 1,
        I = 1,
        elastic = 1,
        velocityDamp = new(1, 1, 0),
        avelDamp = 1,
        velocity = velocity,
        previousVelocity = velocity,
    };
}
