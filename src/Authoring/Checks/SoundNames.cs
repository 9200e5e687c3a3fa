namespace Spirefold.Authoring;

internal static class SoundNames
{
    public static IReadOnlyList<string> All { get; } =
    [
        "Battlepass_MeterIncrease",
        "Battlepass_TierUnlock",
        "BuildConfirm",
        "BuildingCoinTap",
        "BuildingUpgrade",
        "BuildingUpgradeBasic0",
        "BuildingUpgradeHighest0",
        "BuildingUpgradePremium0",
        "CarTapHop",
        "ConstructionBuild",
        "CritterClaim",
        "DailyTaskRewardCollect",
        "EPDiscovered",
        "FireworkCheer",
        "Fireworks01",
        "GhostCupcakeAppear",
        "Move",
        "ParkLevelReady",
        "ParkLevelUp",
        "PlanErase",
        "PlanRoad",
        "PlanShow",
        "PopulationBurst",
        "PopulationFill",
        "PopulationLevelUp",
        "PopulationMilestoneReady",
        "PopulationRewardObtained",
        "ProjectComplete",
        "SubdivisionReady",
        "SubdivisionUnlock",
        "TileFlip",
    ];
}
