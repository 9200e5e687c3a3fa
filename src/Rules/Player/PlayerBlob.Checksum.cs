using static TransactionSystem.ChecksumHelper;

namespace Spirefold;

/// <summary>One number for everything that is saved. The game server computes the same over its copy.</summary>
public partial class PlayerBlob
{
    public int ComputeChecksum() => ComputeChecksum(null);

    public int ComputeChecksum(OperationLog? operationLog) =>
        GetChecksum(PlayerName.Value, "PlayerName", operationLog)
        ^ GetChecksum(Initialized, "Initialized", operationLog)
        ^ GetChecksum(InstallDate.Value, "InstallDate", operationLog)
        ^ GetChecksum(Locale.Value, "Locale", operationLog)
        ^ GetChecksum(MostRecentTransactionMap.GetEnumerator(), "MostRecentTransactionMap", operationLog)
        ^ GetChecksum(CompletedFTUEs.GetEnumerator(), "CompletedFTUEs", operationLog)
        ^ GetChecksum(DiscoveredIds.GetEnumerator(), "DiscoveredIds", operationLog)
        ^ GetChecksum(LootPacks.GetEnumerator(), "LootPacks", operationLog)
        ^ GetChecksum(LootTableDropCounts.GetEnumerator(), "LootTableDropCounts", operationLog)
        ^ GetChecksum(LootTableRolls.GetEnumerator(), "LootTableRolls", operationLog)
        ^ GetChecksum(LootTableSeed.Value, "LootTableSeed", operationLog)
        ^ GetChecksum(Flags.GetEnumerator(), "Flags", operationLog)
        ^ GetChecksum(StoreEntryCooldowns.GetEnumerator(), "StoreEntryCooldowns", operationLog)
        ^ GetChecksum(LastPurchaseDate.Value, "LastPurchaseDate", operationLog)
        ^ PurchaseIntent.GetChecksum(PurchaseIntents, "PurchaseIntents", operationLog)
        ^ GetChecksum(PurchaseHistory, "PurchaseHistory", operationLog)
        ^ GetChecksum(TotalPurchasesAmount.Value, "TotalPurchasesAmount", operationLog)
        ^ GetChecksum(ArePaymentsBlocked.Value, "ArePaymentsBlocked", operationLog)
        ^ GetChecksum(ComplianceFlag.Value, "ComplianceFlag", operationLog)
        ^ GetChecksum(AppRatingHistory.GetEnumerator(), "AppRatingHistory", operationLog)
        ^ GetChecksum(PlayerStats.GetEnumerator(), "PlayerStats", operationLog)
        ^ SessionInfo.ComputeChecksum("SessionInfo", operationLog)
        ^ GetChecksum(UsedValiditySignatures, "UsedValiditySignatures", operationLog)
        ^ GetChecksum(UsedValiditySignatureTimestamps, "UsedValiditySignatureTimestamps", operationLog)
        ^ GetChecksum(Cities.GetEnumerator(), "Cities", operationLog)
        ^ GetChecksum(Minigames.GetEnumerator(), "Minigames", operationLog)
        ^ GetChecksum(LastMinigameTimes.GetEnumerator(), "LastMinigameTimes", operationLog)
        ^ GetChecksum(ProjectScheduleProgress.GetEnumerator(), "ProjectScheduleProgress", operationLog)
        ^ GetChecksum(NewProjects.GetEnumerator(), "NewProjects", operationLog)
        ^ GetChecksum(CompletedQuest.Value, "CompletedQuest", operationLog)
        ^ GetChecksum(QuestProgress.Value, "QuestProgress", operationLog)
        ^ BattlePassSeasonData.ComputeChecksum(operationLog)
        ^ GetChecksum(Rep.GetEnumerator(), "Rep", operationLog)
        ^ GetChecksum(LastSeenRank.GetEnumerator(), "LastSeenRank", operationLog)
        ^ GetChecksum(ContestAck, "ContestAck", operationLog)
        ^ GetChecksum(Citizens, "Citizens", operationLog)
        ^ GetChecksum(CitizenActions, "CitizenActions", operationLog)
        ^ GetChecksum(HeroActionTimeList, "HeroActionTimeList", operationLog)
        ^ GetChecksum(CitizenActionNumber, "CitizenActionNumber", operationLog)
        ^ GetChecksum(MotdOXA.Value, "MotdOXA", operationLog)
        ^ GetChecksum(MotdViews.Value, "MotdViews", operationLog)
        ^ GetChecksum(ExtraCityScore.Value, "ExtraCityScore", operationLog)
        ^ GetChecksum(VisitWeek, "VisitWeek", operationLog)
        ^ GetChecksum(VisitNum, "VisitNum", operationLog)
        ^ GetChecksum(LastVisitTimes.GetEnumerator(), "LastVisitTimes", operationLog)
        ^ Wallet.ComputeChecksum("Wallet", operationLog)
        ^ GetChecksum(PopulationMilestoneIndex.Value, "PopulationMilestoneIndex", operationLog)
        ^ BuildingStorage.ComputeChecksum("BuildingStorage", operationLog);
}
