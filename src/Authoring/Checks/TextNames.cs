using static Spirefold.Authoring.Needs;

namespace Spirefold.Authoring;

internal static class TextNames
{
    /// <summary>Keys by bundle.</summary>
    public static IReadOnlyDictionary<string, string[]> All { get; } = new Dictionary<string, string[]>
    {
        ["Building"] =
        [
            "LevelUp_Stat_CityScore", "LevelUp_Stat_VehicleEarnings", "LevelUp_Stat_VisitorEarnings", "LevelUp_Stat_VehicleCount",
            "LevelUp_Stat_CoinCap", "BuildingLevel", "BuildingWithLevelUncolored",
        ],
        ["Dialogs"] =
        [
            "npcCity_Elvary_name", "npcCity_Mila_name", "npcCity_Jonas_name", "npcCity_Amara_name", "npcCity_Tom_name",
            "MergeConfirmation_title", "MergeConfirmation_body", "MergeConfirmation_ok", "MergeConfirmation_cancel",
            "ExitBuildModeConfirmationTitle", "ExitBuildModeConfirmationBody", "LetsDoIt", "FeatureUnlock_cta", "Num", "NumThousands", "NumMillions",
            "NumBillions", "SpriteNum", "RatioSprite", "MAX_CAPS", "ForcedDialog_SubdivisionReady_Title", "ForcedDialog_SubdivisionReady_Desc",
            "CityName1", "CityName2", "CityName3", "CityName4", "CityName5", "CityName6", "CityName7", "CityName8",
            "ShowMe", "InfoRates", "InfoRatesAway", "InfoVisits", "InfoOrders", "InfoSends", "InfoBlighted", "InfoSilences", "InfoCarsSent", "InfoDetails", "InfoBaseEarnings_bonus", "InfoBaseEarnings_minusbonus", "InfoBaseEarnings_nobonus",
            "BaseEarnings_bonus", "BaseEarnings_minusbonus", "BaseEarnings_nobonus", "NearbyDestinations", "Hints", "InfoCritters", "InfoBankDetails",
            "BonusTileReach", "Zone_Home_name", "Zone_Shop_name", "Zone_Office_name", "Zone_Factory_name", "Zone_Park_name", "Zone_Attraction_name",
            "Zone_Special_name", "Zone_Decoration_name", "InspectArrivalShopper_name", "InspectArrivalEmployee_name", "InspectArrivalWorker_name",
            "InspectArrivalVisitor_name", "InspectArrivalShoppers_name", "MaxLevel", "NoMergeTargets", "Minute", "Hour", "Announcement_CityScore",
            "Announcement_Achieved", "Announcement_CityScore_Completion", "Announcement_CityScore_cta", "Announcement_Discovery",
            "Announcement_Discovery_Critter", "Awesome", "Announcement_Building", "Announcement_Discovery_Building",
            "Announcement_Discovery_Building_Level", "Announcement_Building_cta", "Announcement_Population_Increase",
            "Announcement_Population_Increase_Description", "Announcement_Population_Reward", "Announcement_Population_Reward_Description",
            "Announcement_EP_cta", "Announcement_TownSquare_Completion", "Announcement_TownSquare_cta", "Announcement_CapRaise_Completion",
            "Announcement_CapRaise_cta", "Announcement_Discovery_Citizen", "Ratio", "Okay", "Car", "Balloon", "Critter", "CityScore", "Building",
            "Like", "City", "Project", "Attraction", "CarMovingTruck_name", "Server_Rollback_Dialog_Title", "Server_Rollback_Dialog_Message",
            "Server_Rollback_Dialog_Button", "LocalSaveFailure_Dialog_Title", "LocalSaveFailure_Dialog_Message", "LocalSaveFailure_Dialog_Button",
            "MFS_SendInvite_title", "MFS_SendInvite_subtitle", "Announcement_Discovery_EP_EPYellow", "Announcement_Discovery_EP_EPGreen",
            "Announcement_Discovery_EP_EPViolet", "Announcement_Discovery_EP_EPPink", "Announcement_Discovery_EP_EPWhite",
        ],
        ["Enhancements"] =
        [
            "pcd_project", "pcd_complete",
        ],
        ["FTUE"] =
        [
            "Place_open", "Place_carry", "Place_accept", "Roads_open", "Roads_accept",
        ],
        ["Game"] =
        [
            "NotificationTitle",
        ],
        ["Items"] =
        [
            "gold",
        ],
        ["MainScreen"] =
        [
            "ExitGameConfirmationTitle", "ExitGameConfirmationBody", "ExitGameConfirmButton", "ExitGameCancelButton", "TOS_Title_NewInstall",
            "TOS_Title_Update", "TOS_Body_NewInstall", "TOS_Body_Update", "TimeSpan_Days", "Default_Wizard_Name", "TimeSpan_", "TimeSpan_S",
            "TimeSpan_M", "TimeSpan_MS", "TimeSpan_H", "TimeSpan_HS", "TimeSpan_HM", "TimeSpan_HMS", "TimeSpan_D", "TimeSpan_DS", "TimeSpan_DM",
            "TimeSpan_DMS", "TimeSpan_DH", "TimeSpan_DHS", "TimeSpan_DHM", "TimeSpan_DHMS",
        ],
        ["Notifs"] =
        [
            "LocalNotif_Retention1_Title", "LocalNotif_Retention1_Body", "LocalNotif_Retention2_Title", "LocalNotif_Retention2_Body",
            "LocalNotif_Retention3_Title", "LocalNotif_Retention3_Body", "LocalNotif_CoinWalletFull_Title", "LocalNotif_CoinWalletFull_Body",
            "LocalNotif_Pachinko_Title", "LocalNotif_Pachinko_Body", "LocalNotif_PachinkoVisit_Title", "LocalNotif_PachinkoVisit_Body",
            "LocalNotif_BasketballVisit_Title", "LocalNotif_BasketballVisit_Body", "LocalNotif_ProjectReady_Title", "LocalNotif_ProjectReady_Body",
            "LocalNotif_HeroAction_Title", "LocalNotif_HeroAction_Body", "LocalNotif_MysteryBoxReady_Title", "LocalNotif_MysteryBoxReady_Body",
            "LocalNotif_BattlePassDailyTasksRefreshed_Title", "LocalNotif_BattlePassDailyTasksRefreshed_Body", "LocalNotif_BattlePassNextTier_Title",
            "LocalNotif_BattlePassNextTier_Body",
        ],
        ["QLocDateTimeFormats"] =
        [
            "shortNumber", "currency", "date", "time", "RELTIME_IN", "RELTIME_AGO", "RELTIME_BLANK", "RELTIME_IN_YRS", "RELTIME_IN_MTH",
            "RELTIME_IN_WKS", "RELTIME_IN_DAY", "RELTIME_IN_HRS", "RELTIME_IN_MIN", "RELTIME_IN_SEC", "RELTIME_AGO_YRS", "RELTIME_AGO_MTH",
            "RELTIME_AGO_WKS", "RELTIME_AGO_DAY", "RELTIME_AGO_HRS", "RELTIME_AGO_MIN", "RELTIME_AGO_SEC", "RELTIME_BLANK_YRS", "RELTIME_BLANK_MTH",
            "RELTIME_BLANK_WKS", "RELTIME_BLANK_DAY", "RELTIME_BLANK_HRS", "RELTIME_BLANK_MIN", "RELTIME_BLANK_SEC", "RELTIME_MEDIUM_YRS",
            "RELTIME_MEDIUM_MTH", "RELTIME_MEDIUM_WKS", "RELTIME_MEDIUM_DAY", "RELTIME_MEDIUM_HRS", "RELTIME_MEDIUM_MIN", "RELTIME_MEDIUM_SEC",
            "RELTIME_SHORT_YRS", "RELTIME_SHORT_MTH", "RELTIME_SHORT_WKS", "RELTIME_SHORT_DAY", "RELTIME_SHORT_HRS", "RELTIME_SHORT_MIN",
            "RELTIME_SHORT_SEC",
        ],
        ["Startup"] =
        [
            "Authenticating", "LoadingBlob", "CheckingForNewContent", "LoadingContent", "TechnicalDifficulties", "TechnicalDifficulties2",
            "TryLoadingAnyway", "TryDownloadingAFix", "TryAgain", "Leave", "Offline", "OutOfStorage", "UnauthorizedAccess", "OpenAlready",
            "CorruptProgress", "CheckingForCriticalUpdates", "FetchingContentProgressTier0", "FetchingContentProgressTier1", "Force_Upgrade_Title",
            "Force_Upgrade_Message", "Force_Upgrade_Upgrade_Button",
        ],
        ["Store"] =
        [
            "store_entry_details_contains_exact",
        ],
        ["Util"] =
        [
            "ObjectSingular", "ObjectPlural",
        ],
    };

