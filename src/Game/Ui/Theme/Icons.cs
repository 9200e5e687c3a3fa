using Spirefold.Engine;

namespace Spirefold;

/// <summary>The interface's signs, as solid shapes on a grid of 24. Those in white take the colour that they are drawn with.</summary>
public static class Icons
{
    private static readonly Color CoinLight = Color.Rgb(0xFFDC7C);
    private static readonly Color GemLight = Color.Rgb(0xA9E0FA);
    private static readonly Color GemDark = Color.Rgb(0x3C97CC);

    public static Icon Coin { get; } = new("coin")
    {
        { Theme.Coin, new Outline().Circle(12, 12, 11) },
        { CoinLight, new Outline().Circle(12, 12, 8.2f) },
        { Color.Rgb(0xDB9526), new Outline().Rounded(0.8f, (12, 17), (16.6f, 13.4f), (15.4f, 13.4f), (15.4f, 8), (8.6f, 8), (8.6f, 13.4f), (7.4f, 13.4f)) },
    };

    public static Icon Gem { get; } = new("gem")
    {
        { GemDark, new Outline().Rounded(1, (6.5f, 21), (17.5f, 21), (23, 14), (12, 2), (1, 14)) },
        { Theme.Gem, new Outline().Polygon((7, 20), (17, 20), (21, 14), (12, 4.5f), (3, 14)) },
        { GemLight, new Outline().Polygon((8.5f, 14), (12, 19.6f), (15.5f, 14), (12, 5)) },
    };

    public static Icon Star { get; } = new("star")
    {
        { Theme.Coin, new Outline().Rounded(1.4f, StarPoints(12, 11.4f, 11.6f, 5.6f)) },
        { CoinLight, new Outline().Rounded(0.8f, StarPoints(12, 11.4f, 7.4f, 3.6f)) },
    };

    public static Icon Heart { get; } = new("heart")
    {
        { Theme.Warning, new Outline().Circle(7.2f, 15, 5.4f).Circle(16.8f, 15, 5.4f).Rounded(1, (2.9f, 11.7f), (12, 2), (21.1f, 11.7f), (12, 17)) },
    };

    public static Icon Citizen { get; } = new("citizen")
    {
        new Outline().Circle(12, 16.6f, 4.9f).Box(3.5f, 2, 17, 8.6f, 5).Cut().Box(0, 0, 24, 2.6f),
    };

    public static Icon Home { get; } = new("home")
    {
        new Outline().Rounded(1, (12, 22.4f), (23, 12), (1, 12)).Box(4, 2.5f, 16, 11, 1.4f).Cut().Box(9.6f, 2.4f, 4.8f, 7, 1),
    };

    public static Icon Build { get; } = new("build")
    {
        new Outline().Line(3.6f, (5, 4), (13.4f, 12.6f)).Rounded(1, (8.6f, 17.6f), (13.2f, 22), (18, 22), (15.4f, 19), (22, 12.4f), (17.8f, 8.4f)),
    };

    public static Icon Road { get; } = new("road")
    {
        new Outline().Rounded(1, (2.5f, 2), (8, 22), (16, 22), (21.5f, 2)).Cut().Box(11, 3.6f, 2, 4.2f, 0.6f).Box(11.1f, 10, 1.8f, 4, 0.6f).Box(11.2f, 16.2f, 1.6f, 3.8f, 0.6f),
    };

    public static Icon Store { get; } = new("store")
    {
        new Outline().Box(3.4f, 2, 17.2f, 12, 1.2f).Rounded(1, (4.6f, 22), (19.4f, 22), (23, 13), (1, 13)).Circle(4.7f, 13, 3.6f).Circle(12, 13, 3.7f).Circle(19.3f, 13, 3.6f)
            .Cut().Box(6, 1, 4.6f, 7, 0.8f).Box(13, 4.2f, 5, 3.8f, 0.8f),
    };

