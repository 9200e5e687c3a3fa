namespace Spirefold.Engine;

/// <summary>Particles that all come at one moment, in seconds since the effect began.</summary>
public readonly record struct ParticleBurst(float Time, int Count);
