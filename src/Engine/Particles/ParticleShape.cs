namespace Spirefold.Engine;

/// <summary>Where particles begin, and which way they go. Unless they fly outwards they go along the object's z axis.</summary>
public enum ParticleShape
{
    Point,

    /// <summary>From a disc, spreading by the cone angle.</summary>
    Cone,

    /// <summary>From inside a ball, outwards.</summary>
    Ball,

    /// <summary>The half of it towards z.</summary>
    Dome,

    /// <summary>From inside a disc, outwards and level with it.</summary>
    Disc,

    /// <summary>From inside a cube with sides of 1.</summary>
    Box,

    /// <summary>From a line along x, twice the radius long.</summary>
    Line,
}
