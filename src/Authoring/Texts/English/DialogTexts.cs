using static Quarn.Content.QLocalization.LocText;

namespace Spirefold.Authoring;

/// <summary>Texts of dialogs, panels and signs.</summary>
internal static class DialogTexts
{
    public static TextBundle Bundle
    {
        get
        {
            var texts = new TextBundle
            {
                ["npcCity_Elvary_name"] = "Elvary",

                ["Okay"] = "Okay",
                ["Awesome"] = "Awesome!",
                ["ShowMe"] = "Show me",
                ["LetsDoIt"] = "Let's do it!",

                ["Num"] = "{num}",
                ["NumThousands"] = "{num}K",
                ["NumMillions"] = "{num}M",
                ["NumBillions"] = "{num}B",
                ["SpriteNum"] = "{sprite} {num}",
                ["Ratio"] = "{num1}/{num2}",
                ["RatioSprite"] = "{num1}/{num2} {sprite}",
                ["Minute"] = Noun("minute", "minutes"),
                ["Hour"] = Noun("hour", "hours"),
                ["MAX_CAPS"] = "MAX",

                ["Car"] = Noun("car", "cars"),
                ["Balloon"] = Noun("balloon", "balloons"),
                ["Critter"] = Noun("animal", "animals"),
                ["CityScore"] = "city score",
                ["Building"] = Noun("building", "buildings"),
                ["Like"] = Noun("like", "likes"),
                ["City"] = Noun("city", "cities"),
                ["Project"] = Noun("project", "projects"),
                ["Attraction"] = Noun("attraction", "attractions"),

                ["Zone_Home_name"] = "Home",
                ["Zone_Shop_name"] = "Shop",
                ["Zone_Office_name"] = "Office",
                ["Zone_Factory_name"] = "Factory",
                ["Zone_Park_name"] = "Park",
                ["Zone_Attraction_name"] = "Attraction",
                ["Zone_Special_name"] = "Service",
                ["Zone_Decoration_name"] = "Ornament",

                // Merging and building
                ["MergeConfirmation_title"] = "Only two?",
                ["MergeConfirmation_body"] = "Five at once would make three. You can't pay for them yet. Join two of them now?",
                ["MergeConfirmation_ok"] = "Join two",
                ["MergeConfirmation_cancel"] = "Wait",
                ["MaxLevel"] = "It can't grow any further",
                ["NoMergeTargets"] = "There is no other one like it",
                ["NoRoadHereFlyoff"] = "A road needs free land",
                ["ExitBuildModeConfirmationTitle"] = "Leave without building?",
                ["ExitBuildModeConfirmationBody"] = "What you planned will be lost.",
                ["CityMergeBonusFlyoff"] = "One more!",
                ["DiscoveryFlyoff"] = "New: {name}!",
                ["DiscoveryFlyoffLevels"] = "New: {name}, level {num}!",
                ["RelocateFlyoff"] = "Moved!",
                ["PopulationFlyoff"] = "+{num}",
                ["CarTapFlyoff"] = "+{num}",
                ["CritterXpFlyoff"] = "+{num}",
                ["CityVisitorFlyoff"] = "{name} likes it!",
                ["MergeCompass_Tip"] = "More of the same stand over there.",
                ["HotAirBalloon_Tip"] = "A balloon! Tap it before it is gone.",

                // Land
                ["ForcedDialog_SubdivisionReady_Title"] = "New land!",
                ["ForcedDialog_SubdivisionReady_Desc"] = "Your city is large enough for another parcel.",
                ["LockedSubdivision_desc"] = "It opens when your city score is high enough.",
                ["LockedPremiumSubdivision_desc"] = "A special parcel, for sale.",
                ["FeatureUnlock_cta"] = "Let's see",

                // A building's own page
                ["InfoRates"] = "It earns",
                ["InfoCarsSent"] = "Visitors to each place nearby",
                ["InfoVisits"] = "More homes nearby bring more visitors. Ornaments nearby make them pay more.",
                ["InfoFactoryOrders"] = "Its lorries need a shop on their roads. Ornaments nearby raise its prices.",
                ["InfoOrders"] = "Its cars need a home on their roads.",
                ["InfoSends"] = "A park nearby makes more of them go out.",
                ["InfoBlighted"] = "A factory is too near: they stay at home.",
                ["InfoSilences"] = "Its noise",
                ["InfoSilencesSome"] = "People right beside it stay at home. Leave a tile between.",
                ["InfoSilencesNobody"] = "No home is near enough to hear it.",
                ["InfoDetails"] = "It makes the city more beautiful.",
                ["InfoHomeDetails"] = "People go out to shops, offices and parks near their home, and pay there. The more places, the more they spend.",
                ["InfoBaseEarnings_bonus"] = "It earns, with help from around",
                ["InfoBaseEarnings_minusbonus"] = "It earns, less than it could",
                ["InfoBaseEarnings_nobonus"] = "It earns",
                ["BaseEarnings_bonus"] = "What its neighbours gain",
                ["BaseEarnings_minusbonus"] = "What its neighbours lose",
                ["BaseEarnings_nobonus"] = "Nobody is near enough",
                ["NearbyDestinations"] = "Places to go nearby",
                ["Hints"] = "Good to know",
                ["InfoCritters"] = "Who lives here",
                ["InfoBankDetails"] = "Room for more coins",
                ["BonusTileReach"] = "It reaches the marked tiles",
                ["RoutingTargets_All_on"] = "All around it earn more",
                ["RoutingTargets_All_influenced"] = "buildings get its help",
                ["RoutingTargets_HOME_on"] = "More visitors from the homes around",
                ["RoutingTargets_HOME_influenced"] = "homes feel it",
                ["InspectArrivalShopper_name"] = "Shopper",
                ["InspectArrivalShoppers_name"] = "Shoppers",
                ["InspectArrivalEmployee_name"] = "Employee",
                ["InspectArrivalWorker_name"] = "Worker",
                ["InspectArrivalVisitor_name"] = "Visitor",
                ["InspectRevenueTooltipTipDescription"] = "More homes nearby bring more visitors.",
                ["InspectRevenueTooltipTipDescriptionFactory"] = "More shops on its roads bring more orders.",
                ["TooltipInspectMinigame"] = "The first match will be soon.",

                // Amounts beside an icon: as they are, an hour, and what the surroundings do to them
                ["Currency"] = "{num}",
                ["CurrencyChance"] = "{num}%",
                ["CurrencyMultiple"] = "×{num}",
                ["CurrencyPerHour"] = "{num}/h",
                ["CurrencyPerHourChance"] = "{num}%/h",
                ["CurrencyPerHourMultiple"] = "×{num}/h",
                ["BonusDeltaPositive"] = "+{num}",
                ["BonusDeltaPositiveChance"] = "+{num}%",
                ["BonusDeltaPositivePercent"] = "+{num}%",
                ["BonusDeltaNegative"] = "{num}",
                ["BonusDeltaNegativeChance"] = "{num}%",
                ["BonusDeltaNegativePercent"] = "{num}%",
                ["CurrencyDeltaPositive"] = "+{num} {sprite}",
                ["CurrencyDeltaPositiveChance"] = "+{num}% {sprite}",
                ["CurrencyDeltaPositivePercent"] = "+{num}% {sprite}",
                ["CurrencyDeltaNegative"] = "−{num} {sprite}",
                ["CurrencyDeltaNegativeChance"] = "−{num}% {sprite}",
                ["CurrencyDeltaNegativePercent"] = "−{num}% {sprite}",
                ["CurrencyDeltaPositivePerThing"] = "+{num} {sprite}/{thing}",
                ["CurrencyDeltaPositiveChancePerThing"] = "+{num}% {sprite}/{thing}",
                ["CurrencyDeltaPositivePercentPerThing"] = "+{num}% {sprite}/{thing}",
                ["CurrencyDeltaNegativePerThing"] = "−{num} {sprite}/{thing}",
                ["CurrencyDeltaNegativeChancePerThing"] = "−{num}% {sprite}/{thing}",
                ["CurrencyDeltaNegativePercentPerThing"] = "−{num}% {sprite}/{thing}",

                // Good news
                ["Announcement_Discovery"] = "Discovered!",
                ["Announcement_Discovery_Critter"] = "A new animal lives in your city.",
                ["Announcement_Building"] = "New building!",
                ["Announcement_Discovery_Building"] = "You never had one like this.",
                ["Announcement_Discovery_Building_Level"] = "You never had one as grand as this.",
                ["Announcement_Building_cta"] = "Wonderful",
                ["Announcement_Discovery_Citizen"] = "A hero moves in!",
                ["Announcement_CityScore"] = "City score",
                ["Announcement_Achieved"] = "reached!",
                ["Announcement_CityScore_Completion"] = "People talk about your city.",
                ["Announcement_CityScore_cta"] = "So they should",
                ["Announcement_Population_Increase"] = "More and more people!",
                ["Announcement_Population_Increase_Description"] = "{num} people live here now. You are a {cityTitle}!",
                ["Announcement_Population_Reward"] = "A present of the people",
                ["Announcement_Population_Reward_Description"] = "They like living here.",
                ["Announcement_Discovery_EPYellow"] = "Trade points: for projects of trade and travel.",
                ["Announcement_Discovery_EPGreen"] = "Leisure points: for projects of rest and play.",
                ["Announcement_Discovery_EPViolet"] = "Culture points: for projects of culture and schools.",
                ["Announcement_Discovery_EPPink"] = "Safety points: for projects of health and safety.",
                ["Announcement_Discovery_EPWhite"] = "Industry points: for projects of industry and invention.",
                ["Announcement_EP_cta"] = "I'll collect them",
                ["Announcement_TownSquare_Completion"] = "The town has a heart.",
                ["Announcement_TownSquare_cta"] = "Meet you there",
                ["Announcement_CapRaise_Completion"] = "Your purse has grown.",
                ["Announcement_CapRaise_cta"] = "Fill it",

                // Projects
                ["NotEnoughCoinFlyoff"] = "Not enough coins",
                ["EPEstimateMinimum"] = "less than a minute",
                ["EPEstimateMinutes"] = "about {num} {unit}",
                ["EPEstimateHours"] = "about {num} {unit}",
                ["EPEstimateForever"] = "more than a day",
                ["schedule_trade_points_tooltip"] = "Post, trains and banks bring trade points.",
                ["schedule_leisure_points_tooltip"] = "Parks, stadiums and water towers bring leisure points.",
                ["schedule_culture_points_tooltip"] = "Schools, libraries and museums bring culture points.",
                ["schedule_safety_points_tooltip"] = "Fire, police and hospitals bring safety points.",
                ["schedule_industry_points_tooltip"] = "Wind and sun bring industry points.",

                // Help pages
                ["Diagram_ROAD_BUILDING_title"] = "Roads",
                ["Diagram_ROAD_BUILDING_body"] = "A building needs a road beside it. People only visit what their roads lead to.",
                ["Diagram_ROAD_BUILDING_cta"] = "Got it",
                ["Diagram_CAR_ECONOMY_title"] = "Visitors",
                ["Diagram_CAR_ECONOMY_body"] = "People drive to shops near their homes. Every visit earns coins.",
                ["Diagram_CAR_ECONOMY_cta"] = "Got it",
                ["Diagram_MERGING_title"] = "Joining",
                ["Diagram_MERGING_body"] = "Two equal buildings become a better one. Five become three.",
                ["Diagram_MERGING_cta"] = "Got it",
                ["Diagram_EP_title"] = "Project points",
                ["Diagram_EP_body"] = "Services earn points. Points pay for projects, and projects bring new buildings.",
                ["Diagram_EP_cta"] = "Got it",

                // Other players
                ["ContestResultRankFirst"] = "First!",
                ["ContestResultRankSecond"] = "Second!",
                ["ContestResultRankThird"] = "Third!",
                ["ContestResultRankOther"] = "Well played",
                ["ChatRankFirst"] = "1st",
                ["ChatRankSecond"] = "2nd",
                ["ChatRankThird"] = "3rd",
                ["ChatRankOther"] = "{num}th",
                ["MFS_SendInvite_title"] = "Invite a friend",
                ["MFS_SendInvite_subtitle"] = "Come and see my city!",
            };
            BuildingTexts.AddNamesTo(texts);
            HeroTexts.AddTo(texts);
            ServiceTexts.AddTo(texts);
            PlaceTexts.AddTo(texts);
            return texts;
        }
    }
}
