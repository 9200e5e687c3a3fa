/*
 * Carries the timestamp checking mode to set, as transaction kind 463.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatSetTimestampCheckingMode : Transaction
{
    [ProtoMember(1)] public TimestampCheckingMode Mode { get; set; }
}
