namespace Spirefold;

/// <summary>
/// All settings that code asks for, with the values that the content gives them, by the part of the game that reads them.
/// A line here is all that a setting needs. Those without a value are made from other content.
/// </summary>
public static class Settings
{
    // Money
    public static readonly SettingName HardCostCurrency = new("HardCostCurrency", PlayerBlob.CurrencyCashId);
    public static readonly SettingName ConversionRatioCoinsPerCash = new("conversion_ratio_coins_per_cash", 2_000f);
    public static readonly SettingName MaxPurchaseHistoryLogs = new("maxPurchaseHistoryLogs", 50);
    public static readonly SettingName FfIap = new("ff_iap", true);
    public static readonly SettingName CollectCityCurrencyFrequency = new("CollectCityCurrencyFrequency", 5f);
    public static readonly SettingName CollectBlipGoldScale = new("CollectBlipGoldScale", 50f);
    public static readonly SettingName CollectBlipDuration = new("CollectBlipDuration", 1.2f);
    public static readonly SettingName CollectBlipRate = new("CollectBlipRate", 18f);

    // Merging and building
    public static readonly SettingName StartingPopulationHomeStandard = new("StartingPopulationHomeStandard", 4);
    public static readonly SettingName StartingPopulationHomePremium = new("StartingPopulationHomePremium", 8);
    public static readonly SettingName MysteryBoxCap = new("mystery_box_cap", 3);
    public static readonly SettingName MergeHintSpawnPostMerge = new("mergeHintSpawnPostMerge", 20);

    // Seconds on top of those that each building's own record has, which follow from the balance.
    public static readonly SettingName CakeConstructionBuildDelay = new("CakeConstructionBuildDelay", 0f);

    // Where the sites of a merge go: near, but to their own kind, and never off the road.
    public static readonly SettingName UseMergeTilesHeatmap = new("useMergeTilesHeatmap", true);
    public static readonly SettingName RBDistanceOriginHS = new("RB_Distance_Origin_HS", -4);
    public static readonly SettingName RBDistanceTargetHS = new("RB_Distance_Target_HS", -1);
    public static readonly SettingName RBSameBuildingHS = new("RB_SameBuilding_HS", 12);
    public static readonly SettingName RBSameBuildingTypeHS = new("RB_SameBuildingType_HS", 6);
    public static readonly SettingName RBBlankNoRoadHS = new("RB_BlankNoRoad_HS", -200);

    // Where a new building is offered to stand. A road counts for more than any distance: distances are squared.
    public static readonly SettingName NPDistanceHS = new("NP_Distance_HS", -2);
    public static readonly SettingName NPAdjacentPriorHS = new("NP_AdjacentPrior_HS", 10);
    public static readonly SettingName NPSameBuildingHS = new("NP_SameBuilding_HS", 8);
    public static readonly SettingName NPBlankNoRoadHS = new("NP_BlankNoRoad_HS", -100_000);

    // Traffic and people
    public static readonly SettingName MaxCars = new("maxCars", 150);
    public static readonly SettingName MaxCarBuildingCoefficient = new("maxCarBuildingCoefficient", 1.5f);
    public static readonly SettingName CarTaxisEnabled = new("carTaxisEnabled", false);
    public static readonly SettingName MaxOutingDistance = new("maxOutingDistance", 24);
    public static readonly SettingName MaxHeroTravelDistance = new("maxHeroTravelDistance", 30);
    public static readonly SettingName HeroCitizenPickMax = new("heroCitizenPickMax", 2);
    public static readonly SettingName HeroCitizenPickTimeAmount = new("heroCitizenPickTimeAmount", 3_600);
    public static readonly SettingName HeroActionZoom = new("heroActionZoom", 0.3f);
    public static readonly SettingName HeroCamElevatedLevel = new("heroCamElevatedLevel", 0.05f);
    public static readonly SettingName HeroXpAnimationTime = new("heroXpAnimationTime", 0.8f);

    // Animals and balloons
    public static readonly SettingName CritterReturningMinTime = new("critterReturningMinTime", 1_800f);
    public static readonly SettingName CritterReturningMinSpawnAmount = new("critterReturningMinSpawnAmount", 1);
    public static readonly SettingName CritterReturningMaxSpawnAmount = new("critterReturningMaxSpawnAmount", 4);
    public static readonly SettingName CritterMinSpawnTime = new("critterMinSpawnTime", 60);
    public static readonly SettingName CritterMaxSpawnTime = new("critterMaxSpawnTime", 240);
    public static readonly SettingName CritterWildernessCap = new("critterWildernessCap", 5);

    // Balloons come however rich the player is: tasks ask for them.
    public static readonly SettingName BalloonSpawnCoinLimit = new("balloonSpawnCoinLimit", int.MaxValue);

