using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>How far a card has turned over to show its back.</summary>
internal sealed class CardFlip
{
    private const float HalfTurn = 180;

    private float angle;

    /// <summary>Where it turns to.</summary>
    public bool IsFlipped { get; set; }

    public bool IsBackSeen => angle > HalfTurn / 2;

    private float Target => IsFlipped ? HalfTurn : 0;

    /// <summary>False when it lies still already.</summary>
    public bool Turn(Transform? card, float mostDegrees)
    {
        if (angle == Target)
        {
            return false;
        }

        Show(card, angle + Math.Clamp(Target - angle, -mostDegrees, mostDegrees));
        return true;
    }

    /// <summary>Turns over at once.</summary>
    public void Snap(Transform? card) => Show(card, Target);

    private void Show(Transform? card, float newAngle)
    {
        angle = newAngle;
        card?.LocalEulerAngles = new Vector3(angle, 0, 0);
    }
}