    /// <summary>Keys whose bundle is said by the screen that shows them.</summary>
    public static IReadOnlyList<string> Anywhere { get; } =
    [
        "Compliance_Suspended_Title", "Compliance_Suspended_Body", "Compliance_PendingDeletion_Title", "Compliance_PendingDeletion_Body",
        "Compliance_Deleted_Title", "Compliance_Deleted_Body", "Diagram_ROAD_BUILDING_title", "Diagram_ROAD_BUILDING_body",
        "Diagram_ROAD_BUILDING_cta", "Diagram_CAR_ECONOMY_title", "Diagram_CAR_ECONOMY_body", "Diagram_CAR_ECONOMY_cta", "Diagram_MERGING_title",
        "Diagram_MERGING_body", "Diagram_MERGING_cta", "Diagram_EP_title", "Diagram_EP_body", "Diagram_EP_cta", "CityMergeBonusFlyoff",
        "DiscoveryFlyoff", "DiscoveryFlyoffLevels", "MergedFlyoff", "MergedFlyoffLevels", "CarTapFlyoff", "CritterXpFlyoff", "PopulationFlyoff", "CityVisitorFlyoff", "NotEnoughCoinFlyoff",
        "CurrencyDeltaNegative", "CurrencyDeltaNegativePercent", "CurrencyDeltaNegativeChance", "CurrencyDeltaPositive",
        "CurrencyDeltaPositivePercent", "CurrencyDeltaPositiveChance", "CurrencyDeltaNegativePerThing", "CurrencyDeltaNegativePercentPerThing",
        "CurrencyDeltaNegativeChancePerThing", "CurrencyDeltaPositivePerThing", "CurrencyDeltaPositivePercentPerThing",
        "CurrencyDeltaPositiveChancePerThing", "CurrencyChance", "CurrencyMultiple", "CurrencyPerHour", "CurrencyPerHourChance",
        "CurrencyPerHourMultiple", "BonusDeltaPositive", "BonusDeltaPositiveChance", "BonusDeltaPositivePercent", "BonusDeltaNegative",
        "BonusDeltaNegativeChance", "BonusDeltaNegativePercent", "ContestResultRankFirst", "ContestResultRankSecond", "ContestResultRankThird",
        "ContestResultRankOther", "HotAirBalloon_Tip", "LockedPremiumSubdivision_desc", "LockedSubdivision_desc", "TooltipInspectMinigame",
        "InspectRevenueTooltipTipDescription", "InspectRevenueTooltipTipDescriptionFactory", "EPEstimateMinimum",
        "EPEstimateMinutes", "EPEstimateHours", "EPEstimateForever", "HUDToaster_CompleteTask", "Rating_Feedback_Option1", "Rating_Feedback_Option2",
        "Rating_Feedback_Option3", "Rating_Feedback_Option4", "Rating_Feedback_Option5", "Rating_Prompt_Title", "Rating_Feedback_Title",
        "Rating_Prompt_Desc", "Rating_Prompt_Submit", "Rating_Prompt_Cancel", "Rating_Feedback_Desc", "Rating_Feedback_Submit",
        "Push_Notif_Soft_Prompt_Title", "Push_Notif_Soft_Prompt_Default_Message", "Push_Notif_Soft_Prompt_LevelPrompt2_Message",
        "Push_Notif_Soft_Prompt_LevelPrompt3_Message", "Push_Notif_Soft_Prompt_Incentive_Message", "Push_Notif_Soft_Prompt_Submit",
        "Push_Notif_Soft_Prompt_Cancel", "ChatRankFirst", "ChatRankSecond", "ChatRankThird", "ChatRankOther", "AuthError_ChannelFailedLoginFacebook",
        "AuthError_ChannelFailedLoginEmail", "AuthError_InvalidEmailAddress", "AuthError_AuthMethodAlreadyAttachedFacebook",
        "AuthError_AuthMethodAlreadyAttachedEmail", "AuthError_Unknown", "AuthError_ChannelFailedLoginSso", "DLC_Dialog_Header_Unknown",
        "DLC_Dialog_Header_OutOfContent", "DLC_Dialog_Header_OutOfStorage", "DLC_Dialog_Header_Offline", "DLC_Dialog_Header_EndOfContent",
        "DLC_Dialog_Header_RestartRequired", "DLC_Dialog_OutOfContent_Downloading", "DLC_Dialog_OutOfContent_Restart",
        "DLC_Dialog_EndOfContent_Online", "DLC_Dialog_EndOfContent_Offline", "DLC_Dialog_Generic_Restart", "DLC_Dialog_Generic_Ok",
    ];