    public static Icon Chat { get; } = new("chat")
    {
        new Outline().Box(1.5f, 6, 21, 15.5f, 5.5f).Rounded(0.8f, (5, 10), (5, 1.8f), (13, 8)).Cut().Circle(7.4f, 13.7f, 1.5f).Circle(12, 13.7f, 1.5f).Circle(16.6f, 13.7f, 1.5f),
    };

    public static Icon Trophy { get; } = new("trophy")
    {
        new Outline().Ring(6, 16.4f, 3.8f, 2).Ring(18, 16.4f, 3.8f, 2).Box(5.6f, 9, 12.8f, 13, 4).Box(10.6f, 4, 2.8f, 7).Box(6.6f, 2, 10.8f, 3.2f, 1),
    };

    public static Icon Gift { get; } = new("gift")
    {
        new Outline().Ring(8.6f, 18.6f, 2.6f, 2).Ring(15.4f, 18.6f, 2.6f, 2).Box(1.6f, 11.6f, 20.8f, 5, 1.2f).Box(3.2f, 2, 17.6f, 8.6f, 1.2f).Cut().Box(11, 2, 2, 14.6f),
    };

    public static Icon Clock { get; } = new("clock")
    {
        new Outline().Circle(12, 12, 10.6f).Cut().Line(2.2f, (12, 18), (12, 12), (15.8f, 9.4f)),
    };

    public static Icon Bolt { get; } = new("bolt")
    {
        { Theme.Coin, new Outline().Rounded(0.8f, (13.6f, 23), (4, 10.2f), (10.6f, 10.2f), (9.4f, 1), (20, 14.4f), (13, 14.4f)) },
    };

    public static Icon Lock { get; } = new("lock")
    {
        new Outline().Ring(12, 15, 5, 2.8f, 0, 180).Box(5.6f, 11, 2.8f, 4).Box(15.6f, 11, 2.8f, 4).Box(3.6f, 2, 16.8f, 11.4f, 2.6f).Cut().Circle(12, 8.6f, 1.8f).Box(11.1f, 4.8f, 1.8f, 4, 0.9f),
    };

    public static Icon Gear { get; } = new("gear")
    {
        Teeth(new Outline().Circle(12, 12, 8)).Cut().Circle(12, 12, 3.4f),
    };

    public static Icon Close { get; } = new("close")
    {
        new Outline().Line(3.8f, (5.4f, 5.4f), (18.6f, 18.6f)).Line(3.8f, (5.4f, 18.6f), (18.6f, 5.4f)),
    };

    public static Icon Check { get; } = new("check")
    {
        new Outline().Line(4, (4.4f, 11.6f), (9.8f, 6), (19.6f, 17.6f)),
    };

    public static Icon Plus { get; } = new("plus")
    {
        new Outline().Line(4, (12, 4.6f), (12, 19.4f)).Line(4, (4.6f, 12), (19.4f, 12)),
    };

    public static Icon Minus { get; } = new("minus")
    {
        new Outline().Line(4, (4.6f, 12), (19.4f, 12)),
    };

    public static Icon Left { get; } = new("left")
    {
        new Outline().Line(4, (15.4f, 4.6f), (8, 12), (15.4f, 19.4f)),
    };

    public static Icon Right { get; } = new("right")
    {
        new Outline().Line(4, (8.6f, 4.6f), (16, 12), (8.6f, 19.4f)),
    };

    public static Icon Up { get; } = new("up")
    {
        new Outline().Line(4, (4.6f, 8.6f), (12, 16), (19.4f, 8.6f)),
    };

    public static Icon Down { get; } = new("down")
    {
        new Outline().Line(4, (4.6f, 15.4f), (12, 8), (19.4f, 15.4f)),
    };

    public static Icon Info { get; } = new("info")
    {
        new Outline().Circle(12, 12, 10.6f).Cut().Circle(12, 17, 1.7f).Box(10.6f, 5.4f, 2.8f, 8.6f, 1.4f),
    };

    public static Icon Warning { get; } = new("warning")
    {
        { Theme.Warning, new Outline().Rounded(2.4f, (12, 24), (24, 2), (0, 2)).Cut().Circle(12, 6, 1.5f).Box(10.7f, 8.8f, 2.6f, 7, 1.3f) },
    };

