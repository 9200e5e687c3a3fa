using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>The owners of other cities, each known from afar, and none like the heroes who work in the player's own.</summary>
internal static class Residents
{
    private static readonly Paint Straw = 0x6A5240;

    public static IReadOnlyList<Person> All { get; } =
    [
        new(NameOf(ProtoNpcCity.Character.Elvary), 0xF8D3B4, 0xC4552F, 0x3F9C93, 0xF6EAD0, Wreath) { HasLongHair = true, HasSkirt = true },
        new(NameOf(ProtoNpcCity.Character.Mila), 0xA66E48, 0x2E2624, 0xF2B736, 0x7A4F96, Bow) { HasLongHair = true, HasSkirt = true },
        new(NameOf(ProtoNpcCity.Character.Jonas), 0xDDA878, 0x3A2C26, 0xDC5240, 0x3A4C66, Cap),
        new(NameOf(ProtoNpcCity.Character.Amara), 0x74482F, 0x2A2220, 0xEE6FA0, 0x3F5F8A, Curls),
        new(NameOf(ProtoNpcCity.Character.Tom), 0xF8D3B4, 0xB9B4AC, 0x5FA24A, 0x6A5240, HatAndBeard),

        // Every player is the mayor of a city.
        new("Mayor", 0xF0C49C, 0x6B4630, 0x3A78B8, 0x2F4257, Chain),
    ];

    public static string NameOf(ProtoNpcCity.Character who) => $"Resident{who}";

    private static void Wreath(Func<string, MeshKit> at)
    {
        const int Flowers = 8;
        for (var i = 0; i < Flowers; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Flowers);
            at("head").At(sin * 0.029f, 0.042f, (cos * 0.025f) - 0.002f).Ball(0.0075f, i % 2 == 0 ? Paints.Yellow : Paints.Pink);
        }
    }

    private static void Bow(Func<string, MeshKit> at)
    {
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            at("head").At(side * 0.011f, 0.05f, 0.008f).Tilted(0, 0, side * 25).Box(0.02f, 0.016f, 0.01f, Paints.Red);
        }
    }

    private static void Cap(Func<string, MeshKit> at)
    {
        at("head").At(0, 0.032f, -0.002f).Closed(0.058f, 0.024f, 0.05f, 0x2F6FA8);
        at("head").At(0, 0.032f, 0.03f).Closed(0.046f, 0.005f, 0.024f, 0x2F6FA8);
    }

    private static void Curls(Func<string, MeshKit> at)
    {
        at("head").At(0, 0.01f, -0.021f).Scaled(1.15f, 1, 1).Ball(0.035f, 0x2A2220, fine: true);
        at("head").At(0, 0.034f, 0.004f).Closed(0.058f, 0.008f, 0.044f, Paints.Yellow);
    }

    private static void HatAndBeard(Func<string, MeshKit> at)
    {
        at("head").At(0, -0.001f, 0.0225f).Box(0.046f, 0.014f, 0.005f, 0xB9B4AC);
        at("head").At(0, 0.05f, -0.002f).Cylinder(0.034f, 0.006f, Straw, 12);
        at("head").At(0, 0.055f, -0.002f).Cylinder(0.022f, 0.014f, Straw, 10);
    }

    private static void Chain(Func<string, MeshKit> at)
    {
        at("body").At(0, 0.026f, 0.0166f).Box(0.034f, 0.005f, 0.002f, Paints.Gold);
        at("body").At(0, 0.012f, 0.0166f).Box(0.012f, 0.014f, 0.003f, Paints.Gold);
    }
}
