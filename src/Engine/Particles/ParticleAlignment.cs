namespace Spirefold.Engine;

public enum ParticleAlignment
{
    /// <summary>Each faces the camera.</summary>
    Camera,

    /// <summary>Flat, as the object's own x and y axes lie.</summary>
    Object,

    /// <summary>Faces the camera, and is drawn out the way it goes.</summary>
    Motion,
}
