/*
 * Carries the id of one citizen, as transaction kind 513.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatRemoveCitizen : Transaction
{
    [ProtoMember(3)] public string? Id { get; set; }
}
