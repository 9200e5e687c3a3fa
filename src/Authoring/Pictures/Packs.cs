using Spirefold.Engine;

namespace Spirefold.Authoring;

/// <summary>What the store sells and what crates look like.</summary>
internal static class Packs
{
    private static readonly (string Price, int Gems)[] Gems = [("00099", 1), ("00499", 2), ("00999", 3), ("01999", 4), ("04999", 5), ("09999", 6)];

    public static IEnumerable<Icon> All =>
    [
        .. Crates("wood", 0xA87448, 0x7A5034),
        .. Crates("silver", 0xB9C6D0, 0x7F8F9C),
        .. Crates("gold", 0xF5B83D, 0xB9782A),
        .. Crates("street", 0xD98A6A, 0x9A5A44),
        .. Crates("quarter", 0x6FA84A, 0x47763A),
        .. Crates("skyline", 0x5BA8D8, 0x356F9A),
        .. Both("daily", new("") { { Icons.Gift, 0, 0, 24, Theme.Warning }, { Color.Rgb(0xFFE08A), new Outline().Box(10.7f, 2.4f, 2.6f, 13) } }),
        CityIcons.Storage.Named("icon_packs_builder"),
        .. Gems.Select(static g => Heap($"icon_store_cash_{g.Price}", Icons.Gem, g.Gems)),
        Heap("icon_store_coins_handful", Icons.Coin, 3),
        Bag("icon_store_coins_purse", 0x9A5B7A, 3),
        Bag("icon_store_coins_bag", 0xA87448, 5),
        new("icon_shop_gold_06") { { Color.Rgb(0xB9782A), new Outline().Box(2, 2, 20, 12, 2) }, { Icons.Coin, 2, 8, 10 }, { Icons.Coin, 12, 8, 10 }, { Icons.Coin, 7, 12, 10 }, { Color.Rgb(0xD99A45), new Outline().Box(1, 1, 22, 9, 2) } },
        SeasonPass.Named($"icon_{ProtoStoreEntry.BattlePass}"),
        SeasonPass.Named($"icon_{ProtoStoreEntry.BattlePassForGems}"),
    ];

    private static Icon SeasonPass => new("") { { Theme.Accent, new Outline().Box(1, 4, 22, 16, 3) }, { Color.Rgb(0xFFE3C8), new Outline().Star(12, 11.8f, 5, 7, 3.4f) } };

    private static IEnumerable<Icon> Both(string kind, Icon icon) => [icon.Named($"icon_pack_{kind}"), icon.Named($"icon_store_pack_{kind}")];

    private static IEnumerable<Icon> Crates(string kind, uint paint, uint dark) => Both(kind, new("")
    {
        { Color.Rgb(dark), new Outline().Box(2, 2, 20, 12, 1.6f) },
        { Color.Rgb(paint), new Outline().Box(4, 4, 16, 8, 1) },
        { Color.Rgb(dark), new Outline().Rounded(2.4f, (1, 12.4f), (3, 21), (21, 21), (23, 12.4f)) },
        { Color.Lerp(Color.Rgb(paint), Color.White, 0.3f), new Outline().Rounded(1.8f, (3.4f, 14), (4.8f, 19), (19.2f, 19), (20.6f, 14)) },
        { Color.Rgb(0xFFE08A), new Outline().Box(9.4f, 8.4f, 5.2f, 6.6f, 1.4f) },
        { Color.Rgb(dark), new Outline().Circle(12, 12.2f, 1).Box(11.4f, 9.6f, 1.2f, 2.6f, 0.4f) },
    });

    private static Icon Heap(string name, Icon thing, int count)
    {
        (float X, float Y, float Size)[] places = count switch
        {
            1 => [(3, 3, 18)],
            2 => [(0, 2, 14), (10, 4, 14)],
            3 => [(0, 1, 12.4f), (11.6f, 1, 12.4f), (5.4f, 9, 13)],
            4 => [(0, 1, 11.4f), (12.6f, 1, 11.4f), (0.8f, 10, 11.4f), (11.2f, 11, 12.4f)],
            5 => [(0, 1, 10), (7, 0, 10), (14, 1, 10), (2.6f, 8.6f, 11), (11, 9, 12)],
            _ => [(0, 1, 9.6f), (7.2f, 0, 9.6f), (14.4f, 1, 9.6f), (2.6f, 7.6f, 10), (11.4f, 7.6f, 10), (6.4f, 13.2f, 11)],
        };
        var icon = new Icon(name);
        foreach (var (x, y, size) in places)
        {
            icon.Add(thing, x, y, size);
        }

        return icon;
    }

    private static Icon Bag(string name, uint cloth, int coins)
    {
        var icon = new Icon(name);
        for (var i = 0; i < coins; i++)
        {
            icon.Add(Icons.Coin, 4.4f + (i * 9f / coins), 13.4f + (i % 2 * 1.6f), 8.6f);
        }

        icon.Add(Color.Rgb(cloth), new Outline().Ellipse(12, 8.4f, 9.8f, 7.6f).Rounded(1, (7, 14), (5.4f, 18), (18.6f, 18), (17, 14)));
        icon.Add(Color.Lerp(Color.Rgb(cloth), Color.Black, 0.3f), new Outline().Box(6.4f, 13.6f, 11.2f, 1.8f, 0.9f));
        icon.Add(Icons.Coin, 8, 4, 8);
        return icon;
    }
}
