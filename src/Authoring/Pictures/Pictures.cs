using Spirefold.Engine;

namespace Spirefold.Authoring;

/// <summary>Every picture that records and screens ask for by name: one silhouette, two tones, readable at 24 pixels.</summary>
internal static class Pictures
{
    private static readonly Color Ink = Theme.Ink;
    private static readonly Color Sky = Color.Rgb(0x8FD0EA);

    /// <summary>The theme's own, in gold.</summary>
    public static Icon Cup { get; } = new("") { { Icons.Trophy, 0, 0, 24, Color.Rgb(0xE9A32B) }, { Color.Rgb(0xFFDC7C), new Outline().Star(12, 15.6f, 5, 3.6f, 1.7f) } };

    /// <summary>The heart that a guest gives away, large enough for a little light on it.</summary>
    public static Icon GivenHeart { get; } = new("given_heart")
    {
        { Color.Rgb(0xC93A58), HeartShape(0, 0, 1) },
        { Color.Rgb(0xEC5570), HeartShape(-0.3f, 0.6f, 0.94f) },
        { Color.Rgb(0xF98CA0), HeartShape(-0.9f, 1.9f, 0.72f) },
        { Color.Rgb(0xEC5570), HeartShape(0.2f, 1, 0.74f) },
        { Color.White, new Outline().Ellipse(6.2f, 17.4f, 1.5f, 1) },
    };

    private static readonly Icon Visitors = new("") { { CityIcons.Car, 0, 4, 19 }, { Theme.Good, new Outline().Circle(18.4f, 5.6f, 5.6f) }, { Icons.Right, 14.6f, 1.8f, 7.6f } };
    private static readonly Icon Arrivals = new("") { { CityIcons.Car, 5, 4, 19 }, { Theme.Good, new Outline().Circle(5.6f, 5.6f, 5.6f) }, { Icons.Right, 1.8f, 1.8f, 7.6f } };

    public static IEnumerable<Icon> All =>
    [
        .. Money(),
        .. Signs(),
        .. Vehicles.All,
        .. Packs.All,
        .. Tasks.All,
        .. Portraits.All,
        .. Skylines.All,
    ];

    public static Icon Named(this Icon icon, string name) => new(name) { { icon, 0, 0, Outline.Grid } };

    // A record names its picture three times: small, large and between words.
    private static IEnumerable<Icon> Money()
    {
        foreach (var (id, icon) in Kinds())
        {
            yield return icon.Named($"icon_{id}");
            yield return icon.Named($"icon_{id}_large");
            yield return id == Currencies.Coin ? Icons.Coin : icon.Named(id.ToLowerInvariant());
        }
    }

    private static IEnumerable<(string Id, Icon Icon)> Kinds()
    {
        yield return (Currencies.Coin, Icons.Coin);
        yield return (Currencies.Cash, Icons.Gem);
        yield return (Currencies.BattlePassPoint, new("") { { Theme.Accent, new Outline().Circle(12, 12, 11) }, { Color.Rgb(0xFFE3C8), new Outline().Star(12, 11.7f, 5, 8, 3.8f) } });
        yield return ("Rep", Icons.Heart);
        yield return ("CityScore", Cup);
        yield return (Currencies.Visitors, Visitors);
        yield return (Currencies.Visit, Arrivals);
        foreach (var point in Currencies.Points)
        {
            yield return (point.Id, CityIcons.Token("", Color.Rgb(Convert.ToUInt32(point.Color, 16))));
        }

        yield return (Currencies.AnyPoint, new("")
        {
            { CityIcons.Token("", Color.Rgb(0x5F7C91)), 0, 0, 24 },
            { Color.Rgb(0x5F7C91), new Outline().Circle(12, 12, 7.6f) },
            { Color.White, new Outline().Ring(12, 14, 3, 2, -60, 180).Line(2, (13.6f, 11.4f), (12, 10), (12, 9)).Circle(12, 6, 1.3f) },
        });
    }

    private static Outline HeartShape(float x, float y, float size)
    {
        (float, float) At(float px, float py) => (12 + x + ((px - 12) * size), 11 + y + ((py - 11) * size));
        var ((left, top), (right, _)) = (At(7.2f, 15), At(16.8f, 15));
        return new Outline().Circle(left, top, 5.4f * size).Circle(right, top, 5.4f * size).Rounded(1, At(2.9f, 11.7f), At(12, 2), At(21.1f, 11.7f), At(12, 17));
    }

