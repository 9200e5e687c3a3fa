using System.Numerics;

namespace Spirefold.Engine.Tests;

/// <summary>Goes straight on, and begins again at the other end of the town.</summary>
public sealed class Traveller : Component
{
    public float Speed { get; set; }

    public float Reach { get; set; }

    protected override void OnUpdate()
    {
        var place = Transform.Position + (Transform.Forward * Speed * Clock.Delta);
        if (Vector3.Dot(place, Transform.Forward) > Reach)
        {
            place -= Transform.Forward * Reach * 2;
        }

        Transform.Position = place;
    }
}
