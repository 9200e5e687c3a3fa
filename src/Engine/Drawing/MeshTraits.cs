namespace Spirefold.Engine;

/// <summary>What a vertex carries besides colour.</summary>
/// <param name="Paint">0: its own colour. 1..16: that colour of the renderer's palette. 255: the renderer's "_Color".</param>
/// <param name="Openness">How much of the sky it sees; corners and feet of walls see less.</param>
/// <param name="Joint">The bone that moves it, in jointed figures.</param>
/// <param name="Glow">Light of its own, as in lit windows.</param>
public readonly record struct MeshTraits(byte Paint = 0, byte Openness = 255, byte Joint = 0, byte Glow = 0);
