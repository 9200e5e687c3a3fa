using System.Numerics;

namespace Spirefold.Engine.Tests;

/// <summary>A small town in a real window, with a row of plates on its beach that show what drawing has to do.</summary>
[Trait("Needs", "Window")]
public sealed class TownTests : IDisposable
{
    private const float Beach = -6.2f;

    private readonly WindowHost host = new("Town", 1280, 720);
    private readonly Town town;
    private readonly Camera camera;
    private readonly Mesh plate;

    public TownTests()
    {
        town = new Town(10, 20);
        camera = new SceneObject("camera").Add<Camera>();
        camera.FieldOfView = 32;
        camera.Transform.EulerAngles = new Vector3(35, 0, 0);
        camera.Transform.Position = new Vector3(0, 0, -2) - (camera.Transform.Forward * 22);
        var kit = new MeshKit();
        kit.Ground(0.9f, 0.9f, Paint.Profile(0xD0D0D0));
        kit.Slot(1).At(0, 0, 0.9f).Ground(0.9f, 0.9f, Paint.Profile(0xD0D0D0));
        plate = kit.ToMesh("Plate");
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void SunShadowTintAndBlocksShow()
    {
        var tinted = new Material(town.Lit);
        tinted.EnableKeyword("_VARIANT_TINTED");
        ShaderGlobals.SetColor(ShaderProperty.Id("_TintColor"), new Color(1, 0.3f, 0.3f));

        Lay(-4);
        Lay(-2);
        town.Put(TownModels.Tower(1), new Vector3(-3, 0, Beach));
        Lay(0).SharedMaterials = [tinted, town.Lit];
        var block = new PropertyBlock();
        var repainted = Lay(2);
        block.SetColor("_Color", Color.Rgb(0x3060FF));
        block.SetFloat("_OverrideStrength", 1);
        repainted.SetBlock(block);
        repainted.GetBlock(block, 1);
        Assert.True(block.IsEmpty);
        block.SetColor("_Color", Color.Rgb(0x30C040));
        repainted.SetBlock(block, 1);
        var flashing = Lay(4);
        host.Run(2);
        block.Clear();
        block.SetVector("_FlashProperties", new Vector4(1, 0, 1, 1));
        flashing.SetBlock(block);

        var photo = new Photo(host, "town");
        var (sunny, shady) = (photo.At(camera, Front(-4)), photo.At(camera, Front(-2)));
        Assert.True(Brightness(sunny) > Brightness(shady) * 1.3f, $"{sunny} in the sun, {shady} in the shadow");
        Assert.True(sunny.R - sunny.B > shady.R - shady.B + 0.1f, "the sun is warm, its shadow cool");
        var red = photo.At(camera, Front(0));
        Assert.True(red.R > red.G * 1.8f, $"{red} under a red tint");
        var (blue, green) = (photo.At(camera, Front(2)), photo.At(camera, Front(2) + new Vector3(0, 0, 0.9f)));
        Assert.True(blue.B > blue.R * 2 && green.G > green.R * 1.5f && green.G > green.B * 1.5f, $"{blue} and {green} by blocks");
        Assert.True(photo.At(camera, Front(4)) is { R: > 0.9f, G: < 0.1f, B: > 0.9f });
    }

    [Fact]
    public void TheSunShinesForOrthographicCamerasToo()
    {
        (camera.IsOrthographic, camera.OrthographicSize) = (true, 8);
        Lay(-4);
        Lay(-2);
        town.Put(TownModels.Tower(1), new Vector3(-3, 0, Beach));
        host.Run(2);

        var photo = new Photo(host, "flat-town");
        var (sunny, shady) = (photo.At(camera, Front(-4)), photo.At(camera, Front(-2)));
        Assert.True(Brightness(sunny) > Brightness(shady) * 1.3f && Brightness(shady) > 0.5f, $"{sunny} in the sun, {shady} in the shadow");
    }

    [Fact]
    public void ShadowsStayInPlaceWhileTheCameraMoves()
    {
        camera.FieldOfView = 16;
        for (var x = -40; x <= 40; x += 10)
        {
            town.Put(TownModels.Tower(1), new Vector3(x - 1, 0, Beach));
            Lay(x);
            Lay(x + 2);
        }

        foreach (var x in (ReadOnlySpan<float>)[-40, -30, -20, 0, 20, 40, 30])
        {
            camera.Transform.Position = Front(x) - (camera.Transform.Forward * 22);
            host.Run(2);
            var photo = new Photo(host, "moved-town");
            var (sunny, shady) = (photo.At(camera, Front(x + 2)), photo.At(camera, Front(x)));
            Assert.True(Brightness(sunny) > Brightness(shady) * 1.3f, $"{sunny} in the sun, {shady} in the shadow at {x}");
        }
    }

    /// <summary>A building in the light, whose light has sides, keeps its place.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(0.2f, false)]
    public void NothingHidesAPersonInTheLight(float side, bool isSeen)
    {
        var selected = new Material(town.Lit);
        selected.EnableKeyword("_VARIANT_MERGE_SELECTED");
        Lay(0).SharedMaterials = [selected, town.Lit];
        var trunk = new MeshKit();
        trunk.Cylinder(0.07f, 0.35f, 0xFF0000);
        town.Put(trunk.ToMesh("Trunk"), Front(0) - (Vector3.UnitZ * 0.2f));
        ShaderGlobals.SetVector(ShaderProperty.Id("_SpotLight"), new Vector4(0, Beach, 0.75f, 0.2f));
        ShaderGlobals.SetVector(ShaderProperty.Id("_SpotSides"), new Vector4(side, side, 0, 0));
        host.Run(2);
        var seen = new Photo(host, "person").At(camera, Front(0));
        Assert.Equal(isSeen, seen.G > seen.R / 2);
    }

    private static Vector3 Front(float x) => new(x, 0, Beach);

    private static float Brightness(Color color) => color.R + color.G + color.B;

    private MeshRenderer Lay(float x)
    {
        var renderer = town.Put(plate, Front(x)).Get<MeshRenderer>()!;
        renderer.SharedMaterials = [town.Lit, town.Lit];
        return renderer;
    }
}
