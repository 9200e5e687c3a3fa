using System.Collections.Immutable;

namespace Spirefold.Authoring;

internal static class Rarities
{
    public const string Common = "rarity_common";
    public const string Rare = "rarity_rare";
    public const string Epic = "rarity_epic";
    public const string Legendary = "rarity_legendary";

    public static ImmutableArray<string> InOrder { get; } = [Common, Rare, Epic, Legendary];

    public static IEnumerable<ProtoData> All =>
    [
        Make(Common, 0, "6C8A9C", "8FA9B8", "#5B7587"),
        Make(Rare, 1, "3F8FC0", "6FB6DE", "#2A78A8"),
        Make(Epic, 2, "8F5FC0", "B88ADF", "#8350B8"),
        Make(Legendary, 3, "E08A3C", "F7C948", "#B8611A"),
    ];

    /// <summary>How much more than a common building of its level one earns and counts.</summary>
    public static float Worth(string rarity) => rarity switch
    {
        Rare => 1.3f,
        Epic => 1.7f,
        Legendary => 2.5f,
        _ => 1,
    };

    /// <summary>What a card calls it: a tower is as rare as it is hard to reach, whatever its family.</summary>
    public static string Of(string family, int level)
    {
        var reached = level switch { < 8 => Common, 8 => Rare, _ => Epic };
        return InOrder[Math.Max(InOrder.IndexOf(family), InOrder.IndexOf(reached))];
    }

    /// <param name="font">For words on white; it goes into texts as it stands.</param>
    private static ProtoRarity Make(string id, int order, string color, string light, string font) => new()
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
            Font = font,
        },
    };
}
