using Spirefold.Engine;

namespace Spirefold;

/// <summary>Signs for what there is in a city, in the manner of <see cref="Icons"/>.</summary>
public static class CityIcons
{
    private static readonly Color Fur = Color.Rgb(0xE9843F);
    private static readonly Color DeerFur = Color.Rgb(0xB98255);
    private static readonly Color Cream = Color.Rgb(0xFFF1DC);
    private static readonly Color Dark = Color.Rgb(0x4A3428);
    private static readonly Color Leaf = Color.Rgb(0x5FA544);
    private static readonly Color LeafLight = Color.Rgb(0x86C25C);
    private static readonly Color Wood = Color.Rgb(0x9A6B47);

    public static Icon Shop { get; } = new("shop")
    {
        { Color.Rgb(0x3F8FA8), new Outline().Box(3.4f, 2, 17.2f, 14, 1.2f) },
        { Cream, new Outline().Box(6, 4.8f, 6, 5.6f, 0.8f).Box(14, 2, 4.2f, 8.4f, 0.8f) },
        { Theme.Warning, new Outline().Rounded(0.8f, (4.4f, 22), (19.6f, 22), (22.6f, 14.6f), (1.4f, 14.6f)).Circle(4, 14.6f, 2.7f).Circle(9.3f, 14.6f, 2.7f).Circle(14.7f, 14.6f, 2.7f).Circle(20, 14.6f, 2.7f) },
        { Cream, new Outline().Polygon((8.6f, 22), (11.4f, 22), (11.2f, 14.6f), (6.7f, 14.6f)).Circle(9.3f, 14.6f, 2.7f).Polygon((16.4f, 22), (18.6f, 22), (21.8f, 14.6f), (17.3f, 14.6f)).Circle(20, 14.6f, 2.7f) },
    };

    public static Icon House { get; } = new("house")
    {
        { Color.Rgb(0xF6D2A2), new Outline().Box(4.4f, 2, 15.2f, 12, 1) },
        { Color.Rgb(0xB5485D), new Outline().Box(16, 14, 3, 7, 0.6f) },
        { Theme.Warning, new Outline().Rounded(1, (12, 22.6f), (23, 11.6f), (1, 11.6f)) },
        { Color.Rgb(0x3F8FA8), new Outline().Box(6.6f, 5, 4.4f, 4.6f, 0.6f) },
        { Wood, new Outline().Box(13.2f, 2, 4, 7.6f, 0.8f) },
    };

    public static Icon Office { get; } = new("office")
    {
        { Color.Rgb(0x6C8FC2), new Outline().Box(4.6f, 1.6f, 14.8f, 21, 1.6f) },
        { Cream, Windows(7, 5.6f, 3, 4).Box(10.2f, 1.6f, 3.6f, 3.6f, 0.4f) },
    };

    public static Icon Factory { get; } = new("factory")
    {
        { Color.Rgb(0x8C9AA6), new Outline().Box(3, 10, 3.6f, 12, 0.8f).Box(8, 10, 3.6f, 9.4f, 0.8f) },
        { Theme.Coin, new Outline().Box(1.6f, 2, 20.8f, 8.6f, 1).Polygon((9, 10), (15.4f, 14.6f), (15.4f, 10)).Polygon((15, 10), (22.4f, 14.6f), (22.4f, 6), (15, 6)) },
        { Dark, new Outline().Box(4.4f, 4.6f, 3.4f, 3, 0.5f).Box(10.3f, 4.6f, 3.4f, 3, 0.5f).Box(16.2f, 4.6f, 3.4f, 3, 0.5f) },
    };

    public static Icon Park { get; } = new("park")
    {
        { Wood, new Outline().Box(10.6f, 1.6f, 2.8f, 8, 0.8f) },
        { Leaf, new Outline().Circle(7.4f, 11.4f, 5.2f).Circle(16.6f, 11.4f, 5.2f).Circle(12, 16.4f, 6) },
        { LeafLight, new Outline().Circle(10, 17.4f, 2.8f).Circle(6.4f, 12.6f, 2) },
    };

