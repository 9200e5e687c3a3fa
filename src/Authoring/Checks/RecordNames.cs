using static Spirefold.Authoring.Needs;

namespace Spirefold.Authoring;

internal static class RecordNames
{
    public static IEnumerable<Need> All =>
    [
        .. Of<ProtoCurrency>("Coin", "Cash", "BPPoint", "Rep", "EPYellow", "EPGreen", "EPViolet", "EPPink", "EPWhite"),
        .. Of<ProtoCityItem>("CarSend", "CarVisit", "CityScore", "EPRandom"),
        .. Of<ProtoCity>("city_0"),
        .. Of<ProtoPopulationMilestones>("city1_population"),
        .. Of<ProtoNamedCoordinate>("NewCityStartingCameraFocus", "VisitStartingCameraFocus"),
        .. Of<ProtoCar>("CarMovingTruckCompact", "CarMovingTruck", "CarMovingTruckOversized"),
        .. Of<ProtoCitizen>("CitizenMeeple"),
        .. Of<ProtoCritter>("critter_fox", "critter_dove", "critter_deer", "critter_horse"),
        .. Of<ProtoMinigame>("PachinkoVisit", "BasketballVisit"),
        .. Of<ProtoBattlePassTask>("PlayMinigameVisit_001"),
        .. Of<ProtoStoreEntry>(ProtoStoreEntry.BattlePass, ProtoStoreEntry.BattlePassForGems),
        .. Of<ProtoFTUE>("FTUEInitial1", "FTUEInitial7"),
        .. Of<ProtoColorPalette>("palette_home_basic_blue_light", "palette_home_basic_violet", "palette_shop_sunny"),
    ];

    /// <summary>Some of them have other names in old saved games, and are looked for when one is read.</summary>
    public static IReadOnlyList<string> Buildings { get; } =
    [
        "BuildingBank_1", "BuildingEmpty", "BuildingFactory_1", "BuildingFactory_2", "BuildingFactory_3", "BuildingFactory_4", "BuildingFactory_5",
        "BuildingFireStation_1", "BuildingHighrise", "BuildingHole", "BuildingHomeBasic_1", "BuildingHomeBasic_10", "BuildingHomeBasic_2",
        "BuildingHomeBasic_3", "BuildingHomeBasic_4", "BuildingHomeBasic_5", "BuildingHomeBasic_6", "BuildingHomeBasic_7", "BuildingHomeBasic_8",
        "BuildingHomeBasic_9", "BuildingHomeDespicable_1", "BuildingHomeDespicable_2", "BuildingHomeDuck_1", "BuildingHomeDuck_2",
        "BuildingHomeMediterranean_1", "BuildingHomeMediterranean_2", "BuildingHomeMediterranean_3", "BuildingHomeMediterranean_4",
        "BuildingHomeMediterranean_5", "BuildingHomeModern_1", "BuildingHomeModern_2", "BuildingHomeModern_3", "BuildingHomeModern_4",
        "BuildingHomeModern_5", "BuildingHomeModern_6", "BuildingHospital_1", "BuildingLibrary", "BuildingOffice_1", "BuildingOffice_2",
        "BuildingOffice_3", "BuildingOffice_4", "BuildingOffice_5", "BuildingOffice_6", "BuildingOffice_7", "BuildingPark_1", "BuildingPark_2",
        "BuildingPark_3", "BuildingPark_4", "BuildingPark_5", "BuildingPoliceStation_1", "BuildingPostOffice_1", "BuildingRoads", "BuildingSchool_1",
        "BuildingShopMusic_1", "BuildingShopMusic_2", "BuildingShopOutdoors_1", "BuildingShopOutdoors_2", "BuildingShopOutdoors_3", "BuildingShop_1",
        "BuildingShop_10", "BuildingShop_2", "BuildingShop_3", "BuildingShop_4", "BuildingShop_5", "BuildingShop_6", "BuildingShop_7",
        "BuildingShop_8", "BuildingShop_9", "BuildingStadiumSoccer_1", "BuildingStadiumSoccer_2", "BuildingStadiumSoccer_3",
        "BuildingStadiumSoccer_4", "BuildingTownSquare", "BuildingWaterTower", "BuildingWindTurbine",
    ];

    public static IReadOnlyList<string> Screens { get; } =
    [
        "AdvisorScene", "AoEGuitarPick", "app_rating", "AuthConfirm", "BattlePassBuildingPick", "BattlePassDialog", "BattlePassIntroDialog",
        "BattlePassTierRewardTooltip", "BattlePassUpsellDialog", "BuildAll", "BuildingCollectGuitarPick", "BuildingInspectDialog",
        "BuildingUpgradeSummary", "CitizenGuitarPick", "CityScoreThreshold", "CollectDialog", "ComplaintGuitarPickMerge", "ComplaintGuitarPickRoads",
        "ComplianceDialog", "ContestResultsDialog", "DiagramDialog", "EconomyDeltaGuitarPick", "email_login", "email_verify", "EnhancementDialog",
        "EnhancementDialogTooltip", "FrostingGuitarPick", "FTUEMergingDescription", "GenericDialog", "GenericForcedDialog", "GenericTooltip",
        "GrantResult", "HeroBubble", "InspectBlightedTooltip", "InspectGuitarPickBuilding", "InspectHappinessTooltip", "InspectHeroCitizens",
        "LevelUpGuitarPick", "LoadingScreen", "LoadingScreenReturnVisit", "LockedDialog", "LockGuitarPick", "logout", "LootPackDropRate", "Merge",
        "MergeFiveHint", "MergeHandlePrefab", "MergeHighlightPrefab", "MergeTargetGuitarPick", "MergeTwoHint", "MergingGuitarPick",
        "MinigameGuitarPick", "MotdDialog", "MysteryBoxDialog", "MysteryBoxTimer", "NameChangeDialog", "NameSetDialog", "OfflineDialog",
        "OutOfCashDialog", "OutOfCoinDialog", "PopulationInfoDialog", "ProjectCompleteDialog", "PurchaseFailed", "PurchaseSuccessful", "qis_entry",
        "qis_profile", "SettingsDialog", "SimulatorStore", "SocialPanel", "StorageFootprintPrefab", "StoreEntryDetails", "StoreInventory",
        "StorePanel", "StorePanelEntryPreviewTooltip", "SubdivisionPurchaseDialog", "TermsOfServiceDialog", "UnlockGuitarPick", "VisitGuitarPick",
    ];

    private static IEnumerable<Need> Of<T>(params string[] names)
        where T : ProtoData => names.Select(static n => Record<T>("record", n));
}