    // Goals
    public static readonly SettingName NewProjectReminder = new("NewProjectReminder", 14_400);
    public static readonly SettingName CityScoreEarlySetting = new("CityScoreEarlySetting", 100);
    public static readonly SettingName CityScoreMidSetting = new("CityScoreMidSetting", 1_000);
    public static readonly SettingName CityScoreElderSetting = new("CityScoreElderSetting", 10_000);
    public static readonly SettingName MinigamePegMultiplierFromCompletedProjectChains = new("MinigamePegMultiplierFromCompletedProjectChains", 2);
    public static readonly SettingName MinigameLabelScale = new("MinigameLabelScale", 1.6f);

    // Other players
    public static readonly SettingName PlayerSummaryExpireSeconds = new("PlayerSummaryExpireSeconds", 300);
    public static readonly SettingName NpcCityVisit = new("npcCityVisit");
    public static readonly SettingName BlacklistedPlayerNames = new("BlacklistedPlayerNames", "administrator,moderator,support,spirefold");

    // Screens
    public static readonly SettingName DialogScrimDuration = new("DialogScrimDuration", 0.2f);
    public static readonly SettingName LoadingScreenDuration = new("LoadingScreenDuration", 0.4f);
    public static readonly SettingName BuildToolShakeTouchCooldownSeconds = new("buildToolShakeTouchCooldownSeconds", 12f);
    public static readonly SettingName BuildToolShakeCooldownSeconds = new("buildToolShakeCooldownSeconds", 45f);
    public static readonly SettingName MusicDelay = new("Music_Delay", 1f);
    public static readonly SettingName RatingPromptONOFF = new("rating_prompt_ON_OFF", "OFF");
    public static readonly SettingName RatingAutopopCooldown = new("rating_autopop_cooldown", 336);
    public static readonly SettingName ServerRollbackDialogONOFF = new("server_rollback_dialog_ON_OFF", "ON");
    public static readonly SettingName Motd = new("motd", """{"HeaderTextID":"","BodyTextID":"","ButtonTextID":"","StartTime":"0:0","EndTime":"0:0","MaxViews":0}""");

    // Reminders while the game is closed
    public static readonly SettingName LocalNotifRetention0 = new("local_notif_retention_0", true);
    public static readonly SettingName LocalNotifRetention1 = new("local_notif_retention_1", true);
    public static readonly SettingName LocalNotifRetention2 = new("local_notif_retention_2", true);
    public static readonly SettingName LocalNotifCoinWalletFull = new("local_notif_coin_wallet_full", true);
    public static readonly SettingName LocalNotifAttractionReadyPachinko = new("local_notif_attraction_ready_Pachinko", true);
    public static readonly SettingName LocalNotifAttractionReadyPachinkoVisit = new("local_notif_attraction_ready_PachinkoVisit", true);
    public static readonly SettingName LocalNotifAttractionReadyBasketballVisit = new("local_notif_attraction_ready_BasketballVisit", true);
    public static readonly SettingName LocalNotifProjectReady = new("local_notif_project_ready", true);
    public static readonly SettingName LocalNotifHeroActionReady = new("local_notif_hero_action_ready", true);
    public static readonly SettingName LocalNotifMysteryBoxReady0 = new("local_notif_mystery_box_ready_0", true);
    public static readonly SettingName LocalNotifMysteryBoxReady1 = new("local_notif_mystery_box_ready_1", true);
    public static readonly SettingName LocalNotifMysteryBoxReady2 = new("local_notif_mystery_box_ready_2", true);
    public static readonly SettingName LocalNotifBattlepassDailyTasksRefreshed = new("local_notif_battlepass_daily_tasks_refreshed", true);
    public static readonly SettingName LocalNotifBattlepassNextTier = new("local_notif_battlepass_next_tier", true);

    // Account. The addresses are the publisher's to set.
    public static readonly SettingName TermsOfServiceVersion = new("terms_of_service_version", 0);
    public static readonly SettingName TermsOfServiceUrl = new("TermsOfServiceUrl", "");
    public static readonly SettingName PrivacyPolicyUrl = new("PrivacyPolicyUrl", "");
    public static readonly SettingName CustomerServiceUrl = new("CustomerServiceUrl", "");
    public static readonly SettingName CompliancePortalURL = new("CompliancePortalURL", "");
    public static readonly SettingName IosMarketUrl = new("ios_market_url", "");
    public static readonly SettingName AndroidMarketUrl = new("android_market_url", "");
    public static readonly SettingName AmazonMarketUrl = new("amazon_market_url", "");
    public static readonly SettingName ForceUpgradeIosVersion = new("force_upgrade_ios_version", 0);
    public static readonly SettingName ForceUpgradeAndroidVersion = new("force_upgrade_android_version", 0);
    public static readonly SettingName ForceUpgradeAmazonVersion = new("force_upgrade_amazon_version", 0);
    public static readonly SettingName AuthCooldownSeconds = new("auth_cooldownSeconds", 5f);
    public static readonly SettingName ConfirmRecoverAccountONOFF = new("confirmRecoverAccount_ONOFF", true);
    public static readonly SettingName FbMasterOnoff = new("fb_master_onoff", false);
    public static readonly SettingName FbConnectRecognizePlayerInterstitial = new("fb_connect_recognize_player_interstitial", false);

