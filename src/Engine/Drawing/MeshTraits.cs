using System.Runtime.InteropServices;

namespace Spirefold.Engine;

/// <summary>What a vertex carries besides colour.</summary>
/// <param name="Paint">0: its own colour alone. 1..16: times that colour of the renderer's palette. 255: the renderer's "_Color" instead, as far as its "_OverrideStrength" says.</param>
/// <param name="Openness">How much of the sky it sees; corners and the feet of walls see less.</param>
/// <param name="Joint">The bone that moves it in jointed figures; elsewhere how far the wind moves it.</param>
/// <param name="Shine">Above 0 light of its own, as in lit windows; below 0 gloss, as of glass.</param>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct MeshTraits(byte Paint, byte Openness, byte Joint, sbyte Shine)
{
    public const byte OwnColor = 255;

    /// <summary>Plain: its own colour under an open sky.</summary>
    public MeshTraits()
        : this(0, 255, 0, 0)
    {
    }
}
