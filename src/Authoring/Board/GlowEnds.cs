using Spirefold.Authoring.Models;
using Spirefold.Engine;

namespace Spirefold.Authoring.Board;

/// <summary>The ends of a way that glows, on the ground. The way leaves each towards -x.</summary>
internal static class GlowEnds
{
    private const float Height = 0.04f;
    private const float Thickness = 0.005f;
    private const float Width = 0.12f;

    // An arrow's head, and how far from the middle of a tile it points.
    private const float Head = 0.2f;
    private const float Tip = -0.42f;

    private static readonly Paint Light = 0xFFE27A;

    /// <summary>By the strength of the glow, as all roads.</summary>
    public static SceneObject[] Ahead { get; } = ForEachLevel("GlowAhead", static (kit, paint) => kit.At(x: 0.25f).Ground(0.5f, Width, paint));

    /// <summary>The way comes from -z.</summary>
    public static SceneObject[] FromRight { get; } = ForEachLevel("GlowFromRight", static (kit, paint) => AddBend(kit, paint, -1));

    /// <summary>The way comes from +z.</summary>
    public static SceneObject[] FromLeft { get; } = ForEachLevel("GlowFromLeft", static (kit, paint) => AddBend(kit, paint, 1));

    /// <summary>On the doorstep of the building where the way ends.</summary>
    public static SceneObject Arrival { get; } = Make("GlowArrival", RoadViewModel.MaxGlow, static (_, _) => { });

    /// <summary>Where it begins.</summary>
    public static SceneObject Source { get; } = Make("GlowSource", RoadViewModel.MaxGlow, static (kit, paint) => kit.Cylinder(0.16f, Thickness, paint));

    private static SceneObject[] ForEachLevel(string name, Action<MeshKit, Paint> addTail) =>
        [.. Enumerable.Range(1, RoadViewModel.MaxGlow).Select(level => Make(name, level, addTail))];

    // To the far side of the way that goes on.
    private static void AddBend(MeshKit kit, Paint paint, int side) => kit.At(z: side * (0.25f - (Width / 4))).Ground(Width, 0.5f + (Width / 2), paint);

    private static SceneObject Make(string name, int level, Action<MeshKit, Paint> addTail)
    {
        var kit = new MeshKit().At(y: Height);
        var paint = Light.Glowing((float)level / RoadViewModel.MaxGlow);
        addTail(kit, paint);
        kit.At(x: (Tip + Head) / 2).Ground(-Tip - Head, Width, paint);
        kit.Prism(Thickness, paint, paint, new(Tip, 0), new(Tip + Head, Head), new(Tip + Head, -Head));

        var end = Templates.Plain($"{name}{level}", kit.ToMesh($"{name}{level}"));
        end.Get<MeshRenderer>()!.CastsShadow = false;
        return end;
    }
}
