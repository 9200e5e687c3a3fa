/*
 * Carries the player id to impersonate, as transaction kind 451.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatImpersonate : Transaction
{
    [ProtoMember(1)] public long PlayerId { get; set; }
}
