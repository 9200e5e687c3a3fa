using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The great leap to a park, with the camera behind it.</summary>
internal sealed class ZoopAction(Animal animal, Vector3 target, Action<Animal> arrived) : CritterAction(animal)
{
    private const float Seconds = 1.1f;
    private const float Height = 2.2f;

    private Vector3 start;

    public override void Begin()
    {
        (start, Duration) = (Transform.LocalPosition, Seconds);
        Transform.LocalRotation = Angles.LookRotation((target - start) with { Y = 0 });
        GameboardCameraSystem.Instance.LookAtMe(new Vector2(target.X, target.Z), Seconds);
        Critter.Move(Critter.CanFly ? "fly" : "hop");
    }

    protected override void Step(float dt)
    {
        var share = Progress * Progress * (3 - (2 * Progress));
        Transform.LocalPosition = Vector3.Lerp(start, target, share) + new Vector3(0, Height * 4 * share * (1 - share), 0);
    }

    protected override void End() => arrived(animal);
}
