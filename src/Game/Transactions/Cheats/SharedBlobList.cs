/*
 * Holds the entries of the shared list; SharedBlobHelpers builds the stored blob's id from this
 * class's name, so a rename would look for another blob.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
[ProtoSkipOverrideCodeGen]
public sealed partial class SharedBlobList
{
    [ProtoMember(1)] public List<SharedBlobInfo> Blobs { get; set; } = [];
}
