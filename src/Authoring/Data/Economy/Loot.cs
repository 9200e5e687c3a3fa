namespace Spirefold.Authoring;

/// <summary>What chance gives. Weights of a table are percents.</summary>
internal static class Loot
{
    public const string MergeFind = "loot_merge_find";
    public const string MysteryBox = "loot_mystery_box";

    private static readonly string[] CommonFamilies = ["HomeBasic", "Shop", "Office", "Factory"];

    /// <summary>In the order in which projects bring their first buildings: the rare ones from the third day on, the epic ones in the third week.</summary>
    private static readonly string[] RareFamilies = ["ShopFood", "FactoryFood", "HomeMediterranean", "OfficeClassic", "ShopOutdoors", "HomeTimber"];
    private static readonly string[] EpicFamilies = ["OfficeLab", "ShopMusic", "HomeModern", "FactoryRocket"];

    private const string Common = "loot_common";
    private const string Rare = "loot_rare";
    private const string Epic = "loot_epic";
    private const string Legendary = "loot_legendary";
    private const string GrownCommon = "loot_grown_common";
    private const string GrownRare = "loot_grown_rare";
    private const string GrownEpic = "loot_grown_epic";

    public static IEnumerable<ProtoData> All =>
    [
        Table(MergeFind, (85, Grant.Nothing), (15, Grant.OnBoard(Buildings.MysteryBox))),
        Table(MysteryBox, (45, Grant.PurseOfCoins(3)), (25, Grant.Cash(3)), (18, Grant.Draw(Common)), (10, Grant.Draw(Rare)), (2, Grant.Draw(Epic))),

        // What a pack holds is drawn in two steps: how rare, and then which.
        Percents("loot_pack_wood", (80, Grant.Draw(Common)), (18, Grant.Draw(Rare)), (2, Grant.Draw(Epic))),
        Percents("loot_pack_silver", (45, Grant.Draw(Common)), (43, Grant.Draw(Rare)), (11, Grant.Draw(Epic)), (1, Grant.Draw(Legendary))),
        Percents("loot_pack_gold", (20, Grant.Draw(GrownCommon)), (45, Grant.Draw(GrownRare)), (30, Grant.Draw(GrownEpic)), (5, Grant.Draw(Legendary))),

        Even(Common, [.. CommonFamilies.Select(static f => At(f, 3)), .. Heroes.Ids.Take(Heroes.OfEachRarity).Select(static id => Grant.Hero(id)), Single("Gazebo"), Single("FlowerClock"), Single("GiantTree")]),
        Even(Rare, [.. RareFamilies.Select(static f => At(f, 2)), .. Heroes.Ids.Skip(Heroes.OfEachRarity).Take(Heroes.OfEachRarity).Select(static id => Grant.Hero(id))]),
        Even(Epic, [.. EpicFamilies.Select(static f => At(f, 3)), .. Heroes.Ids.Skip(2 * Heroes.OfEachRarity).Select(static id => Grant.Hero(id))]),

        // Who has saved for days has a city that makes no use of small houses.
        Even(GrownCommon, [.. CommonFamilies.Select(static f => At(f, 7)), .. Heroes.Ids.Take(Heroes.OfEachRarity).Select(static id => Grant.Hero(id, 3))]),
        Even(GrownRare, [.. RareFamilies.Select(static f => At(f, 6)), .. Heroes.Ids.Skip(Heroes.OfEachRarity).Take(Heroes.OfEachRarity).Select(static id => Grant.Hero(id, 3))]),
        Even(GrownEpic, [.. EpicFamilies.Select(static f => At(f, 6)), .. Heroes.Ids.Skip(2 * Heroes.OfEachRarity).Select(static id => Grant.Hero(id, 3))]),
        Even(Legendary, [At("HomeDuck", 1), At("HomeDespicable", 1), Single("Castle"), Single("Aquarium")]),

        // What coins buy: small houses for new land, and grown ones for a city that has little of it left. First looks that nobody has seen yet, then
        // what merges on for ever: rare and epic families end at level 8.
        Percents("loot_pack_street", (50, At("HomeBasic", 1)), (30, At("Shop", 1)), (20, At("Office", 1))),
        InOrder("loot_pack_quarter", RareFamilies.SelectMany(static f => Enumerable.Repeat(At(f, 7), 2)), CommonFamilies.Select(static f => At(f, 7))),
        InOrder("loot_pack_skyline", EpicFamilies.Select(static f => At(f, 8)), CommonFamilies.SelectMany(static f => new[] { At(f, 8), At(f, 8), At(f, 9) })),

        new ProtoLootPackCategory { id = "packs_builder", Icon = "icon_packs_builder", SortOrder = 1 },
        Pack("pack_daily", Grant.Draw("loot_pack_wood", 2)),
        Pack("pack_wood", Grant.Draw("loot_pack_wood", 4)),
        Pack("pack_silver", Grant.Draw("loot_pack_silver", 5)),
        Pack("pack_gold", Grant.Draw("loot_pack_gold", 6)),
        Pack(Store.SmallHouses, Grant.Draw("loot_pack_street", Store.SmallHousesInCrate)),
        Pack("pack_quarter", Grant.Draw("loot_pack_quarter")),
        Pack("pack_skyline", Grant.Draw("loot_pack_skyline")),
    ];

    /// <summary>First these, then whatever chance gives.</summary>
    private static ProtoLootTable InOrder(string id, IEnumerable<ProtoGrantEntry> first, IEnumerable<ProtoGrantEntry> later)
    {
        var table = Even(id, [.. later]);
        table.ForcedRolls = [.. first];
        return table;
    }

    private static ProtoGrantEntry At(string family, int level) => Grant.Building($"Building{family}_{level}");

    private static ProtoGrantEntry Single(string name) => Grant.Building($"Building{name}");

    /// <summary>
    /// Exact ones, since the store shows them. A hundred rolls go from 0 to 99, and one that meets a border takes the item before it:
    /// the first would have one too many, and the last one too few.
    /// </summary>
    private static ProtoLootTable Percents(string id, params (int Percent, ProtoGrantEntry Grant)[] items)
    {
        items[0].Percent--;
        items[^1].Percent++;
        return Table(id, items);
    }

    private static ProtoLootTable Even(string id, params ProtoGrantEntry[] grants) => Table(id, [.. grants.Select(static g => (1, g))]);

    private static ProtoLootTable Table(string id, params (int Weight, ProtoGrantEntry Grant)[] items) => new()
    {
        id = id,
        LootItems = [.. items.Select(static i => new ProtoLootGrantItem { Weight = i.Weight, Grant = i.Grant })],
    };

    private static ProtoLootPack Pack(string id, ProtoGrantEntry contents) => new() { id = id, CategoryId = "packs_builder", Icon = $"icon_{id}", Grants = [contents] };
}
