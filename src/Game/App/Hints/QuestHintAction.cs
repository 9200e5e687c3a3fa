using Spirefold.Engine;

namespace Spirefold;

/// <summary>A waypoint of a hint: a tile, a named place, something that moves, or a part of the screen.</summary>
public sealed class QuestHintAction
{
    /// <summary>How long the way to it takes.</summary>
    public float TweenSeconds { get; set; }

    /// <summary>How the pointer moves there, both from 0 to 1.</summary>
    public Curve Curve { get; set; } = Curve.Ease(0, 0, 1, 1);

    public string? SpecialCoord { get; set; }

    public float X { get; set; }

    public float Y { get; set; }

    public float Z { get; set; }

    /// <summary>What the pointer does when it sets out.</summary>
    public string? Trigger { get; set; }

    public string? UISceneObjectName { get; set; }

    public bool CacheTargetPosition { get; set; }

    public Transform? TargetTransform { get; set; }
}
