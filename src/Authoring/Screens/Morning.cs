using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens;

/// <summary>The city from afar, as it is seen while the game starts: sky and sun, towers in the haze, a row of houses, and grass in front.</summary>
internal static class Morning
{
    private const float Horizon = 430;
    private const float RoadTop = 300;
    private const float HalfWidth = 1700;

    private static readonly uint[] Walls = [0xF8DDB0, 0xFBF3E4, 0xF3C6B4, 0xDCE7EE, 0xF6D2A2];
    private static readonly uint[] Roofs = [0xE2604A, 0x3B8EA5, 0xF08A4B, 0x8F6DB8, 0xB8394F, 0x5A6B7A];
    private static readonly Color Window = Color.Rgb(0x5E8FB0);

    public static Color Haze { get; } = Color.Rgb(0xCDEFF5);

    public static void Paint(CanvasRect screen)
    {
        var sky = screen.Picture(Sky()).Over();
        sky.KeepsAspect = false;
        Sun(screen);
        Cloud(screen, -960, 1230, 1.1f);
        Cloud(screen, -420, 930, 0.7f);
        Cloud(screen, 930, 980, 1.2f);
        Towers(screen);
        Hill(screen, Color.Rgb(0xA5D994), Horizon + 60, 2.2f, -600);
        Hill(screen, Color.Rgb(0x8FCD74), Horizon + 30, 2, 700);
        Houses(screen);
        Road(screen);
        Hill(screen, Color.Rgb(0x6FB653), RoadTop - 150, 8, 0);
    }

    private static Sprite Sky()
    {
        const int Steps = 256;
        var (top, bottom) = (Color.Rgb(0x58BEE3), Color.Rgb(0xE4F8F2));
        var pixels = new Color32[Steps];
        for (var i = 0; i < Steps; i++)
        {
            pixels[i] = Color.Lerp(bottom, top, i / (Steps - 1f));
        }

        return new Sprite(new Texture(1, Steps, pixels, "Sky"), name: "Sky");
    }

    private static void Sun(CanvasRect screen)
    {
        var sun = screen.Part("Sun", 830, 1190, 230, 230);
        var glow = sun.SceneObject.Add<Box>();
        (glow.Color, glow.Radius) = (Color.Rgb(0xFFF3C4), 115);
        (glow.ShadowColor, glow.ShadowSoftness) = (Color.Rgb(0xFFF3C4, 0.7f), 140);
        glow.TakesInput = false;
    }

    private static void Cloud(CanvasRect screen, float x, float y, float scale)
    {
        var cloud = new Icon("Cloud") { { Color.Rgb(0xFFFFFF, 0.92f), new Outline().Circle(7, 9, 4).Circle(12.4f, 11, 5.4f).Circle(18, 9, 3.8f).Box(3, 5, 19, 5, 2.5f) } };
        screen.Part("Cloud", x, y, 1, 1).Picture(cloud, 340 * scale).At(Align.Center);
    }

    private static void Towers(CanvasRect screen)
    {
        for (var i = 0; i < 22; i++)
        {
            var height = 170 + (Wave(i, 7) * 290 * MathF.Exp(-MathF.Pow((i - 10.5f) / 7, 2)));
            var x = -HalfWidth + (i * HalfWidth * 2 / 21);
            Plain(screen, x, Horizon - 60, 128, height + 100, Color.Lerp(Color.Rgb(0xA6D6E5), Color.Rgb(0xBFE3EC), Wave(i, 3)), 10);
        }
    }

    private static void Hill(CanvasRect screen, Color color, float top, float flatness, float x)
    {
        var width = 1900 * flatness;
        var hill = screen.Part("Hill", x, top - (width / 2), width, width).SceneObject.Add<Box>();
        (hill.Color, hill.Radius, hill.TakesInput) = (color, width / 2, false);
    }

    /// <summary>Every house has its own width, height and colours, always the same.</summary>
    private static void Houses(CanvasRect screen)
    {
        var x = -HalfWidth;
        for (var i = 0; x < HalfWidth; i++)
        {
            if (i % 4 == 3)
            {
                Tree(screen, x + 50, 1 + (Wave(i, 5) * 0.4f));
                x += 120;
                continue;
            }

            var floors = 2 + (int)(Wave(i, 11) * 2.99f);
            var columns = 2 + (int)(Wave(i, 13) * 1.99f);
            x += House(screen, x, floors, columns, Color.Rgb(Walls[i % Walls.Length]), Color.Rgb(Roofs[i * 5 % Roofs.Length])) + 16;
        }
    }

