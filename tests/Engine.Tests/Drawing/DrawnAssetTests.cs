using System.Numerics;

namespace Spirefold.Engine.Tests;

public sealed class DrawnAssetTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    [Fact]
    public void AModelComesOutOfABundleAsItWentIn()
    {
        var kit = new MeshKit();
        kit.Box(1, 2, 1, 0xE2604A).Sides(s => s.Windows(2));
        kit.Slot(1).At(y: 2).Cylinder(0.2f, 0.5f, Paint.Palette(3));
        var mesh = kit.ToMesh("Mill");
        var sign = new Texture(2, 1, [new Color32(1, 2, 3), new Color32(4, 5, 6, 7)], "Sign") { Filter = TextureFilter.Nearest, Slices = 2 };
        var brick = new Material(Shader.Lit, "Brick") { MainTexture = sign, IsInstanced = false, Color = Color.Rgb(0x112233) };
        brick.EnableKeyword("_VARIANT_SHEEN");
        brick.Values.SetMatrix("_Rows", Matrix4x4.CreateTranslation(1, 2, 3));
        var writer = new BundleWriter("test");
        writer.Add(new Sprite(sign, new Rect(1, 0, 1, 1), Vector2.One) { PixelsPerUnit = 7 });
        writer.Add(new Icon("Badge") { { Color.Black, new Outline().Star(12, 12, 5, 11, 5) } });
        writer.Add(Template.Author(() =>
        {
            var root = new SceneObject("Mill");
            root.Add<MeshFilter>().Mesh = mesh;
            var renderer = root.Add<MeshRenderer>();
            renderer.SharedMaterials = [brick, null];
            renderer.CastsShadow = false;
            var camera = root.Add<Camera>();
            camera.IsOrthographic = true;
            camera.Overlays.Add(new SceneObject("above", root).Add<Camera>());
            return root;
        }));

        var bundle = new Bundle("test", writer.ToBytes());
        var mill = bundle.Load<SceneObject>("Mill")!.Instantiate();
        var readMesh = mill.Get<MeshFilter>()!.Mesh!;
        Assert.Equal(("Mill", mesh.Bounds), (readMesh.Name, readMesh.Bounds));
        Assert.Equal(mesh.Triangles, readMesh.Triangles);
        Assert.Equal(mesh.Colors, readMesh.Colors);
        Assert.Equal(mesh.Traits, readMesh.Traits);
        Assert.Equal(mesh.Parts, readMesh.Parts);
        Assert.True(Vector3.Distance(mesh.Normals[5], readMesh.Normals[5]) < 0.01f);

        var shown = mill.Get<MeshRenderer>()!;
        var read = shown.SharedMaterial!;
        Assert.Equal((2, false, false), (shown.SharedMaterials.Length, shown.CastsShadow, read.IsInstanced));
        Assert.Equal((Shader.Lit, "Brick", brick.Color), (read.Shader, read.Name, read.Color));
        Assert.True(read.IsKeywordEnabled("_VARIANT_SHEEN"));
        Assert.Equal(Matrix4x4.CreateTranslation(1, 2, 3), read.Values.GetMatrix("_Rows"));
        Assert.Equal(sign.Pixels, read.MainTexture!.Pixels);

        var sprite = bundle.Load<Sprite>("Sign")!;
        Assert.Same(read.MainTexture, sprite.Texture);
        Assert.Equal((new Rect(1, 0, 1, 1), 7f), (sprite.Rect, sprite.PixelsPerUnit));
        Assert.True(bundle.Load<Icon>("Badge")!.Texture.Pixels.Contains(new Color32(0, 0, 0)));

        var camera = mill.Get<Camera>()!;
        Assert.Same(mill.Find("above")!.Get<Camera>(), Assert.Single(camera.Overlays));
        Assert.True(camera.IsOrthographic);
        bundle.Unload();
    }
}
