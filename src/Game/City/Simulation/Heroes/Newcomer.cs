using System.Numerics;

namespace Spirefold;

/// <summary>Somebody who came with a moving truck, with his family or without. He runs to a home nearby, and they move in.</summary>
internal sealed class Newcomer : Walker
{
    /// <summary>People get out on all sides.</summary>
    private const float DoorDistance = 0.3f;

    private readonly int people;
    private int home;
    private bool isGone;

    /// <param name="sim">Where he comes to live.</param>
    /// <param name="record">How he looks, and where such people live.</param>
    /// <param name="people">That many come with him, himself included.</param>
    /// <param name="place">Where he gets out.</param>
    /// <param name="home">A tile of the home.</param>
    public Newcomer(CitySim sim, ProtoCitizen record, int people, Vector3 place, int home)
        : base(sim)
    {
        (Record, this.people, this.home) = (record, people, home);
        var (x, z) = MathF.SinCos(sim.Random() * MathF.Tau);
        GoTo(place + (new Vector3(x, 0, z) * DoorDistance), home);
    }

    public override string State => nameof(CitizenState.RUNNING);

    public override bool Done => isGone;

    public override void Update(float dt)
    {
        if (!Walk(dt) || Sim.IsInUse(home))
        {
            return;
        }

        if (Sim.IsHome(home, Record))
        {
            Sim.ReturnPopulation(home, people);
            isGone = true;
            return;
        }

        // It was merged or moved meanwhile.
        Sample(out var place, out _);
        if (Sim.FindHome(place, Record) is { } other)
        {
            GoTo(place, home = other);
        }
        else
        {
            isGone = true;
        }
    }
}
