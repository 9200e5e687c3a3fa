using System.Globalization;
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>
/// A transaction that carries the time at which the player acted. The numbers of its kinds are apart from those of
/// <see cref="Transaction"/>.
/// </summary>
[ProtoContract]
[ProtoInclude(418, typeof(AppRating))]
[ProtoInclude(425, typeof(IncrementSessionCount))]
[ProtoInclude(430, typeof(NewCity))]
[ProtoInclude(434, typeof(SetCityCurrencyPerHour))]
[ProtoInclude(435, typeof(CollectCityCurrency))]
[ProtoInclude(436, typeof(AcknowledgeMinigameResult))]
[ProtoInclude(437, typeof(VisitCity))]
[ProtoInclude(438, typeof(ConsumeCityVisits))]
[ProtoInclude(441, typeof(AcknowledgeContest))]
[ProtoInclude(442, typeof(RefreshDailyTasks))]
[ProtoInclude(443, typeof(CollectBattlePassTask))]
[ProtoInclude(444, typeof(CollectBank))]
[ProtoInclude(445, typeof(ExecuteCitizenAction))]
[ProtoInclude(446, typeof(CollectCitizenAction))]
[ProtoInclude(447, typeof(BankTapToCollectCurrency))]
[ProtoInclude(448, typeof(CollectTapToCollectCurrency))]
[ProtoInclude(449, typeof(CompleteProject))]
[ProtoInclude(450, typeof(PurchaseStoreEntry))]
[ProtoInclude(451, typeof(SessionStart))]
[ProtoInclude(452, typeof(AcceptOutOfCoin))]
[ProtoInclude(453, typeof(OpenLootPack))]
[ProtoInclude(454, typeof(PurchaseIntentRecord))]
[ProtoInclude(458, typeof(NewPlayer))]
[ProtoInclude(459, typeof(RushProject))]
[ProtoInclude(460, typeof(CheatSetMinigameCooldown))]
[ProtoInclude(461, typeof(SetLastSeenStorage))]
[ProtoInclude(462, typeof(MergeTiles))]
[ProtoInclude(463, typeof(StoreBuilding))]
[ProtoInclude(464, typeof(StartBattlePassSeason))]
[ProtoInclude(465, typeof(CollectBattlePassTierReward))]
[ProtoInclude(466, typeof(CheatCompleteBattlePassTask))]
[ProtoInclude(467, typeof(CheatResetBattlePassTierRewards))]
[ProtoInclude(468, typeof(CheatRefreshBattlePassTasks))]
[ProtoInclude(469, typeof(CheatExpireDailyTasks))]
[ProtoInclude(470, typeof(MysteryBoxOpen))]
[ProtoInclude(471, typeof(UpgradeBuilding))]
[ProtoInclude(472, typeof(PopConstruction))]
[ProtoInclude(473, typeof(PaintBuilding))]
[ProtoInclude(474, typeof(EmitPopulation))]
[ProtoInclude(475, typeof(CollectCritter))]
[ProtoInclude(477, typeof(MarkBattlePassProgressSeen))]
[ProtoInclude(478, typeof(CheatResetBattlePass))]
[ProtoInclude(479, typeof(PlaceFromBuildingStorage))]
[ProtoInclude(480, typeof(AdvancePopulation))]
[ProtoInclude(481, typeof(CompleteFTUE))]
[ProtoInclude(482, typeof(CheatAddCitizen))]
[ProtoInclude(483, typeof(CheatAddGrant))]
[ProtoInclude(484, typeof(CheatLevelUpCitizen))]
[ProtoInclude(485, typeof(CheatLevelUpCitizens))]
[ProtoInclude(486, typeof(CheatSetProjectScheduleProgress))]
[ProtoInclude(489, typeof(ModifyCity))]
[ProtoInclude(490, typeof(TrainCitizen))]
[ProtoInclude(491, typeof(ViewProject))]
[ProtoInclude(492, typeof(CheatAddCityScore))]
[ProtoInclude(493, typeof(MysteryBoxPay))]
[ProtoInclude(494, typeof(SetMinigameLastPlayTime))]
public abstract partial class TimeBasedTransaction : Transaction
{
    /// <summary>The game is no older.</summary>
    public static readonly DateTimeOffset EarliestPossibleTime = new(2018, 6, 1, 0, 0, 0, TimeSpan.Zero);

