using Spirefold.Engine;

namespace Spirefold;

/// <summary>Rests, and looks about without turning.</summary>
internal sealed class IdleAction(Critter critter) : CritterAction(critter)
{
    private const float Shortest = 1.5f;
    private const float Longest = 4.5f;

    public override void Begin()
    {
        Duration = SharedRandom.Float(Shortest, Longest);
        Critter.Move(SharedRandom.Int(0, 2) == 0 ? "idle" : "look");
    }

    protected override void Step(float dt)
    {
    }
}
