using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>
/// One change of the player's saved game. The device runs it at once, the game server runs it again; batch files and the
/// server know each kind by its number here.
/// </summary>
[ProtoContract]
[ProtoSkipOverrideCodeGen]
[ProtoInclude(400, typeof(ChangePlayerName))]
[ProtoInclude(406, typeof(TimeBasedTransaction))]
[ProtoInclude(413, typeof(CheatResetFTUEs))]
[ProtoInclude(415, typeof(EnsureFTUEFlagsSet))]
[ProtoInclude(444, typeof(AcceptTermsOfService))]
[ProtoInclude(451, typeof(CheatImpersonate))]
[ProtoInclude(455, typeof(ChangePlayerLocale))]
[ProtoInclude(459, typeof(SetBlobFlag))]
[ProtoInclude(462, typeof(CheatUnrecoverableServerError))]
[ProtoInclude(463, typeof(CheatSetTimestampCheckingMode))]
[ProtoInclude(464, typeof(AddMilestoneStatFlag))]
[ProtoInclude(465, typeof(CheatSetBlob))]
[ProtoInclude(466, typeof(CheatSaveSharedBlob))]
[ProtoInclude(467, typeof(CheatLoadSharedBlob))]
[ProtoInclude(468, typeof(CheatDeleteSharedBlob))]
[ProtoInclude(469, typeof(CheatGetSharedBlobList))]
[ProtoInclude(474, typeof(CheatGrantStorageItem))]
[ProtoInclude(476, typeof(CheatLootPackCount))]
[ProtoInclude(482, typeof(SetMinigameResult))]
[ProtoInclude(483, typeof(AcknowledgeVisit))]
[ProtoInclude(484, typeof(CheatClearVisitData))]
[ProtoInclude(487, typeof(SetLastSeenRank))]
[ProtoInclude(490, typeof(UnlockLandSubdivision))]
[ProtoInclude(491, typeof(CheatUnlockAllLandSubdivisions))]
[ProtoInclude(496, typeof(CompositeTransaction))]
[ProtoInclude(497, typeof(CheatWipeCitizens))]
[ProtoInclude(498, typeof(WanderCitizen))]
[ProtoInclude(503, typeof(CheatAddPopulation))]
[ProtoInclude(504, typeof(CheatModifyGoldCap))]
[ProtoInclude(505, typeof(CheatGetOxaExperimentAssignments))]
[ProtoInclude(506, typeof(CheatUpdateOxaExperimentAssignment))]
[ProtoInclude(507, typeof(CheatResetPlayer))]
[ProtoInclude(508, typeof(CheatSetBlobFlag))]
[ProtoInclude(509, typeof(CheatModifyTileData))]
[ProtoInclude(511, typeof(CheatSetCurrency))]
[ProtoInclude(512, typeof(ViewedMotd))]
[ProtoInclude(513, typeof(CheatRemoveCitizen))]
[ProtoInclude(516, typeof(InspectCitizen))]
[ProtoInclude(517, typeof(ReadyHero))]
[ProtoInclude(518, typeof(CheatClearBuildingStorage))]
public abstract partial class Transaction
{
    /// <summary>Checksum of the saved game just before the run.</summary>
    [ProtoMember(2)] public int ChecksumAtBeginning { get; set; }

    /// <summary>Checksum of the saved game after the run, with the changes of a failed one undone.</summary>
    [ProtoMember(3)] public int ChecksumAtEnd { get; set; }

    /// <summary>What the device logged while it ran the transaction.</summary>
    [ProtoMember(4)] public string? ClientProcessLog { get; set; }
}
