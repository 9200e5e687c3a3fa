/*
 * Carries one on/off switch for the gold cap, as transaction kind 504.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatModifyGoldCap : Transaction
{
    [ProtoMember(2)] public bool Enable { get; set; }
}