    public static Icon Car { get; } = new("car")
    {
        { Theme.Warning, new Outline().Box(1.4f, 6, 21.2f, 7.4f, 2.4f).Rounded(1.6f, (7, 19), (16.4f, 19), (20, 12), (4, 12)) },
        { Color.Rgb(0xCFE8EF), new Outline().Rounded(0.6f, (7.8f, 17.2f), (11.2f, 17.2f), (11.2f, 13), (6, 13)).Rounded(0.6f, (12.8f, 17.2f), (15.6f, 17.2f), (17.8f, 13), (12.8f, 13)) },
        { Dark, new Outline().Circle(6.6f, 6, 3).Circle(17.4f, 6, 3) },
        { Cream, new Outline().Circle(6.6f, 6, 1.2f).Circle(17.4f, 6, 1.2f) },
    };

    public static Icon Pin { get; } = new("pin")
    {
        { Theme.Accent, new Outline().Circle(12, 15, 7.6f).Rounded(0.8f, (5.2f, 11.6f), (12, 0.6f), (18.8f, 11.6f)) },
        { Theme.CardColor, new Outline().Circle(12, 15, 3.2f) },
    };

    public static Icon Vault { get; } = new("vault")
    {
        { Color.Rgb(0x6C7A89), new Outline().Box(4.4f, 1.4f, 3.4f, 3, 0.6f).Box(16.2f, 1.4f, 3.4f, 3, 0.6f).Box(1.8f, 3, 20.4f, 18.6f, 2.6f) },
        { Color.Rgb(0x98A6B3), new Outline().Box(4.4f, 5.6f, 15.2f, 13.4f, 1.6f) },
        { Theme.Coin, new Outline().Circle(12, 12.3f, 4.8f) },
        { Color.Rgb(0x6C7A89), new Outline().Circle(12, 12.3f, 1.4f).Line(1.3f, (12, 15.6f), (12, 9)).Line(1.3f, (8.7f, 12.3f), (15.3f, 12.3f)) },
    };

    public static Icon Land { get; } = new("land")
    {
        { Color.Rgb(0xC79A63), new Outline().Polygon((1, 12.6f), (12, 5.2f), (23, 12.6f), (23, 9.4f), (12, 2), (1, 9.4f)) },
        { LeafLight, new Outline().Polygon((1, 12.6f), (12, 20), (23, 12.6f), (12, 5.2f)) },
        { Wood, new Outline().Box(11.3f, 11.6f, 1.5f, 10.6f, 0.7f) },
        { Theme.Warning, new Outline().Polygon((12.6f, 22), (19.6f, 19.4f), (12.6f, 16.8f)) },
    };

    public static Icon Fox { get; } = new("fox")
    {
        { Fur, new Outline().Rounded(1, (2.4f, 22), (9.4f, 17), (3, 11)).Rounded(1, (21.6f, 22), (14.6f, 17), (21, 11)).Rounded(2.6f, (2.6f, 14.6f), (12, 20.6f), (21.4f, 14.6f), (12, 1.4f)) },
        { Cream, new Outline().Rounded(1.6f, (3.4f, 12.6f), (9.4f, 11.4f), (12, 2)).Rounded(1.6f, (20.6f, 12.6f), (14.6f, 11.4f), (12, 2)) },
        { Dark, new Outline().Circle(8.4f, 13.2f, 1.25f).Circle(15.6f, 13.2f, 1.25f).Circle(12, 4.4f, 1.8f) },
    };

    public static Icon Bird { get; } = new("bird")
    {
        { Theme.Accent, new Outline().Rounded(0.5f, (19, 17.6f), (23.4f, 15.4f), (19, 14)) },
        { Color.Rgb(0xE3EDF3), new Outline().Circle(16, 15.8f, 4.8f).Ellipse(11.6f, 10, 8.2f, 6.2f).Rounded(1, (1, 14.4f), (8, 13), (7, 6)) },
        { Color.Rgb(0xB4C8D6), new Outline().Ellipse(9.6f, 10.4f, 5.2f, 3.4f) },
        { Dark, new Outline().Circle(17.2f, 16.8f, 1.1f) },
    };

    public static Icon Deer { get; } = new("deer")
    {
        { Wood, new Outline().Line(1.7f, (9.4f, 16), (6.2f, 22.4f)).Line(1.7f, (7.6f, 19.4f), (3, 21)).Line(1.7f, (14.6f, 16), (17.8f, 22.4f)).Line(1.7f, (16.4f, 19.4f), (21, 21)) },
        { DeerFur, new Outline().Ellipse(4.6f, 14.2f, 3.4f, 1.8f).Ellipse(19.4f, 14.2f, 3.4f, 1.8f).Ellipse(12, 11.6f, 5.6f, 6).Ellipse(12, 5.6f, 3.6f, 4.4f) },
        { Cream, new Outline().Ellipse(12, 4.2f, 2.8f, 2.6f) },
        { Dark, new Outline().Circle(8.8f, 11.8f, 1.15f).Circle(15.2f, 11.8f, 1.15f).Ellipse(12, 5.4f, 1.7f, 1.2f) },
    };

