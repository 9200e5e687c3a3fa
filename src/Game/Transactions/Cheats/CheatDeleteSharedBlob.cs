/*
 * Carries the name of one shared blob, as transaction kind 468.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatDeleteSharedBlob : Transaction
{
    [ProtoMember(1)] public string? BlobName { get; set; }
}
