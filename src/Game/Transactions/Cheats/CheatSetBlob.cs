/*
 * Carries a whole saved game as JSON text, as transaction kind 465.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Replaces the saved game.</summary>
[ProtoContract]
public sealed partial class CheatSetBlob : Transaction
{
    [ProtoMember(1)] public string? Json { get; set; }
}
