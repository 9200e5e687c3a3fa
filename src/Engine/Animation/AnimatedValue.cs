namespace Spirefold.Engine;

/// <summary>What a clip can change. Places and angles are added to the pose that the object rests in, scales multiply its scale.</summary>
public enum AnimatedValue
{
    X,
    Y,
    Z,

    /// <summary>Degrees about the resting x axis; so for yaw about y and roll about z.</summary>
    Pitch,
    Yaw,
    Roll,
    ScaleX,
    ScaleY,
    ScaleZ,

    /// <summary>Whether the object is active: from 0.5 on.</summary>
    Active,

    /// <summary>Of the canvas group on the object.</summary>
    Alpha,

    /// <summary>Of the renderer on the object: 0 is solid, 1 is gone.</summary>
    Fade,
}