    /// <summary>By how much a device's clock may be ahead.</summary>
    private static readonly TimeSpan GraceWindow = TimeSpan.FromHours(2);

    protected TimeBasedTransaction()
    {
    }

    protected TimeBasedTransaction(DateTimeOffset timestamp) => Timestamp = timestamp;

    [ProtoMember(1)] public DateTimeOffset Timestamp { get; set; }

    /// <summary>Without a device id the game server would refuse.</summary>
    public override Pushability GetPushability(OperationContext context) =>
        context.TransactionContext.DeviceId.Value == 0 ? Pushability.RetryLater : Pushability.Ready;

    public sealed override async Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        var blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
        var deviceId = context.TransactionContext.DeviceId.Value;
        if (deviceId == 0)
        {
            return context.TransactionContext.ClientServer == ClientServerType.Server
                ? new TransactionResult(TransactionResultType.InvalidTimestampDeviceIdIsZero)
                : await ProcessWithTimestampAsync(context);
        }

        var mode = blob.TimestampCheckingMode.Value;
        if (CheckTimestamp(mode, blob.MostRecentTransactionMap.GetValueOrDefault(deviceId), context.TransactionContext.TimeContext.UtcNow) is { } refusal)
        {
            return refusal;
        }

        // The rule may make a fresh player, whose first transaction it then is.
        var result = await ProcessWithTimestampAsync(context);
        if (result.ResultType == TransactionResultType.Success
            && !mode.HasFlag(TimestampCheckingMode.DisableUpdateMRT)
            && Timestamp > blob.MostRecentTransactionMap.GetValueOrDefault(deviceId))
        {
            blob.MostRecentTransactionMap[deviceId] = Timestamp;
            blob.IsDirty = true;
        }

        return result;
    }

    /// <summary>The rule. Its "now" is always <see cref="Timestamp"/>, never a clock: the server runs it later.</summary>
    protected abstract Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context);

    /// <summary>For transactions that can fail only by their time.</summary>
    protected ProgressLossInfo LossOfTimestampOnly(TransactionResult result) => result.ResultType
        is TransactionResultType.InvalidTimestampBeforeEarliestPossibleTime
        or TransactionResultType.InvalidTimestampNotAfterMostRecentTimestamp
        or TransactionResultType.InvalidTimestampAfterGraceWindow
            ? new(ProgressLossSeverity.Major, Timestamp)
            : ProgressLossInfo.None;

    private TransactionResult? CheckTimestamp(TimestampCheckingMode mode, DateTimeOffset mostRecent, DateTimeOffset now)
    {
        if (Timestamp < EarliestPossibleTime && !mode.HasFlag(TimestampCheckingMode.DisableEarliestPossibleTimeCheck))
        {
            return Refuse(TransactionResultType.InvalidTimestampBeforeEarliestPossibleTime, '<', EarliestPossibleTime);
        }

        if (Timestamp < mostRecent && !mode.HasFlag(TimestampCheckingMode.DisableNotAfterMostRecentTimestampCheck))
        {
            return Refuse(TransactionResultType.InvalidTimestampNotAfterMostRecentTimestamp, '<', mostRecent);
        }

        return Timestamp > now + GraceWindow && !mode.HasFlag(TimestampCheckingMode.DisableAfterGraceWindowCheck)
            ? Refuse(TransactionResultType.InvalidTimestampAfterGraceWindow, '>', now + GraceWindow)
            : null;
    }

    private TransactionResult Refuse(TransactionResultType type, char relation, DateTimeOffset limit) =>
        new(type, string.Create(CultureInfo.InvariantCulture, $"{Timestamp:o} {relation} {limit:o}"));
}
