using Spirefold.Authoring.Models;
using Spirefold.Engine;

namespace Spirefold.Authoring.Board;

/// <summary>What rises from buildings, cars and people when they bring something: a coin, a cup, a token in its own colour.</summary>
internal static class Blips
{
    private const float Seconds = 1.4f;

    private static readonly Material Lit = new(Shader.Lit, "Blips");
    private static readonly AnimationController Rise = MakeRise();

    /// <summary>By the names under which the records ask for them.</summary>
    public static IEnumerable<SceneObject> All =>
        from record in Currencies.All
        let blip = record switch
        {
            ProtoCurrency money => (money.BlipPrefab, money.HexColor),
            ProtoCityItem item => (item.BlipPrefab, item.HexColor),
            _ => default,
        }
        where blip.BlipPrefab is not null
        group blip by blip.BlipPrefab into same
        select Make(same.Key, Color.Rgb(Convert.ToUInt32(same.First().HexColor, 16)));

    private static SceneObject Make(string name, Color color) => Template.Author(() =>
    {
        var root = new SceneObject(name);
        root.Add<SelfDestruct>().Seconds = Seconds;
        root.Add<Animator>().Controller = Rise;
        var token = new SceneObject("Token", root);
        token.Add<MeshFilter>().Mesh = Token(name, color);
        var renderer = token.Add<MeshRenderer>();
        (renderer.SharedMaterial, renderer.CastsShadow) = (Lit, false);
        return root;
    });

    // Upright, with the same three rings on both sides as the icons have: over a meadow a plain disc is lost.
    private static Mesh Token(string name, Color color)
    {
        var kit = new MeshKit();
        var (rim, face, middle) = (new Paint(CityIcons.Deeper(color)), new Paint(Color.Lerp(color, CityIcons.Deeper(color), 0.4f)), new Paint(Color.Lerp(color, Color.White, 0.4f)));
        foreach (var side in (float[])[90, -90])
        {
            var half = kit.Tilted(side);
            half.Cylinder(0.098f, 0.016f, rim, 14);
            half.At(y: 0.016f).Cylinder(0.076f, 0.005f, face, 14);
            half.At(y: 0.021f).Cylinder(0.036f, 0.005f, middle, 8);
        }

        return kit.ToMesh(name, onGround: false);
    }

    private static AnimationController MakeRise()
    {
        var clip = new AnimationClip("rise")
            .Animate("Token", AnimatedValue.Y, Curve.Through((0, 0.05f), (0.35f, 0.42f), (0.9f, 0.62f), (Seconds, 0.95f)))
            .Animate("Token", AnimatedValue.Yaw, Curve.Through((0, -200), (0.6f, 0), (Seconds, 0)))
            .Scale("Token", Curve.Through((0, 0.01f), (0.22f, 1.25f), (0.4f, 1), (1.15f, 1), (Seconds, 0.01f)));
        var controller = new AnimationController("Blip");
        controller.State("rise", clip);
        return controller;
    }
}
