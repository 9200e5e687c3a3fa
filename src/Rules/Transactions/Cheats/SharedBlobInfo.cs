/*
 * Holds one entry of SharedBlobList, a name that may be null.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
[ProtoSkipOverrideCodeGen]
public sealed partial class SharedBlobInfo
{
    [ProtoMember(1)] public string? BlobName { get; set; }
}
