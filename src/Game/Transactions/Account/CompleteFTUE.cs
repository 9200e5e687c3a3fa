/*
 * Carries one id, which may be null, in a time-based transaction.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CompleteFTUE : TimeBasedTransaction
{
    [ProtoMember(1)] public string? Id { get; set; }
}
