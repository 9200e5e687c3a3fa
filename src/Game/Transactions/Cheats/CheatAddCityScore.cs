/*
 * Carries a whole-number amount in a time-based transaction, as field 2.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatAddCityScore : TimeBasedTransaction
{
    [ProtoMember(2)] public int Amount { get; set; }
}
