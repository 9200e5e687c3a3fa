using System.Numerics;
using MinigamePhysics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Shows the ball where the simulation has it. Its parent measures in the board's units, and lies flat: the board's y is its z.</summary>
public sealed class MinigameBall : Component
{
    private const float StandsStill = 0.01f;

    private Sphere? shell;
    private Vector3 otherPosition;
    private float normalizedTime = 1;
    private Quaternion rolled = Quaternion.Identity;
    private Vector3? last;

    [Authored] public float Radius { get; set; }

    [Authored] public float Bounce { get; set; } = 0.5f;

    [Authored] public float Friction { get; set; } = 0.2f;

    /// <summary>Where it hangs.</summary>
    [Authored] public float DropHeight { get; set; }

    /// <summary>What turns.</summary>
    [Authored] public Transform? Model { get; set; }

    [Authored] public TrailRenderer? Trail { get; set; }

    /// <summary>Where it is seen, on the board.</summary>
    public Vector3 Place { get; private set; }

    /// <param name="isNew">It begins elsewhere.</param>
    public void Initialize(Sphere shell, bool isNew)
    {
        this.shell = shell;
        last = isNew ? null : last;
    }

    /// <summary>For a moment it is seen elsewhere, and comes over to its real place.</summary>
    /// <param name="normalizedTime">1 when it is there.</param>
    public void SetEaseIn(Vector3 otherPosition, float normalizedTime) => (this.otherPosition, this.normalizedTime) = (otherPosition, normalizedTime);

    protected override void OnLateUpdate()
    {
        if (shell is null)
        {
            return;
        }

        Place = normalizedTime < 1 ? Vector3.Lerp(otherPosition, shell.position, Math.Max(0, normalizedTime)) : shell.position;
        var isElsewhere = last is null;
        Roll();
        Transform.LocalPosition = new Vector3(Place.X, Radius, Place.Y);
        if (isElsewhere)
        {
            Trail?.Clear();
        }

        // It spins as it does in the simulation, about the axis that stands on the board, and rolls besides.
        var spin = shell.rotation;
        Model?.LocalRotation = Quaternion.Normalize(rolled * new Quaternion(-spin.X, -spin.Z, -spin.Y, spin.W));
    }

    private void Roll()
    {
        var way = Place - (last ?? Place);
        last = Place;
        var length = way.Length();
        if (length > StandsStill)
        {
            var axis = new Vector3(way.Y, 0, -way.X) / length;
            rolled = Quaternion.Normalize(Quaternion.CreateFromAxisAngle(axis, length / Radius) * rolled);
        }
    }
}
