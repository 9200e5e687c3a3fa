using System.Globalization;

namespace Spirefold.Authoring;

/// <summary>Tuning values that the game asks for by name.</summary>
internal static class Settings
{
    public static IEnumerable<ProtoData> All => Values.Select(static s => new ProtoSetting(s.Key, s.Value switch
    {
        bool flag => flag ? "1" : "0",
        IFormattable number => number.ToString(null, CultureInfo.InvariantCulture),
        var text => text.ToString(),
    }));

    // By the part of the game that reads them.
    private static IReadOnlyDictionary<string, object> Values => new Dictionary<string, object>
    {
        // Money
        ["HardCostCurrency"] = Currencies.Cash,
        ["conversion_ratio_coins_per_cash"] = 2_000f,
        ["maxPurchaseHistoryLogs"] = 50,
        ["ff_iap"] = true,
        ["CollectCityCurrencyFrequency"] = 5f,
        ["CollectBlipGoldScale"] = 50f,
        ["CollectBlipDuration"] = 1.2f,
        ["CollectBlipRate"] = 18f,

        // Merging and building
        ["StartingPopulationHomeStandard"] = 4,
        ["StartingPopulationHomePremium"] = 8,
        ["CakeConstructionBuildDelay"] = 1f,
        ["mystery_box_cap"] = 3,
        ["mergeHintSpawnPostMerge"] = 20,

        // Where the sites of a merge go: near, but to their own kind, and never off the road.
        ["useMergeTilesHeatmap"] = true,
        ["RB_Distance_Origin_HS"] = -4,
        ["RB_Distance_Target_HS"] = -1,
        ["RB_SameBuilding_HS"] = 12,
        ["RB_SameBuildingType_HS"] = 6,
        ["RB_BlankNoRoad_HS"] = -200,

        // Where a new building is offered to stand. A road counts for more than any distance: distances are squared.
        ["NP_Distance_HS"] = -2,
        ["NP_AdjacentPrior_HS"] = 10,
        ["NP_SameBuilding_HS"] = 8,
        ["NP_BlankNoRoad_HS"] = -100_000,

        // Traffic and people
        ["maxCars"] = 150,
        ["maxCarBuildingCoefficient"] = 1.5f,
        ["maxOutingDistance"] = 24,
        ["maxHeroTravelDistance"] = 30,
        ["heroCitizenPickMax"] = 2,
        ["heroCitizenPickTimeAmount"] = 3_600,
        ["heroActionZoom"] = 0.3f,
        ["heroCamElevatedLevel"] = 0.05f,
        ["heroXpAnimationTime"] = 0.8f,

        // Animals and balloons
        ["critterReturningMinTime"] = 1_800f,
        ["critterReturningMinSpawnAmount"] = 1,
        ["critterReturningMaxSpawnAmount"] = 4,
        ["critterMinSpawnTime"] = 60,
        ["critterMaxSpawnTime"] = 240,
        ["critterWildernessCap"] = 5,
        
        // Balloons come however rich the player is: tasks ask for them.
        ["balloonSpawnCoinLimit"] = int.MaxValue,

        // Goals
        ["NewProjectReminder"] = 14_400,
        ["CityScoreEarlySetting"] = 100,
        ["CityScoreMidSetting"] = 1_000,
        ["CityScoreElderSetting"] = 10_000,
        ["MinigamePegMultiplierFromCompletedProjectChains"] = 2,
        ["MinigameLabelScale"] = 1.6f,

        // Other players
        ["PlayerSummaryExpireSeconds"] = 300,
        ["npcCityVisit"] = Neighbours.Elvary,
        ["BlacklistedPlayerNames"] = "admin,moderator,support,spirefold",
        ["profanity_whitelist"] = "scunthorpe",

        // Screens
        ["DialogScrimDuration"] = 0.2f,
        ["LoadingScreenDuration"] = 0.4f,
        ["buildToolShakeTouchCooldownSeconds"] = 12f,
        ["buildToolShakeCooldownSeconds"] = 45f,
        ["Music_Delay"] = 1f,
        ["rating_prompt_ON_OFF"] = "OFF",
        ["rating_autopop_cooldown"] = 336,
        ["server_rollback_dialog_ON_OFF"] = "ON",
        ["motd"] = """{"HeaderTextID":"","BodyTextID":"","ButtonTextID":"","StartTime":"0:0","EndTime":"0:0","MaxViews":0}""",

        // Reminders while the game is closed
        ["local_notif_retention_0"] = true,
        ["local_notif_retention_1"] = true,
        ["local_notif_retention_2"] = true,
        ["local_notif_coin_wallet_full"] = true,
        [$"local_notif_attraction_ready_{Minigames.Home}"] = true,
        [$"local_notif_attraction_ready_{Minigames.Visit}"] = true,
        [$"local_notif_attraction_ready_{Minigames.Neighbour}"] = true,
        ["local_notif_project_ready"] = true,
        ["local_notif_hero_action_ready"] = true,
        ["local_notif_mystery_box_ready_0"] = true,
        ["local_notif_mystery_box_ready_1"] = true,
        ["local_notif_mystery_box_ready_2"] = true,
        ["local_notif_battlepass_daily_tasks_refreshed"] = true,
        ["local_notif_battlepass_next_tier"] = true,

        // Account. The addresses are the publisher's to set.
        ["terms_of_service_version"] = 0,
        ["TermsOfServiceUrl"] = "",
        ["PrivacyPolicyUrl"] = "",
        ["CustomerServiceUrl"] = "",
        ["CompliancePortalURL"] = "",
        ["ios_market_url"] = "",
        ["android_market_url"] = "",
        ["amazon_market_url"] = "",
        ["force_upgrade_ios_version"] = 0,
        ["force_upgrade_android_version"] = 0,
        ["force_upgrade_amazon_version"] = 0,
        ["auth_cooldownSeconds"] = 5f,
        ["confirmRecoverAccount_ONOFF"] = true,
        ["fb_master_onoff"] = false,
        ["fb_connect_recognize_player_interstitial"] = false,

        // Saving and synchronising
        ["transaction_control"] = "{}",
        ["ctp_disable_background_thread"] = false,
        ["max_txns"] = 25,
        ["maximum_allowed_time_between_syncs"] = "14.00:00:00",
        ["batch_execution_log_sample_rate"] = 0,
        ["ctp_execution_monitor_max_recent_operations"] = 0,
        ["ctp_execution_monitor_min_lapsed"] = 0,
        ["ctp_execution_monitor_sample_rate"] = 0,
        ["background_dlc"] = false,
        ["DLCCheckForNewManifestInterval"] = 3_600,

        // Speed and diagnosis
        ["performance_tiers_enabled"] = true,
        ["performance_tiers_classification_rules"] = PerformanceRules.Classification,
        ["performance_tiers_override_rules"] = PerformanceRules.Tiers,
        ["performance_tiers_dpi_mode"] = "fixed",
        ["performance_tiers_calibration_mode"] = "on",
        ["performance_tiers_menu_recalibration_secs"] = 2f,
        ["performance_tiers_dropped_frame_threshold"] = 0,
        ["performance_tiers_splunk_sample_rate"] = 0,
        ["performance_manager_allow_rt"] = true,
        ["performance_manager_lockup_duration"] = 0f,
        ["performance_manager_lockup_ignored_duration"] = 0f,
        ["performance_manager_lockup_hero_duration"] = 0f,
        ["performance_manager_splunk_log_lockup"] = 0,
        ["performance_manager_splunk_log_ignored"] = 0,
        ["performance_manager_force_complete_ignored_enabled"] = 0,
        ["performance_manager_force_complete_hero_enabled"] = 0,
        ["DeviceQualityManagerEnabled"] = false,
        ["DeviceQualityOverridesEnabled"] = false,
        ["SplunkLog"] = false,
        ["SplunkPerfInfoSampleRate"] = 0,
        ["showFPS_in_prod"] = 0,
        ["taptoggle_debug_numpresses"] = 5,
        ["taptoggle_debug_time"] = 2f,
        ["taptoggle_debug_uilayerstohide"] = "UI",
        ["logging_config"] = """["|enable|Error|.*|console"]""",
    };
}
