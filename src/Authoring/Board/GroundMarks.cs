using Spirefold.Authoring.Models;
using Spirefold.Authoring.Screens;
using Spirefold.Engine;

namespace Spirefold.Authoring.Board;

/// <summary>Plates on the ground, as large as their root is scaled: where a building would stand, and what it has to do with others.</summary>
internal static class GroundMarks
{
    // Above lawns and pavements.
    private const float PlateHeight = 0.035f;
    private const float BorderWidth = 0.05f;

    private static readonly Color Free = Color.Rgb(0xFFFFFF, 0.5f);
    private static readonly Color Taken = Color.Rgb(0xE2402A, 1);
    private static readonly Color Reach = Color.Rgb(0xB8EE80, 0.2f);

    /// <summary>Bare land, in a checker that is hardly seen.</summary>
    public static ColorProfile Lawns { get; } =
        new() { Name = "Lawns", Palette = new SingleColorPalette { Name = "Lawns", Colors = [Color.Rgb(0x76A84D), Color.Rgb(0x75A74C)] } };

    public static ScreenContent Footprint { get; } = new("StorageFootprintPrefab", static () => Plate("Footprint", Reach));

    public static ScreenContent MergeHighlight { get; } = new("MergeHighlightPrefab", static () => Plate("MergeHighlight", Free));

    /// <summary>What lies below a building: nobody sees it until the building can be seen through.</summary>
    public static SceneObject Lot()
    {
        var kit = new MeshKit();
        kit.Ground(1, 1, Paints.Pavement);

        // A chalk line keeps the place of what has become glass.
        foreach (var side in (ReadOnlySpan<float>)[0, 90, 180, 270])
        {
            kit.Turned(side).At(0, PlateHeight, 0.5f - (BorderWidth / 2)).Ground(1, BorderWidth, Paints.White);
        }

        return Templates.Plain("Lot", kit.ToMesh("Lot"));
    }

    /// <summary>A chalk line along one side of a tile.</summary>
    public static SceneObject Border()
    {
        var kit = new MeshKit();
        kit.At(0.5f, PlateHeight).Ground(1, BorderWidth, Paints.White);
        var line = Templates.Plain("Border", kit.ToMesh("Border"));
        line.Get<MeshRenderer>()!.CastsShadow = false;
        return line;
    }

    private static SceneObject Plate(string name, Color reach)
    {
        var root = new SceneObject(name);
        var mark = root.Add<StorageFootprintViewModel>();
        (mark.GoodColor, mark.BadColor, mark.ReachColor) = (Free, Taken, reach);
        var plate = new SceneObject("Plate", root);
        var kit = new MeshKit();
        kit.At(y: PlateHeight).Ground(1, 1, Paints.White);
        plate.Add<MeshFilter>().Mesh = kit.ToMesh("Plate");
        var renderer = plate.Add<MeshRenderer>();
        (renderer.SharedMaterial, renderer.CastsShadow) = (new Material(Shader.Footprint, name), false);
        return root;
    }
}
