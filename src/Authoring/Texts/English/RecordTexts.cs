using static Quarn.Content.QLocalization.LocText;

namespace Spirefold.Authoring;

/// <summary>Names of what the game data lists, apart from buildings.</summary>
internal static class RecordTexts
{
    public static TextBundle Currency { get; } = new()
    {
        ["Coin_name"] = Noun("coin", "coins"),
        ["Cash_name"] = Noun("gem", "gems"),
        ["BPPoint_name"] = Noun("season point", "season points"),
        ["Rep_name"] = "reputation",
        ["EPYellow_name"] = Noun("star", "stars"),
        ["EPGreen_name"] = Noun("leisure point", "leisure points"),
        ["EPViolet_name"] = Noun("culture point", "culture points"),
        ["EPPink_name"] = Noun("safety point", "safety points"),
        ["EPWhite_name"] = Noun("industry point", "industry points"),
    };

    public static TextBundle Rarity { get; } = new()
    {
        [Rarities.Common + "_name"] = "Common",
        [Rarities.Rare + "_name"] = "Rare",
        [Rarities.Epic + "_name"] = "Epic",
        [Rarities.Legendary + "_name"] = "Legendary",
    };

    public static TextBundle LootPack { get; } = WithSizes("", new()
    {
        ["packs_builder_name"] = Noun("Builder's crate", "Builder's crates"),
        ["packs_builder_description"] = "Buildings and heroes for your city.",
        ["pack_daily_name"] = Noun("Daily crate", "Daily crates"),
        ["pack_daily_description"] = "Free, every day.",
        ["pack_wood_name"] = Noun("Wooden crate", "Wooden crates"),
        ["pack_wood_description"] = "Four things that every city needs.",
        ["pack_silver_name"] = Noun("Silver crate", "Silver crates"),
        ["pack_silver_description"] = "Five things, many of them rare.",
        ["pack_gold_name"] = Noun("Golden crate", "Golden crates"),
        ["pack_gold_description"] = "Six things, with luck a legendary one.",
        ["pack_street_name"] = Noun("Street crate", "Street crates"),
        ["pack_street_description"] = "Five small houses for new land.",
        ["pack_quarter_name"] = Noun("Quarter crate", "Quarter crates"),
        ["pack_quarter_description"] = "A building of level 7.",
        ["pack_skyline_name"] = Noun("Skyline crate", "Skyline crates"),
        ["pack_skyline_description"] = "A tower of level 8 or 9.",
    });

    public static TextBundle StoreEntry { get; } = WithSizes("store_", WithSacks(new()
    {
        ["store_cash_00099_name"] = "Pinch of gems",
        ["store_cash_00099_description"] = "Enough for a box or two.",
        ["store_cash_00499_name"] = "Handful of gems",
        ["store_cash_00499_description"] = "A good start.",
        ["store_cash_00999_name"] = "Bag of gems",
        ["store_cash_00999_description"] = "For a week of plans.",
        ["store_cash_01999_name"] = "Box of gems",
        ["store_cash_01999_description"] = "For a month of plans.",
        ["store_cash_04999_name"] = "Chest of gems",
        ["store_cash_04999_description"] = "Mind your back.",
        ["store_cash_09999_name"] = "Cart of gems",
        ["store_cash_09999_description"] = "It needs a parking space.",
        ["store_pack_daily_name"] = "Daily crate",
        ["store_pack_daily_description"] = "Free, every day.",
        ["store_pack_wood_name"] = "Wooden crate",
        ["store_pack_wood_description"] = "Four things that every city needs.",
        ["store_pack_silver_name"] = "Silver crate",
        ["store_pack_silver_description"] = "Five things, many of them rare.",
        ["store_pack_gold_name"] = "Golden crate",
        ["store_pack_gold_description"] = "Six things, with luck a legendary one.",
        ["store_pack_street_name"] = "Street crate",
        ["store_pack_street_description"] = "Five small houses. Free lots: {lots}",
        ["store_pack_quarter_name"] = "Quarter crate",
        ["store_pack_quarter_description"] = "A building of level 7.",
        ["store_pack_skyline_name"] = "Skyline crate",
        ["store_pack_skyline_description"] = "A tower of level 8 or 9.",
        ["store_entry_none_battle_pass_00499_name"] = "Season pass",
        ["store_entry_none_battle_pass_00499_description"] = "A second reward with every step of the season.",
        ["store_entry_none_battle_pass_gems_name"] = "Season pass",
        ["store_entry_none_battle_pass_gems_description"] = "A second reward with every step of the season.",
    }));

    /// <summary>A larger crate is called as the first of its kind.</summary>
    private static TextBundle WithSizes(string prefix, TextBundle texts)
    {
        foreach (var crate in Loot.CratesForGems)
        {
            foreach (var size in crate.Ids.Skip(1))
            {
                texts[$"{prefix}{size}_name"] = texts.Texts[$"{prefix}{crate.Name}_name"];
                texts[$"{prefix}{size}_description"] = texts.Texts[$"{prefix}{crate.Name}_description"];
            }
        }

        return texts;
    }

    private static TextBundle WithSacks(TextBundle texts)
    {
        (string Name, string Description)[] sacks =
        [
            ("Handful of coins", "For when a merge can't wait."),
            ("Bag of coins", "As much as two handfuls."),
            ("Sack of coins", "As much as four handfuls."),
        ];
        foreach (var ((name, description), sack) in sacks.Zip(Store.Sacks))
        {
            foreach (var id in sack.Ids)
            {
                (texts[id + "_name"], texts[id + "_description"]) = (name, description);
            }
        }

        return texts;
    }
}
