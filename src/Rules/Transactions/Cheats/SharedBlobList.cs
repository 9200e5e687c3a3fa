using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Names of the shared saved games, oldest first.</summary>
[ProtoContract]
[ProtoSkipOverrideCodeGen]
public sealed partial class SharedBlobList
{
    [ProtoMember(1)] public List<SharedBlobInfo> Blobs { get; set; } = [];

    public override string ToString() => string.Join(", ", Blobs.Select(static b => b.BlobName));
}
