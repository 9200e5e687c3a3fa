/*
 * Raises or lowers the extra city score by a signed amount, if the context allows cheats, and then
 * lets the battle pass tasks take note of the score.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatAddCityScore : TimeBasedTransaction
{
    public CheatAddCityScore()
    {
    }

    /// <summary>
    /// Zero is refused here only; an amount read from a message goes through the setter unchecked.
    /// </summary>
    public CheatAddCityScore(int amount, DateTimeOffset timestamp)
        : base(timestamp) => Amount = amount != 0 ? amount : throw new ArgumentException("Invalid amount");

    [ProtoMember(2)] public int Amount { get; set; }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => ProgressLossInfo.DevCheat;

    public override string ToString() => new TransactionStringBuilder(this).Append(Amount).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        var (database, blob) = context.OpenGame();
        VerifyAboveModifyBelowCheckpoint(context);
        // The extra score stops at zero: 50 with an amount of -80 would be -30 and becomes 0.
        blob.ExtraCityScore.Value = Math.Max(0, blob.ExtraCityScore.Value + Amount);
        BattlePassTaskHelper.GainCityScore(database, blob, Timestamp);
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }
}
