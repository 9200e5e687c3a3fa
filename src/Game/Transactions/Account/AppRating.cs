/*
 * Carries a platform and a version, both optional text, in a time-based transaction.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class AppRating : TimeBasedTransaction
{
    [ProtoMember(1)] public string? Platform { get; set; }
    [ProtoMember(2)] public string? Version { get; set; }
}
