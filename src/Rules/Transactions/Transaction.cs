using Quarn.Core.ProtoBuf;
using Quarn.Core.QLogger;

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

    /// <summary>Names what the run needs beyond the player's own saved game. It is there when <see cref="ProcessAsync"/> starts.</summary>
    public virtual Task RequestData(OperationContext context)
    {
        context.BlobContext.RequestPrimaryPlayerBlob();
        return Task.CompletedTask;
    }

    /// <summary>
    /// The rule. It first only checks, then calls <see cref="VerifyAboveModifyBelowCheckpoint"/>, then changes the saved game and marks
    /// it dirty. A refusal is a result; whatever it changed is undone.
    /// </summary>
    public abstract Task<TransactionResult> ProcessAsync(OperationContext context);

    /// <summary>Takes back what a failed run did outside of the saved game.</summary>
    public virtual Task UndoSideEffects(OperationContext context) => Task.CompletedTask;

    public virtual Task HandleServerResultAsync(OperationContext context, TransactionResult serverResult) => Task.CompletedTask;

    /// <summary>One transaction that wants to wait holds back everything that is queued.</summary>
    public virtual Pushability GetPushability(OperationContext context) => Pushability.Ready;

    /// <summary>Whether the server would refuse it again at a later try. Such a transaction is given up.</summary>
    public virtual bool IsUnrecoverableError(TransactionResult result) => result.ResultType
        is not (TransactionResultType.Success
        or TransactionResultType.Timeout
        or TransactionResultType.Exception
        or TransactionResultType.MissingPrimaryBlob
        or TransactionResultType.ProtoDBNotLoaded
        or TransactionResultType.NotProcessed
        or TransactionResultType.TransactionWasNull
        or TransactionResultType.InvalidTimestampDeviceIdIsZero
        or TransactionResultType.InvalidTimestampAfterGraceWindow
        or TransactionResultType.ServiceNotResponding
        or TransactionResultType.InternalServerError);

    /// <summary>How much the player loses when the server refuses this transaction for good.</summary>
    public abstract ProgressLossInfo GetProgressLossInfo(TransactionResult result);

    public virtual LogLevel GetLogLevelForResult(OperationContext context, TransactionResult result) => result.ResultType switch
    {
        TransactionResultType.Success
            or TransactionResultType.SendLifeInvalidTargetPid
            or TransactionResultType.NameContainsProfanity => LogLevel.Info,
        TransactionResultType.LevelAlreadyPlayed
            or TransactionResultType.WouldSkipLevel
            or TransactionResultType.InvalidTimestampBeforeEarliestPossibleTime
            or TransactionResultType.InvalidTimestampNotAfterMostRecentTimestamp
            or TransactionResultType.InvalidTimestampAfterGraceWindow when context.TransactionContext.AllowCheats => LogLevel.Info,
        _ => LogLevel.Error,
    };

    /// <summary>The result as logs may show it.</summary>
    public virtual string GetLogText(TransactionResult result) => result.ToString();

    protected static Task<TransactionResult> TaskifyResult(TransactionResultType type, string? message = null) =>
        TaskifyResult(new TransactionResult(type, message));

    protected static Task<TransactionResult> TaskifyResult(TransactionResult result) => Task.FromResult(result);

    /// <summary>For the arguments of constructors that the game calls.</summary>
    protected static string Required(string? value, string message) => string.IsNullOrEmpty(value) ? throw new ArgumentException(message) : value;

    /// <summary>Stands between the checks of a rule and its changes. On the device it ends the run when the checks changed something.</summary>
    protected void VerifyAboveModifyBelowCheckpoint(OperationContext context)
    {
        if (context.TransactionContext.ClientServer == ClientServerType.Server)
        {
            return;
        }

        var blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
        switch (blob.LoadState.Value)
        {
            case BlobLoadState.NotLoaded or BlobLoadState.CreatedNew:
                return;
            case BlobLoadState.LoadedExisting when ChecksumAtBeginning == blob.ComputeChecksum():
                return;
            case BlobLoadState.LoadedExisting:
                throw new TransactionResultException(TransactionResultType.VerifyAboveModifyBelowCheckpointViolation);
            case var state:
                throw new NotImplementedException($"Need case block for BlobLoadState.{state}");
        }
    }
}