    public static Icon Paw { get; } = new("paw")
    {
        new Outline().Ellipse(12, 7.6f, 6, 5).Circle(4.4f, 12.6f, 2.6f).Circle(9.2f, 17.6f, 2.8f).Circle(14.8f, 17.6f, 2.8f).Circle(19.6f, 12.6f, 2.6f),
    };

    public static Icon Crown { get; } = new("crown")
    {
        { Theme.Coin, new Outline().Rounded(0.8f, (3.4f, 5), (20.6f, 5), (22.6f, 18), (16.4f, 12.4f), (12, 20.6f), (7.6f, 12.4f), (1.4f, 18)).Box(3.4f, 2.4f, 17.2f, 3.6f, 1) },
        { Theme.Warning, new Outline().Circle(12, 9, 1.9f) },
        { Theme.Gem, new Outline().Circle(7, 8.4f, 1.3f).Circle(17, 8.4f, 1.3f) },
    };

    public static Icon Shield { get; } = new("shield")
    {
        { Color.Rgb(0x3F8FA8), new Outline().Rounded(1.6f, (12, 23), (21.4f, 19.6f), (20.4f, 8.4f), (12, 1), (3.6f, 8.4f), (2.6f, 19.6f)) },
        { Color.Rgb(0x7FC1D4), new Outline().Rounded(1, (12, 20), (18.6f, 17.6f), (17.8f, 9.4f), (12, 4.2f)) },
    };

    public static Icon Ticket { get; } = new("ticket")
    {
        { Theme.Accent, new Outline().Box(1, 5.4f, 22, 13.2f, 2).Cut().Circle(1, 12, 2.4f).Circle(23, 12, 2.4f) },
        { Cream, new Outline().Star(12, 11.8f, 5, 4.4f, 2.1f) },
    };

    public static Icon Calendar { get; } = new("calendar")
    {
        new Outline().Box(2.4f, 2, 19.2f, 17.6f, 2.6f).Box(6, 17, 2.6f, 5.4f, 1.2f).Box(15.4f, 17, 2.6f, 5.4f, 1.2f).Cut().Box(4.8f, 4.4f, 14.4f, 9.2f, 1).Add().Box(7, 9.4f, 2.8f, 2.8f, 0.6f).Box(12, 9.4f, 2.8f, 2.8f, 0.6f).Box(7, 5.6f, 2.8f, 2.8f, 0.6f),
    };

    public static Icon Letter { get; } = new("letter")
    {
        new Outline().Box(1.4f, 4, 21.2f, 16, 2.6f).Cut().Line(1.9f, (3, 17.6f), (12, 10.6f), (21, 17.6f)),
    };

    public static Icon Pencil { get; } = new("pencil")
    {
        new Outline().Rounded(0.8f, (2, 2), (3.2f, 8), (8, 3.2f)).Polygon((4.4f, 9.2f), (14.2f, 19), (19, 14.2f), (9.2f, 4.4f)).Rounded(1.2f, (15.2f, 20), (17.4f, 22.2f), (22.2f, 17.4f), (20, 15.2f)),
    };

    public static Icon Turn { get; } = new("turn")
    {
        new Outline().Ring(12, 11, 7.8f, 3, 84, 384).Rounded(0.5f, (12.4f, 23.6f), (20.4f, 18.8f), (12.4f, 14)),
    };

    public static Icon Move { get; } = new("move")
    {
        new Outline().Line(2.6f, (12, 4), (12, 20)).Line(2.6f, (4, 12), (20, 12))
            .Rounded(0.5f, (12, 23.4f), (16.4f, 18), (7.6f, 18)).Rounded(0.5f, (12, 0.6f), (7.6f, 6), (16.4f, 6))
            .Rounded(0.5f, (23.4f, 12), (18, 7.6f), (18, 16.4f)).Rounded(0.5f, (0.6f, 12), (6, 16.4f), (6, 7.6f)),
    };

