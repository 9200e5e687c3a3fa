/*
 * Carries a seed and a switch for fresh blobs in a time-based transaction.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class NewPlayer : TimeBasedTransaction
{
    [ProtoMember(1)] public bool FreshBlobsOnly { get; set; }
    [ProtoMember(2)] public int LootTableSeed { get; set; }
}