    /// <summary>Names and descriptions of what the game data lists.</summary>
    public static IEnumerable<Need> OfRecords(ProtoDatabase records) =>
    [
        .. ForEach<ProtoBuilding>(records, "Building", "_name", "_description"),
        .. ForEach<ProtoBuilding>(records, "Dialogs", "_name"),
        .. records.EnumerateDataByType<ProtoBuilding>().Where(static b => b is { AreaOfEffect: not null, Home: false }).Select(static b => TargetsOf(b.AreaOfEffect!)).Distinct()
            .SelectMany(static targets => (string[])[$"RoutingTargets_{targets}_on", $"RoutingTargets_{targets}_influenced"]).Select(static key => Text("Dialogs", key)),
        .. records.EnumerateDataByType<ProtoBuilding>().Where(static b => b.HasLevels).Select(static b => Text("Building", b.id + "_xp")),
        .. ForEach<ProtoRarity>(records, "Rarity", "_name"),
        .. ForEach<ProtoCitizen>(records, "Heroes", "_name"),
        .. records.EnumerateDataByType<ProtoCitizen>().Where(static c => c.Type == CitizenType.HERO).SelectMany(static c => (Need[])[Text("Heroes", c.id + "_bubble"), Text("Dialogs", c.id + "_desc")]),
        .. ForEach<ProtoCitizenAction>(records, "Heroes", "_name"),
        .. ForEach<ProtoCurrency>(records, "Currency", "_name"),
        .. ForEach<ProtoLootPack>(records, "LootPack", "_name", "_description"),
        .. ForEach<ProtoLootPackCategory>(records, "LootPack", "_name", "_description"),
        .. ForEach<ProtoStoreEntry>(records, "StoreEntry", "_name", "_description"),
        .. ForEach<ProtoProject>(records, "Enhancements", "_title", "_category", "_description", "_completion"),
        .. ForEach<ProtoProjectSchedule>(records, "Enhancements", "_all_complete"),
        .. ForEach<ProtoProjectSchedule>(records, "Dialogs", "_points_tooltip"),
        .. records.EnumerateDataByType<ProtoBattlePassTask>().Select(KeyOf).Distinct().SelectMany(static key => (string[])[key + "_desc", key + "_details", key + "_completed"]).Select(static key => Text("BattlePass", key)),
        .. records.EnumerateDataByType<ProtoQuest>().Select(static q => q.locKey!).Distinct().SelectMany(static key => (string[])[key, key + "_hint", key + "_hint_cta"]).Select(static key => Text("Dialogs", key)),
        .. ForEach<ProtoCar>(records, "Dialogs", "_name"),
        .. ForEach<ProtoCritter>(records, "Dialogs", "_name"),
        .. ForEach<ProtoSubdivision>(records, "Dialogs", "_name", "_desc"),
        .. records.EnumerateDataByType<ProtoAdvisor>().Select(static a => Text("Dialogs", a.Name!)),
        .. records.EnumerateDataByType<ProtoPopulationMilestones>().SelectMany(static m => m.Milestones!).Select(static m => Text("Dialogs", m.LocId! + "_title")),
    ];

    private static string KeyOf(ProtoBattlePassTask task) =>
        $"DailyTask_{task.goalType}{(task.currency is null ? "" : "_item")}{(task.building is null ? "" : "_building")}{(task.critter is null ? "" : "_critter")}";

    private static string TargetsOf(ProtoAreaOfEffect effect) =>
        effect.TargetTag == 0 ? "All" : string.Concat(Enum.GetValues<RoutingTag>().Where(tag => (effect.TargetTag & (int)tag) != 0));

    private static IEnumerable<Need> ForEach<T>(ProtoDatabase records, string bundle, params string[] endings)
        where T : ProtoData =>
        from record in records.EnumerateDataByType<T>()
        from ending in endings
        select Text(bundle, record.id + ending);
}
