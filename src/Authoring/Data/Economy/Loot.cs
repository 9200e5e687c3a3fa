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

    /// <summary>The level of common buildings among the cards that a young city finds.</summary>
    private const int SmallCards = 3;

    /// <summary>The same in a city that makes no use of small houses. With these come three cards of a hero at once.</summary>
    private const int LargeCards = 7;

    /// <summary>
    /// What gems buy, from small to large. The store offers each crate in the size that its gems are worth in the city (<see cref="StoreOffers"/>);
    /// the first one is also a reward.
    /// </summary>
    public static IReadOnlyList<Crate> CratesForGems { get; } =
    [
        new("pack_wood", 4, [80, 18, 2], SmallCards, 9),
        new("pack_silver", 5, [45, 43, 11, 1], SmallCards, 9),
        new("pack_gold", 6, [20, 45, 30, 5], LargeCards, 10),
    ];

    public static IEnumerable<ProtoData> All =>
    [
        Table(MergeFind, (85, Grant.Nothing), (15, Grant.OnBoard(Buildings.MysteryBox))),

        // Who pays gems to open it at once never finds fewer in it.
        Table(MysteryBox, (45, Grant.PurseOfCoins(3)), (4, Grant.Cash(20)), (39, Grant.Draw(Common)), (10, Grant.Draw(Rare)), (2, Grant.Draw(Epic))),

        Even(Common, [.. CommonFamilies.Select(static f => At(f, SmallCards)), .. HeroesOf(0), Single("Gazebo"), Single("FlowerClock"), Single("GiantTree")]),
        Even(Rare, [.. RareFamilies.Select(static f => At(f, 2)), .. HeroesOf(1)]),
        Even(Epic, [.. EpicFamilies.Select(static f => At(f, 3)), .. HeroesOf(2)]),

        .. CratesForGems.SelectMany(static c => c.Levels).Distinct().Where(static l => l > SmallCards).SelectMany(GrownCards),
        Even(Legendary, [At("HomeDuck", 1), At("HomeDespicable", 1), Single("Castle"), Single("Aquarium")]),

        // What coins buy: small houses for new land, and grown ones for a city that has little of it left. First looks that nobody has seen yet, then
        // what merges on for ever: rare and epic families end at level 8.
        Percents("loot_pack_street", (50, At("HomeBasic", 1)), (30, At("Shop", 1)), (20, At("Office", 1))),
        InOrder("loot_pack_quarter", RareFamilies.SelectMany(static f => Enumerable.Repeat(At(f, 7), 2)), CommonFamilies.Select(static f => At(f, 7))),
        InOrder("loot_pack_skyline", EpicFamilies.Select(static f => At(f, 8)), CommonFamilies.SelectMany(static f => new[] { At(f, 8), At(f, 8), At(f, 9) })),

        new ProtoLootPackCategory { id = "packs_builder", Icon = "icon_packs_builder", SortOrder = 1 },
        Pack("pack_daily", Grant.Draw("loot_pack_wood", 2)),
        .. CratesForGems.SelectMany(static c => c.Levels.SelectMany(c.Make)),
        Pack(Store.SmallHouses, Grant.Draw("loot_pack_street", Store.SmallHousesInCrate)),
        Pack("pack_quarter", Grant.Draw("loot_pack_quarter")),
        Pack("pack_skyline", Grant.Draw("loot_pack_skyline")),
    ];

    /// <summary>The ids of a pack in all its sizes; most have one.</summary>
    public static IEnumerable<string> SizesOf(string pack) => CratesForGems.FirstOrDefault(c => c.Name == pack)?.Ids ?? [pack];

    /// <summary>Cards for a grown city, by the level of the common buildings among them. Rare and epic families end at level 8.</summary>
    private static IEnumerable<ProtoLootTable> GrownCards(int level)
    {
        var (rareLevel, steps) = (Math.Min(level - 1, 8), level < LargeCards ? 1 : 3);
        yield return Cards(Common, CommonFamilies, level, 0);
        yield return Cards(Rare, RareFamilies, rareLevel, 1);
        yield return Cards(Epic, EpicFamilies, rareLevel, 2);

        ProtoLootTable Cards(string table, string[] families, int buildingLevel, int rarity) =>
            Even(CardsAt(table, level), [.. families.Select(f => At(f, buildingLevel)), .. HeroesOf(rarity, steps)]);
    }

    private static string CardsAt(string table, int level) => level == SmallCards || table == Legendary ? table : $"{table}_{level}";

    private static IEnumerable<ProtoGrantEntry> HeroesOf(int rarity, int cards = 1) =>
        Heroes.Ids.Skip(rarity * Heroes.OfEachRarity).Take(Heroes.OfEachRarity).Select(id => Grant.Hero(id, cards));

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

    /// <param name="Name">As its picture is called, and its first size.</param>
    /// <param name="Cards">How many are in it. Each is drawn in two steps: how rare, and then which.</param>
    /// <param name="Percents">From common to legendary.</param>
    /// <param name="FirstLevel">Of the common buildings in its first size. Each next one has them a level higher.</param>
    internal sealed record Crate(string Name, int Cards, int[] Percents, int FirstLevel, int LastLevel)
    {
        public IEnumerable<int> Levels => Enumerable.Range(FirstLevel, LastLevel - FirstLevel + 1);

        /// <summary>One for each size.</summary>
        public IEnumerable<string> Ids => Levels.Select(IdAt);

        internal IEnumerable<ProtoData> Make(int level)
        {
            var id = IdAt(level);
            yield return Loot.Percents($"loot_{id}", [.. Percents.Zip([Common, Rare, Epic, Legendary], (percent, table) => (percent, Grant.Draw(CardsAt(table, level))))]);
            var pack = Pack(id, Grant.Draw($"loot_{id}", Cards));
            pack.Icon = $"icon_{Name}";
            yield return pack;
        }

        private string IdAt(int level) => level == FirstLevel ? Name : $"{Name}_{level}";
    }
}
