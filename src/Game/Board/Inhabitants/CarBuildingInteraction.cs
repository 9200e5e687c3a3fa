using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>What passes between a building and a car that stops there: it is tossed in through the roof, or comes out of it.</summary>
public sealed class CarBuildingInteraction : Component
{
    private const float ArcHeight = 0.3f;

    private Transform? car;
    private float time;

    /// <summary>What flies.</summary>
    [Authored] public Transform Ball { get; set; } = null!;

    [Authored] public float Seconds { get; set; } = 0.5f;

    /// <summary>From the car to the building, not the other way.</summary>
    [Authored] public bool IsTossed { get; set; }

    /// <summary>The car may drive on meanwhile.</summary>
    public void Begin(Transform newCar)
    {
        car = newCar;
        Move();
    }

    protected override void OnUpdate()
    {
        time += Clock.Delta;
        if (time >= Seconds || car == null)
        {
            SceneObject.Destroy();
            return;
        }

        Move();
    }

    private void Move()
    {
        var share = Math.Clamp(time / Seconds, 0, 1);
        var place = Vector3.Lerp(Transform.Position, car!.Position, IsTossed ? 1 - share : share);
        Ball.Position = place + (Vector3.UnitY * ArcHeight * MathF.Sin(share * MathF.PI));
        Ball.LocalEulerAngles = new Vector3(0, share * 360, 0);
    }
}