    private static IEnumerable<Icon> Signs() =>
    [
        CityIcons.House, CityIcons.Shop, CityIcons.Office, CityIcons.Factory, Icons.Home,
        Second("althouse", CityIcons.House), Second("altshop", CityIcons.Shop), Second("altoffice", CityIcons.Office), Second("altfactory", CityIcons.Factory),
        CityIcons.House.Named("icn-zone-residential-01"),
        CityIcons.House.Named("ui_icon_inspectpop_homes"),
        CityIcons.Shop.Named("ui_icon_inspectpop_shop"),
        CityIcons.Office.Named("ui_icon_inspectpop_office"),
        CityIcons.Factory.Named("ui_icon_inspectpop_factories"),
        new("ui_icon_inspect_homes") { { Icons.Citizen, 0, 0, 24, Ink } },
        Arrivals.Named("ui_icon_carReceive"),
        Arrivals.Named("carreceive"),
        new("ui_nocar") { { CityIcons.Car, 1, 1, 22 }, { Theme.CardColor, new Outline().Line(5.4f, (3, 3), (21, 21)) }, { Theme.Warning, new Outline().Line(3, (3, 3), (21, 21)) } },
        CityIcons.Pin.Named("location-pin"),
        CityIcons.Paw.Tinted("xpcritter", Theme.Good),
        CityIcons.Vault.Named("icon_coin_vault"),
        new("icon_coin_storage") { { CityIcons.Vault, 0, 3, 20 }, { Icons.Coin, 12, 0, 12 } },
        CityIcons.Land.Named("icon_expansion_ready"),
        new("announcement_dialog_circle") { { Sky, Rays() }, { Color.Rgb(0xCDEBF6), new Outline().Circle(12, 12, 8) } },
        new("ep_reward_image") { { Point(1), 0, 6, 13 }, { Point(2), 11, 6, 13 }, { Point(0), 4.5f, 0, 15 } },
        new("notification_icon") { { Sky, new Outline().Box(0, 0, 24, 24, 6) }, { CityIcons.House, 3, 3, 18 } },
        new("icon_MinigameSoccer") { { CityIcons.Ball, 0, 0, 24 } },
        new("icon_MinigameBasketball") { { Basketball(), 0, 0, 24 } },
        Banner("banner_MinigameSoccer", Color.Rgb(0x6FB04C), CityIcons.Ball),
        Banner("banner_MinigameBasketball", Color.Rgb(0xE9B06A), Basketball()),
    ];

    private static Icon Tinted(this Icon icon, string name, Color ink) => new(name) { { icon, 0, 0, Outline.Grid, ink } };

    // What comes as a gift beside the building that was merged for.
    private static Icon Second(string name, Icon building) => new(name) { { building, 0, 3, 20 }, { Theme.Good, new Outline().Circle(18, 6, 6) }, { Icons.Plus, 13.6f, 1.6f, 8.8f } };

    private static Icon Point(int index) => CityIcons.Token("", Color.Rgb(Convert.ToUInt32(Currencies.Points[index].Color, 16)));

    private static Outline Rays()
    {
        var rays = new Outline().Circle(12, 12, 9.4f);
        for (var i = 0; i < 12; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 6);
            rays.Line(1.6f, (12 + (sin * 9), 12 + (cos * 9)), (12 + (sin * 11.2f), 12 + (cos * 11.2f)));
        }

        return rays;
    }

    private static Icon Basketball() => new("")
    {
        { Theme.Accent, new Outline().Circle(12, 12, 10.8f) },
        { Color.Rgb(0x5A3426), new Outline().Line(1.4f, (12, 1.4f), (12, 22.6f)).Line(1.4f, (1.4f, 12), (22.6f, 12)).Ring(-1, 12, 8.4f, 1.4f, -52, 52).Ring(25, 12, 8.4f, 1.4f, 128, 232) },
    };

    private static Icon Banner(string name, Color field, Icon ball) => new(name)
    {
        { Sky, new Outline().Box(0, 3, 24, 18, 3) },
        { field, new Outline().Box(0, 3, 24, 8, 3).Box(0, 7, 24, 4) },
        { Color.White, new Outline().Line(0.9f, (5, 8), (5, 17), (19, 17), (19, 8)).Line(0.4f, (5, 14), (19, 14)).Line(0.4f, (5, 11), (19, 11)).Line(0.4f, (8.5f, 8), (8.5f, 17)).Line(0.4f, (12, 8), (12, 17)).Line(0.4f, (15.5f, 8), (15.5f, 17)) },
        { ball, 8, 4, 8 },
    };
}
