using System.Numerics;
using Spirefold.Authoring.Models;
using Spirefold.Engine;

namespace Spirefold.Authoring;

public sealed class BuildingColorTests
{
    private const float SmallestShare = 0.08f;
    private const float Alike = 0.36f;

    /// <summary>Each city deals palettes anew, so a red barn must be red in all of them. Roofs may differ, as those of neighbours have to.</summary>
    [Fact]
    public void WhatABuildingIsKnownByHasTheSameColourInEachPalette()
    {
        var roofs = (byte[])[Tone.Roof.Slot, Tone.Quiet(Tone.Roof).Slot];
        var faults =
            from family in Buildings.Families.AsParallel()
            let palettes = BuildingPalettes.For(family).ToArray()
            where palettes.Length > 0
            from level in Enumerable.Range(1, family.Levels.Length)
            from tone in FindLargeTones(family.Model(level))
            where !roofs.Contains(tone)
            let colors = palettes.Select(p => (Vector4)(Color)p.Paints[tone - 1]).ToArray()
            from first in colors
            from second in colors
            let distance = Vector4.Distance(first, second)
            where distance > Alike
            group distance by $"{family.IdOf(level)}, colour {tone - 1}" into fault
            select $"{fault.Key}: {fault.Max():0.00}";
        Assert.Empty(faults);
    }

    /// <summary>Those that cover more than a little of what a palette paints.</summary>
    private static IEnumerable<byte> FindLargeTones(Mesh mesh)
    {
        var part = mesh.Parts[0];
        var faces = mesh.Triangles.AsSpan(part.FirstIndex, part.IndexCount).ToArray().Chunk(3)
            .Select(f => (Tone: mesh.Traits[f[0]].Paint, Area: Vector3.Cross(mesh.Vertices[f[1]] - mesh.Vertices[f[0]], mesh.Vertices[f[2]] - mesh.Vertices[f[0]]).Length()))
            .Where(static f => f.Tone is > 0 and <= 16)
            .ToArray();
        var whole = faces.Sum(static f => f.Area);
        return faces.GroupBy(static f => f.Tone).Where(g => g.Sum(static f => f.Area) > SmallestShare * whole).Select(static g => g.Key);
    }
}