    private static float House(CanvasRect screen, float left, int floors, int columns, Color wall, Color roof)
    {
        const float Floor = 84;
        const float Column = 74;
        var (width, height) = ((columns * Column) + 34, (floors * Floor) + 20);
        var (x, bottom) = (left + (width / 2), RoadTop - 6);
        var gable = new Icon("Roof") { { roof, new Outline().Rounded(1, (0, 0), (4, 11), (20, 11), (24, 0)) } };
        Plain(screen, x + (width * 0.28f), bottom + height + 60, 30, 110, Color.Lerp(roof, Color.Black, 0.35f), 4);
        // The shape fills the lower half of its square.
        screen.Part("Roof", x, bottom + height + ((width + 44) / 2) - 4, 1, 1).Picture(gable, width + 44).At(Align.Center);
        Plain(screen, x, bottom, width, height, wall, 6);
        for (var floor = 0; floor < floors; floor++)
        {
            for (var column = 0; column < columns; column++)
            {
                var isDoor = floor == 0 && column == columns / 2;
                Plain(
                    screen,
                    x + ((column - ((columns - 1) / 2f)) * Column),
                    bottom + (floor * Floor) + (isDoor ? 0 : 24),
                    38,
                    isDoor ? 66 : 46,
                    isDoor ? roof : Window,
                    6);
            }
        }

        return width;
    }

    private static void Road(CanvasRect screen)
    {
        Plain(screen, 0, RoadTop - 26, HalfWidth * 2, 30, Color.Rgb(0xE6E0D2), 0);
        Plain(screen, 0, RoadTop - 160, HalfWidth * 2, 136, Color.Rgb(0x5D6878), 0);
        for (var x = -HalfWidth; x < HalfWidth; x += 150)
        {
            Plain(screen, x, RoadTop - 98, 74, 9, Color.Rgb(0xF4F1E8), 4);
        }

        var cars = Vehicles.All.ToDictionary(static c => c.Name);
        foreach (var (name, x) in ((string, float)[])[("CarHatchback", -880), ("CarSchoolBus", -250), ("CarTaxi", 420), ("CarIce", 1010)])
        {
            screen.Part(name, x, RoadTop - 14, 1, 1).Picture(cars["icon_" + name], 168).At(Align.Center);
        }
    }

    private static void Tree(CanvasRect screen, float x, float scale)
    {
        var tree = new Icon("Tree")
        {
            { Color.Rgb(0x8A6242), new Outline().Box(11, 0, 2, 9, 0.6f) },
            { Color.Rgb(0x4E9E48), new Outline().Circle(12, 14, 7).Circle(8, 11, 4.6f).Circle(16, 11, 4.6f) },
            { Color.Rgb(0x67B757), new Outline().Circle(10.6f, 16, 4) },
        };
        screen.Part("Tree", x, RoadTop + (125 * scale) - 8, 1, 1).Picture(tree, 250 * scale).At(Align.Center);
    }

    private static void Plain(CanvasRect screen, float x, float bottom, float width, float height, Color color, float radius)
    {
        var box = screen.Part("Wall", x, bottom + (height / 2), width, height).SceneObject.Add<Box>();
        (box.Color, box.Radius, box.TakesInput) = (color, radius, false);
    }

    /// <summary>By its middle, from the middle of the screen's lower edge.</summary>
    private static CanvasRect Part(this CanvasRect screen, string name, float x, float y, float width, float height)
    {
        var part = CanvasRect.New(name, screen).Sized(width, height).At(Align.Bottom);
        part.Pivot = new Vector2(0.5f);
        part.AnchoredPosition = new Vector2(x, y);
        return part;
    }

    /// <summary>The same number from 0 to 1 for the same place and purpose.</summary>
    private static float Wave(int i, int purpose) => (MathF.Sin((i * 2.399f) + (purpose * 1.7f)) + 1) / 2;
}
