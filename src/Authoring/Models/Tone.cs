using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>What each building's palette colours, in the order in which palettes list it.</summary>
internal static class Tone
{
    private const int Quieter = 8;

    public static Paint Wall { get; } = Paint.Palette(0);

    /// <summary>For an annex, a gable or a storey that stands out from the walls.</summary>
    public static Paint SecondWall { get; } = Paint.Palette(1);

    public static Paint Roof { get; } = Paint.Palette(2);

    public static Paint Trim { get; } = Paint.Palette(3);

    /// <summary>Doors, awnings, signs.</summary>
    public static Paint Accent { get; } = Paint.Palette(4);

    public static Paint SecondAccent { get; } = Paint.Palette(5);

    /// <summary>Plinths and ground floors.</summary>
    public static Paint Base { get; } = Paint.Palette(6);

    /// <summary>The same tone with less contrast. Anything else stays as it is.</summary>
    public static Paint Quiet(Paint paint) => paint.Slot is > 0 and <= Quieter ? paint with { Slot = (byte)(paint.Slot + Quieter) } : paint;
}
