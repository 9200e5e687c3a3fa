using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>A result around another one.</summary>
[ProtoContract]
public sealed partial class NestedTransactionResult : TransactionResult
{
    public NestedTransactionResult()
    {
    }

    public NestedTransactionResult(TransactionResultType resultType, string? message, TransactionResult? innerResult)
        : base(resultType, message) => InnerResult = innerResult;

    [ProtoMember(1)] public TransactionResult? InnerResult { get; set; }

    public override string ToString() => new TransactionStringBuilder(this).Append(InnerResult).Append(ResultType).Append(Message).ToString();
}
