namespace Spirefold;

/// <summary>
/// A hero in the streets. He wanders about until he has something to offer; then he waits for the player, runs to where he is sent, does his
/// work there, and wanders on.
/// </summary>
public sealed partial class Citizen : Walker
{
    private const int RunFactor = 8;

    internal Citizen(CitySim sim, CitizenData data, TileCoordinates start)
        : base(sim)
    {
        Learn(data);
        StandOn(start);
    }

    public override float MaxSpeed => Record.MaxSpeed * (VisualState == CitizenState.RUNNING ? RunFactor : 1);

    /// <summary>He waits for the player, who has something to see.</summary>
    public override bool UpdatePosition => !IsReady && !CanLevelUp;

    public override void Update(float dt)
    {
        Timeline.Update(dt);
        if (IsPerformingAction || !Walk(dt))
        {
            return;
        }

        if (VisualState == CitizenState.RUNNING)
        {
            Perform();
        }
        else
        {
            Wander();
        }
    }

    public override void OnTap() => (View as CitizenViewModel)?.Inspect();

    /// <summary>On to any other street.</summary>
    private void Wander()
    {
        if (Sim.DrawStreet() is { } street)
        {
            GoTo(street, staysOutside: false);
        }
    }

    private void GoTo(int target, bool staysOutside)
    {
        Sample(out var position, out _);
        GoTo(position, target, staysOutside);
    }
}
