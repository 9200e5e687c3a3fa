using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>The outcome of a transaction, on the device and in the game server's answer.</summary>
[ProtoContract]
[ProtoSkipOverrideCodeGen]
[ProtoInclude(101, typeof(NestedTransactionResult))]
[ProtoInclude(110, typeof(GetSharedBlobListTransactionResult))]
[ProtoInclude(111, typeof(CollectTapToCollectCurrencyResult))]
[ProtoInclude(112, typeof(CompleteProjectResult))]
[ProtoInclude(113, typeof(MergeTilesResult))]
[ProtoInclude(114, typeof(AcknowledgeMinigameResultResult))]
[ProtoInclude(115, typeof(CollectBankResult))]
[ProtoInclude(116, typeof(CollectCityCurrencyResult))]
[ProtoInclude(117, typeof(CollectBattlePassTaskResult))]
[ProtoInclude(118, typeof(CompositeTransactionResult))]
[ProtoInclude(119, typeof(GetOxaExperimentAssignmentListTransactionResult))]
[ProtoInclude(120, typeof(OpenLootPackResult))]
[ProtoInclude(121, typeof(PurchaseStoreEntryResult))]
[ProtoInclude(122, typeof(CollectBattlePassTierRewardResult))]
public partial class TransactionResult
{
    public TransactionResult()
    {
    }

    public TransactionResult(TransactionResultType resultType, string? message = null)
    {
        ResultType = resultType;
        Message = message;
    }

    [ProtoMember(1)] public TransactionResultType ResultType { get; set; }

    /// <summary>Set by the server only.</summary>
    [ProtoMember(2)] public TransactionStats? Stats { get; set; }

    [ProtoMember(3)] public string? Message { get; set; }
    [ProtoMember(4)] public TransactionResultFlags ResultFlags { get; set; }

    /// <summary>The device and the server no longer have the same saved game.</summary>
    public virtual bool Desynced =>
        ResultType != TransactionResultType.Success
        || (ResultFlags & (TransactionResultFlags.ChecksumAtBeginningFail | TransactionResultFlags.ChecksumAtEndFail)) != 0;

    public override string ToString()
    {
        var text = new TransactionStringBuilder(this).Append(ResultType);
        return (Message is null ? text : text.Append(Message, nameof(Message))).ToString();
    }
}
