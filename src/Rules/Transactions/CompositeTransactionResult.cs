/*
 * Carries the inner results beside the overall result type, so that a composite's outcome can be
 * read transaction by transaction.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>The results of a <see cref="CompositeTransaction"/>, one for each inner transaction.</summary>
[ProtoContract]
public sealed partial class CompositeTransactionResult : TransactionResult
{
    public CompositeTransactionResult()
    {
    }

    public CompositeTransactionResult(TransactionResultType resultType, List<TransactionResult> results)
        : base(resultType)
    {
        ArgumentNullException.ThrowIfNull(results);
        Results = results;
    }

    [ProtoMember(1)] public List<TransactionResult>? Results { get; set; }

    /// <summary>
    /// Derived from the inner results alone. The list is null until set after the parameterless
    /// constructor, and then counts as empty.
    /// </summary>
    public override bool Desynced => DesyncHelper.DidAnyTransactionsDesync(Results ?? []);

    public override string ToString() => new TransactionStringBuilder(this).Append(Results).Append(ResultType).Append(Message).ToString();
}
