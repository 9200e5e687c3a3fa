namespace Spirefold.Authoring;

/// <summary>What the advisor says in the tutorial.</summary>
internal static class LessonTexts
{
    public static TextBundle Bundle { get; } = new()
    {
        ["Initial1_merge"] = "Welcome, Mayor! Drag this cottage onto the other one.",
        ["Initial2_gift"] = "Two small ones make a better one! New neighbors want to move in.",
        ["Initial3_place"] = "They need a cottage beside the road.",
        ["Initial4_tap_cars"] = "Cars bring coins. Tap one!",
        ["Initial5_projects"] = "You have enough stars for your first project!",
        ["Initial6_name"] = "What a name! I will have it painted on a sign.",
        ["Initial7_roads"] = "This land is ours now. Lead a road there!",
        ["Critters_tap"] = "A fox! Tap it, and it looks for a park to live in.",
        ["Balloons_open"] = "Look up now and then: balloons carry coins.",
        ["Thanks_gift"] = "So many people! They thank you with stars for your next project.",
        ["Market_gift"] = "Market day! The traders give you some of their stars.",
        ["Flowers_gift"] = "A clock of flowers, from the gardeners. Homes near it earn more.",
        ["Newcomer_arrives"] = "Your city gets known: somebody special has moved in.",
    };
}
