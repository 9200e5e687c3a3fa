namespace Spirefold.Authoring;

internal static class Rarities
{
    public const string Common = "rarity_common";
    public const string Rare = "rarity_rare";
    public const string Epic = "rarity_epic";
    public const string Legendary = "rarity_legendary";

    public static IEnumerable<ProtoData> All =>
    [
        Make(Common, 0, "6C8A9C", "8FA9B8"),
        Make(Rare, 1, "3F8FC0", "6FB6DE"),
        Make(Epic, 2, "8F5FC0", "B88ADF"),
        Make(Legendary, 3, "E08A3C", "F7C948"),
    ];

    /// <summary>How much more than a common building of its level one earns and counts.</summary>
    public static float Worth(string rarity) => rarity switch
    {
        Rare => 1.3f,
        Epic => 1.7f,
        Legendary => 2.5f,
        _ => 1,
    };

    private static ProtoRarity Make(string id, int order, string color, string light) => new()
    {
        id = id,
        Order = order,
        Color = new()
        {
            Header = color,
            HeaderAccent = light,
            HeaderBackground = color,
            HeaderGradientStart = light,
            HeaderGradientStop = color,
            Body = "FFFFFF",
            BodyAccent = "EEF4F7",
            Footer = light,
            FooterAccent = color,
            FooterGradientStart = light,
            FooterGradientStop = color,
            Font = "24455E",
        },
    };
}
