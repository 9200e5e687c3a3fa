namespace Spirefold.Authoring;

/// <summary>What the advisor says in the tutorial.</summary>
internal static class LessonTexts
{
    public static TextBundle Bundle { get; } = new()
    {
        ["Initial1_merge"] = "Welcome! Hold a cottage, and drag it onto the one with the arrow.",
        ["Merge_hold"] = "Keep pressing the building under the hand until it lifts off. Then drag it!",
        ["Initial1_grown"] = "Merged! It earns more than double now, and a new cottage rises beside it.",
        ["Initial3_build"] = "More people want to live here. Tap Build!",
        ["Initial3_place"] = "Drag a cottage up to the arrow.",
        ["Initial3_others"] = "Now the rest! Anywhere beside a road.",
        ["Initial4_tap_cars"] = "Cars bring coins. Tap one!",
        ["Initial4_merges"] = "Coins pay for merges. Drag the building under the hand to the arrow!",
        ["Initial5_roads"] = "New land for your city! It needs a road: tap Roads.",
        ["Initial5_draw"] = "Drag from the end of the road over the arrows. Then tap Build!",
        ["Initial5_stars"] = "Well done! New visitors come, and they bring five stars.",
        ["Initial6_projects"] = "Stars pay for projects. Tap your first one: a post office!",
        ["Initial6_place"] = "Your post office is ready! Tap Build, and give it a place.",
        ["Initial6_points"] = "The post office earns more stars. Collect them for your next project!",
        ["Initial7_name"] = "What a name! I will have it painted on a sign.",
        ["Initial7_goal"] = "It is yours now, with your first gems. Merge, build, and collect stars!",
        ["Place_open"] = "Tap Build! Your new buildings are there.",
        ["Place_carry"] = "Not there yet: drag it to the arrow.",
        ["Place_accept"] = "A good place! Tap the green tick.",
        ["Roads_open"] = "Your road isn't there yet: tap Roads.",
        ["Roads_accept"] = "The road is planned. Tap Build!",
        ["Visits_open"] = "Elvary has a town behind the hills. Shall we visit her?",
        ["Store_opens"] = "The store is open! One crate is free every day.",
        ["Hero_ready"] = "Our baker has time. Tap him, and give him something to do!",
        ["Critters_tap"] = "A fox! Tap it, and it looks for a park to live in.",
        ["Balloons_open"] = "A balloon is on its way! Tap it when it comes: it carries coins.",
        ["Contest_open"] = "Our neighbors are having a contest! See who leads.",
        ["Thanks_gift"] = "So many people! They thank you with stars for your next project.",
        ["Season_opens"] = "A season begins! Tasks bring points, and points lead to rewards.",
        ["Market_gift"] = "Market day! The traders give you some of their stars.",
        ["Flowers_gift"] = "A clock of flowers, from the gardeners. Homes near it earn more.",
        ["Grown_in_storage"] = "Your stadium has grown! Give it a place, and it helps your city.",
        ["Newcomer_arrives"] = "Your city gets known: somebody special has moved in.",
    };
}