    public static Icon Search { get; } = new("search")
    {
        new Outline().Ring(10, 14, 6.6f, 3).Line(3.6f, (15.2f, 8.8f), (20.4f, 3.6f)),
    };

    public static Icon Menu { get; } = new("menu")
    {
        new Outline().Line(3.4f, (4, 18), (20, 18)).Line(3.4f, (4, 12), (20, 12)).Line(3.4f, (4, 6), (20, 6)),
    };

    public static Icon Bell { get; } = new("bell")
    {
        new Outline().Circle(12, 14.4f, 6.8f).Rounded(1, (5.2f, 14.4f), (18.8f, 14.4f), (21.4f, 5.4f), (2.6f, 5.4f)).Circle(12, 21, 1.8f).Circle(12, 4, 2.6f),
    };

    public static Icon Trash { get; } = new("trash")
    {
        new Outline().Box(9, 19, 6, 3.6f, 1.2f).Box(3, 17, 18, 3.2f, 1.2f).Rounded(1.4f, (4.8f, 15.6f), (19.2f, 15.6f), (18, 1.4f), (6, 1.4f)).Cut().Box(9, 4.4f, 1.8f, 8.2f, 0.9f).Box(13.2f, 4.4f, 1.8f, 8.2f, 0.9f),
    };

    public static Icon Play { get; } = new("play")
    {
        new Outline().Rounded(2, (5.4f, 22.6f), (22.6f, 12), (5.4f, 1.4f)),
    };

    public static Icon Sound { get; } = new("sound")
    {
        new Outline().Rounded(0.8f, (2, 8.4f), (2, 15.6f), (6.6f, 15.6f), (12.6f, 21), (12.6f, 3), (6.6f, 8.4f)).Ring(12, 12, 4.6f, 2, -48, 48).Ring(12, 12, 9, 2, -48, 48),
    };

    public static Icon Music { get; } = new("music")
    {
        new Outline().Ellipse(6, 4.8f, 4, 3.2f).Ellipse(17.6f, 7, 4, 3.2f).Box(8, 4.8f, 2, 14).Box(19.6f, 7, 2, 14).Polygon((8, 16), (8, 20), (21.6f, 22.6f), (21.6f, 18.6f)),
    };

    public static Icon Display { get; } = new("display")
    {
        new Outline().Box(1, 6, 22, 16, 2.4f).Box(7, 1.6f, 10, 2.4f, 1.2f).Cut().Box(3.4f, 8.4f, 17.2f, 11.2f, 0.8f),
    };

    public static Icon Leave { get; } = new("leave")
    {
        new Outline().Box(2, 2, 13, 20, 2.4f).Cut().Box(4.4f, 4.4f, 12, 15.2f, 0.8f).Add()
            .Box(8, 10.8f, 9, 2.4f, 1.2f).Rounded(0.8f, (16, 17.2f), (22.6f, 12), (16, 6.8f)),
    };

    /// <summary>All of them. Texts may name them by their place here: that of the clock, 24, is in use.</summary>
    public static IReadOnlyList<Icon> All { get; } =
    [
        Coin, Gem, Star, Heart, Citizen, Home, Build, Road, Store, Chat, Trophy, Gift, Bolt, Lock, Gear, Close, Check, Plus, Minus,
        Left, Right, Up, Down, Info, Clock, Warning, Search, Menu, Bell, Trash, Play, Sound, Music, Display, Leave,
    ];

    private static (float X, float Y)[] StarPoints(float x, float y, float outer, float inner)
    {
        var points = new (float X, float Y)[10];
        for (var i = 0; i < points.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 5);
            var radius = i % 2 == 0 ? outer : inner;
            points[i] = (x + (sin * radius), y + (cos * radius));
        }

        return points;
    }

    private static Outline Teeth(Outline wheel)
    {
        for (var i = 0; i < 4; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 4);
            wheel.Line(4.6f, (12 - (9 * cos), 12 - (9 * sin)), (12 + (9 * cos), 12 + (9 * sin)));
        }

        return wheel;
    }
}
