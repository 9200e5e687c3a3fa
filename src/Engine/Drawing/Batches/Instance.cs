using System.Numerics;

namespace Spirefold.Engine;

/// <summary>What the engine itself keeps of each instance; the graphics card has the <see cref="InstanceRecord"/>.</summary>
internal struct Instance
{
    public Renderer Renderer;
    public int Slot;

    /// <summary>Centre and radius in the world.</summary>
    public Vector4 Sphere;

    /// <summary>The frame from which on it counts as standing still.</summary>
    public long StillFrom;

    /// <summary>How often it has stood still and then moved on, as cars do. What does so often is waited for longer.</summary>
    public int Departures;

    /// <summary>Its shadow is drawn into the map that is kept.</summary>
    public bool HasKeptShadow;
}
