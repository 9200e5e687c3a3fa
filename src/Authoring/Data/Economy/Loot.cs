namespace Spirefold.Authoring;

/// <summary>What chance gives. Weights of a table are percents.</summary>
internal static class Loot
{
    public const string MergeFind = "loot_merge_find";
    public const string MysteryBox = "loot_mystery_box";

    private const string Common = "loot_common";
    private const string Rare = "loot_rare";
    private const string Epic = "loot_epic";
    private const string Legendary = "loot_legendary";

    public static IEnumerable<ProtoData> All =>
    [
        Table(MergeFind, (85, Grant.Nothing), (15, Grant.OnBoard(Buildings.MysteryBox))),
        Table(MysteryBox, (45, Grant.PurseOfCoins(3)), (25, Grant.Cash(3)), (18, Grant.Draw(Common)), (10, Grant.Draw(Rare)), (2, Grant.Draw(Epic))),

        // What a pack holds is drawn in two steps: how rare, and then which.
        Table("loot_pack_wood", (80, Grant.Draw(Common)), (18, Grant.Draw(Rare)), (2, Grant.Draw(Epic))),
        Table("loot_pack_silver", (45, Grant.Draw(Common)), (43, Grant.Draw(Rare)), (11, Grant.Draw(Epic)), (1, Grant.Draw(Legendary))),
        Table("loot_pack_gold", (20, Grant.Draw(Common)), (45, Grant.Draw(Rare)), (30, Grant.Draw(Epic)), (5, Grant.Draw(Legendary))),

        Even(Common, [Plain("HomeBasic", 2), Plain("Shop", 2), Plain("Office", 2), Plain("Factory", 1), Single("Picnic"), Single("RockGarden"), Single("Playground"), .. Heroes.Ids.Take(4).Select(static id => Grant.Hero(id))]),
        Even(Rare, [Plain("HomeMediterranean"), Plain("HomeTimber"), Plain("ShopFood"), Plain("ShopOutdoors"), Plain("OfficeClassic"), Plain("FactoryFood"), Single("Fountain"), Single("Gazebo"), .. Heroes.Ids.Skip(4).Take(4).Select(static id => Grant.Hero(id))]),
        Even(Epic, [Plain("HomeModern"), Plain("ShopMusic"), Plain("OfficeLab"), Plain("FactoryRocket"), Single("FlowerClock"), Single("GiantTree"), .. Heroes.Ids.Skip(8).Select(static id => Grant.Hero(id))]),
        Even(Legendary, [Plain("HomeDuck"), Plain("HomeDespicable"), Single("Castle"), Single("Aquarium")]),

        new ProtoLootPackCategory { id = "packs_builder", Icon = "icon_packs_builder", SortOrder = 1 },
        Pack("pack_daily", Grant.Draw("loot_pack_wood", 2)),
        Pack("pack_wood", Grant.Draw("loot_pack_wood", 4)),
        Pack("pack_silver", Grant.Draw("loot_pack_silver", 5)),
        Pack("pack_gold", Grant.Draw("loot_pack_gold", 6)),
    ];

    private static ProtoGrantEntry Plain(string family, int count = 1) => Grant.Building($"Building{family}_1", count);

    private static ProtoGrantEntry Single(string name) => Grant.Building($"Building{name}");

    private static ProtoLootTable Even(string id, params ProtoGrantEntry[] grants) => Table(id, [.. grants.Select(static g => (1, g))]);

    private static ProtoLootTable Table(string id, params (int Weight, ProtoGrantEntry Grant)[] items) => new()
    {
        id = id,
        LootItems = [.. items.Select(static i => new ProtoLootGrantItem { Weight = i.Weight, Grant = i.Grant })],
    };

    private static ProtoLootPack Pack(string id, ProtoGrantEntry contents) => new() { id = id, CategoryId = "packs_builder", Icon = $"icon_{id}", Grants = [contents] };
}