    /// <summary>Two change places.</summary>
    public static Icon Swap { get; } = new("swap")
    {
        new Outline().Line(3, (3, 16.4f), (17, 16.4f)).Rounded(0.5f, (22.4f, 16.4f), (16, 11.8f), (16, 21)).Line(3, (21, 7.6f), (7, 7.6f)).Rounded(0.5f, (1.6f, 7.6f), (8, 12.2f), (8, 3)),
    };

    public static Icon Storage { get; } = new("storage")
    {
        { Wood, new Outline().Box(2.4f, 2, 19.2f, 14, 1.6f) },
        { Color.Rgb(0xC48D5F), new Outline().Box(1, 14.4f, 22, 6.2f, 1.6f) },
        { Cream, new Outline().Box(8.6f, 8.8f, 6.8f, 3, 1.4f) },
    };

    public static Icon Smile { get; } = new("smile")
    {
        { Theme.Coin, new Outline().Circle(12, 12, 10.8f) },
        { Dark, new Outline().Ellipse(8.2f, 14.2f, 1.5f, 2).Ellipse(15.8f, 14.2f, 1.5f, 2).Ring(12, 11, 5, 1.9f, 200, 340) },
    };

    public static Icon Ball { get; } = new("ball")
    {
        { Theme.CardColor, new Outline().Circle(12, 12, 10.8f) },
        { Theme.Ink, new Outline().Star(12, 12, 5, 4.4f, 3.56f).Star(12, 22, 5, 3.4f, 2.75f, 36).Star(21.6f, 15, 5, 3.4f, 2.75f, 36).Star(2.4f, 15, 5, 3.4f, 2.75f, 36).Star(18, 3.9f, 5, 3.4f, 2.75f, 36).Star(6, 3.9f, 5, 3.4f, 2.75f, 36).Cut().Ring(12, 12, 14, 6.4f).Add().Ring(12, 12, 10.2f, 1.2f) },
    };

    /// <summary>What a merge of five brings on top.</summary>
    public static Icon ExtraHouse { get; } = WithStar("althouse", House);

    public static Icon ExtraShop { get; } = WithStar("altshop", Shop);

    public static Icon ExtraOffice { get; } = WithStar("altoffice", Office);

    public static Icon ExtraFactory { get; } = WithStar("altfactory", Factory);

    /// <summary>All of them, in their order here.</summary>
    public static IReadOnlyList<Icon> All { get; } =
    [
        House, Shop, Office, Factory, Park, Car, Pin, Vault, Land, Fox, Bird, Deer, Paw, Crown, Shield, Ticket, Calendar, Letter, Pencil, Turn, Move, Storage, Smile, Ball,
        Swap, ExtraHouse, ExtraShop, ExtraOffice, ExtraFactory,
    ];

    /// <summary>A token in a colour of its own, for what is earned and spent beside coins.</summary>
    public static Icon Token(string name, Color color) => new(name)
    {
        { Deeper(color), new Outline().Rounded(2, HexPoints(11.8f)) },
        { color, new Outline().Rounded(1.6f, HexPoints(9.6f)) },
        { Color.Lerp(color, Color.White, 0.65f), new Outline().Star(12, 11.8f, 5, 6.2f, 2.9f) },
    };

    /// <summary>For the rim of what has that colour. Mixed with ink, yellow would turn olive.</summary>
    public static Color Deeper(Color color)
    {
        return new Color(Deepen(color.R), Deepen(color.G), Deepen(color.B), color.A);

        static float Deepen(float share) => 0.88f * MathF.Pow(share, 1.4f);
    }

    private static Icon WithStar(string name, Icon icon)
    {
        var extra = new Icon(name);
        extra.Add(icon, 0, 0, 24);
        extra.Add(Theme.CardColor, new Outline().Circle(17, 7, 7));
        extra.Add(Theme.Coin, new Outline().Star(17, 7, 5, 6, 2.8f));
        return extra;
    }

    private static (float X, float Y)[] HexPoints(float radius)
    {
        var points = new (float X, float Y)[6];
        for (var i = 0; i < points.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 3);
            points[i] = (12 + (sin * radius), 12 + (cos * radius));
        }

        return points;
    }

    private static Outline Windows(float left, float bottom, int columns, int rows)
    {
        var windows = new Outline();
        for (var i = 0; i < columns * rows; i++)
        {
            windows.Box(left + (i % columns * 3.8f), bottom + (i / columns * 4.1f), 2.4f, 2.6f, 0.4f);
        }

        return windows;
    }
}
