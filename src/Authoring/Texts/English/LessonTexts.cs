namespace Spirefold.Authoring;

/// <summary>What the advisor says in the tutorial.</summary>
internal static class LessonTexts
{
    public static TextBundle Bundle { get; } = new()
    {
        ["Initial1_welcome"] = "Welcome, Mayor! This island is yours. Let's make a city of it.",
        ["Initial1_merge"] = "Drag one cottage onto the other: two small ones become a bigger one.",
        ["Initial2_gift"] = "Well done! New neighbors want to move in. They wait in your storage.",
        ["Initial3_place"] = "Take a cottage out of the storage and put it beside the road.",
        ["Initial3_neighbors"] = "Shops like to have homes around them: that is where the visitors come from.",
        ["Initial4_visitors"] = "See the cars? Whoever is visited earns coins.",
        ["Initial4_tap_cars"] = "Tap a car with coins on its roof, and they are yours at once.",
        ["Initial5_projects"] = "I collect points for city projects. Each one brings new buildings.",
        ["Initial6_name"] = "What a name! I will have it painted on a sign.",
        ["Initial7_roads"] = "We own the land in the west now. Lead a road there!",
        ["Initial7_land"] = "Your city grows, and with it the land. If you join five equal buildings at once, you get three for them!",
        ["Store_open"] = "The store is open. There is a free crate in it, every day.",
        ["BattlePass_open"] = "A season begins: do the tasks of the day, and collect rewards.",
        ["Critters_tap"] = "A fox! Tap it, and it will find a park to live in.",
        ["Critters_parks"] = "Parks grow with every animal that moves in.",
        ["Visits_open"] = "Other mayors have built here too. Shall we pay them a visit?",
        ["Flowers_gift"] = "The gardeners thank you with a clock of flowers. Put it where many people live: they earn more near something beautiful.",
        ["Newcomer_arrives"] = "Your city gets known! Somebody special has moved in, and asks for work.",
        ["Balloons_open"] = "Look up now and then. Balloons carry coins.",
    };
}