    // Saving and synchronising
    public static readonly SettingName TransactionControl = new("transaction_control", "{}");
    public static readonly SettingName CtpDisableBackgroundThread = new("ctp_disable_background_thread", false);
    public static readonly SettingName MaxTxns = new("max_txns", 25);
    public static readonly SettingName MaximumAllowedTimeBetweenSyncs = new("maximum_allowed_time_between_syncs", "14.00:00:00");
    public static readonly SettingName BatchExecutionLogSampleRate = new("batch_execution_log_sample_rate", 0);
    public static readonly SettingName CtpExecutionMonitorMaxRecentOperations = new("ctp_execution_monitor_max_recent_operations", 0);
    public static readonly SettingName CtpExecutionMonitorMinLapsed = new("ctp_execution_monitor_min_lapsed", 0);
    public static readonly SettingName CtpExecutionMonitorSampleRate = new("ctp_execution_monitor_sample_rate", 0);

    // Speed and diagnosis
    public static readonly SettingName PerformanceTiersEnabled = new("performance_tiers_enabled", true);
    public static readonly SettingName PerformanceTiersClassificationRules = new("performance_tiers_classification_rules");
    public static readonly SettingName PerformanceTiersOverrideRules = new("performance_tiers_override_rules");
    public static readonly SettingName PerformanceTiersDpiMode = new("performance_tiers_dpi_mode", "fixed");
    public static readonly SettingName PerformanceTiersCalibrationMode = new("performance_tiers_calibration_mode", "on");
    public static readonly SettingName PerformanceTiersMenuRecalibrationSecs = new("performance_tiers_menu_recalibration_secs", 2f);
    public static readonly SettingName PerformanceTiersDroppedFrameThreshold = new("performance_tiers_dropped_frame_threshold", 0);
    public static readonly SettingName PerformanceManagerAllowRt = new("performance_manager_allow_rt", true);
    public static readonly SettingName SplunkLog = new("SplunkLog", false);
    public static readonly SettingName SplunkPerfInfoSampleRate = new("SplunkPerfInfoSampleRate", 0);
    public static readonly SettingName ShowFPSInProd = new("showFPS_in_prod", 0);
    public static readonly SettingName TaptoggleDebugNumpresses = new("taptoggle_debug_numpresses", 5);
    public static readonly SettingName TaptoggleDebugTime = new("taptoggle_debug_time", 2f);
    public static readonly SettingName TaptoggleDebugUilayerstohide = new("taptoggle_debug_uilayerstohide", "UI");
    public static readonly SettingName BackgroundDlc = new("background_dlc", false);
    public static readonly SettingName DLCCheckForNewManifestInterval = new("DLCCheckForNewManifestInterval", 3_600);
    public static readonly SettingName LoggingConfig = new("logging_config", """["|enable|Error|.*|console"]""");

    // Part of every game configuration. This game reads none of them.
    public static readonly SettingName ProfanityWhitelist = new("profanity_whitelist", "scunthorpe");
    public static readonly SettingName PerformanceTiersSplunkSampleRate = new("performance_tiers_splunk_sample_rate", 0);
    public static readonly SettingName PerformanceManagerLockupDuration = new("performance_manager_lockup_duration", 0f);
    public static readonly SettingName PerformanceManagerLockupIgnoredDuration = new("performance_manager_lockup_ignored_duration", 0f);
    public static readonly SettingName PerformanceManagerLockupHeroDuration = new("performance_manager_lockup_hero_duration", 0f);
    public static readonly SettingName PerformanceManagerSplunkLogLockup = new("performance_manager_splunk_log_lockup", 0);
    public static readonly SettingName PerformanceManagerSplunkLogIgnored = new("performance_manager_splunk_log_ignored", 0);
    public static readonly SettingName PerformanceManagerForceCompleteIgnoredEnabled = new("performance_manager_force_complete_ignored_enabled", 0);
    public static readonly SettingName PerformanceManagerForceCompleteHeroEnabled = new("performance_manager_force_complete_hero_enabled", 0);
    public static readonly SettingName DeviceQualityManagerEnabled = new("DeviceQualityManagerEnabled", false);
    public static readonly SettingName DeviceQualityOverridesEnabled = new("DeviceQualityOverridesEnabled", false);
}
