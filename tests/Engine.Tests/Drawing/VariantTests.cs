using System.Numerics;

namespace Spirefold.Engine.Tests;

/// <summary>One house for each look that the game switches to, in a real window.</summary>
[Trait("Needs", "Window")]
public sealed class VariantTests : IDisposable
{
    private static readonly string[] Looks =
    [
        "", "_VARIANT_UI", "_VARIANT_FADE", "_VARIANT_BRIGHT", "_VARIANT_TINTED", "_VARIANT_SHEEN",
        "_VARIANT_BEND", "_VARIANT_MERGE_TARGET", "_VARIANT_MERGE_SELECTED", "_GROUND_SPOT", "_VARIANT_SUBDIVISION_BORDER", "BALLOON",
    ];

    private readonly WindowHost host = new("Variants", 1280, 720);
    private readonly List<string> complaints = [];
    private readonly PropertyBlock block = new();
    private readonly Camera camera;

    public VariantTests()
    {
        EngineConsole.Written += Note;
        camera = new SceneObject("camera").Add<Camera>();
        camera.FieldOfView = 32;
        camera.Transform.EulerAngles = new Vector3(35, 20, 0);
        camera.Transform.Position = -camera.Transform.Forward * 11;
    }

    public void Dispose()
    {
        EngineConsole.Written -= Note;
        host.Dispose();
    }

    [Fact]
    public void EveryLookIsDrawnAndDiffers()
    {
        block.SetFloat("_Fade", 0.5f);
        block.SetVector("_Bend", new Vector4(0, 0, 0.5f, 1));
        block.SetVector("_BalloonProperties", new Vector4(4, 8, 1, 0));
        block.SetVector("_ColorProperties", new Vector4(8, 3, 0, 0));
        block.SetFloat("_GridFade", 1);
        block.SetMatrix("_Rows", new Matrix4x4(1, 1, 1, 1, 1, 0, 0, 1, 1, 0, 0, 1, 1, 1, 1, 1));
        ShaderGlobals.SetColor(ShaderProperty.Id("_TintColor"), Color.Rgb(0xFF8080));
        ShaderGlobals.SetVector(ShaderProperty.Id("_BendParams"), new Vector4(9, 0, 0, 0));
        ShaderGlobals.SetKeyword("_GLOBAL_DISTANCE_CUE", true);
        var (house, lawn) = (TownModels.House(1), TownModels.Lawn());
        for (var i = 0; i < Looks.Length; i++)
        {
            Show(house, Shader.Lit, Looks[i], Place(i));
            Show(lawn, Shader.Ground, Looks[i], Place(i) + new Vector3(-0.5f, -0.01f, -1.4f));
        }

        Array.ForEach(new ShaderVariants().Variants, static v => v.WarmUp());
        host.Run(2);
        var photo = new Photo(host, "variants");
        Assert.Empty(complaints);

        // The plain look against each other one, where house and lawn lie.
        var (roof, grass) = (new Vector3(0, 0.45f, -0.1f), new Vector3(0, 0, -0.9f));
        for (var i = 1; i < Looks.Length; i++)
        {
            var change = Difference(photo, Place(0) + roof, Place(i) + roof) + Difference(photo, Place(0) + grass, Place(i) + grass);
            Assert.True(change > 0.02f, $"{Looks[i]} looks like nothing special");
        }
    }

    private static Vector3 Place(int look) => new(((look % 4) - 1.5f) * 1.6f, 0, ((look / 4) - 1) * -2f);

    private float Difference(Photo photo, Vector3 a, Vector3 b) => ((Vector4)photo.At(camera, a) - photo.At(camera, b)).Length();

    private void Note(string text, string stack, ConsoleEntryKind kind) => complaints.Add(text);

    private void Show(Mesh mesh, Shader shader, string look, Vector3 at)
    {
        var thing = new SceneObject(look);
        thing.Add<MeshFilter>().Mesh = mesh;
        var renderer = thing.Add<MeshRenderer>();
        var material = new Material(shader);
        if (look.Length > 0)
        {
            material.EnableKeyword(look);
            renderer.SetBlock(block);
        }

        renderer.SharedMaterial = material;
        thing.Transform.Position = at;
    }
}
