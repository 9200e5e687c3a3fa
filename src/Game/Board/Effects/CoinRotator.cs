using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A coin that may lie still, spin about one of its axes, or tumble.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class CoinRotator : Component
{
    private Vector3 spin;

    private enum State
    {
        NonSpinning = 0,
        SpinOne = 1,
        SpinTwo = 2,
    }

    /// <summary>Degrees in a sixtieth of a second, at most.</summary>
    [Authored]
    public float RotationSpeed { get; set; }

    protected override void OnStart()
    {
        var state = (State)SharedRandom.Int(0, 3);
        var x = SharedRandom.Float(-RotationSpeed, RotationSpeed);
        var y = SharedRandom.Float(-RotationSpeed, RotationSpeed);
        spin = state switch
        {
            State.SpinOne when SharedRandom.Int(0, 2) == 0 => new Vector3(x, 0, 0),
            State.SpinOne => new Vector3(0, y, 0),
            State.SpinTwo => new Vector3(x, y, 0),
            _ => default,
        };
        Enabled = state != State.NonSpinning;
    }

    protected override void OnUpdate() => Transform.LocalEulerAngles += spin * (60 * Clock.Delta);
}
