/*
 * Bundles a transaction batch with the sender's Cas, variant hashes and device id for one call.
 * The member numbers identify the fields in serialized data, so they must stay stable.
 */
using Quarn.Core.ProtoBuf;
using Quarn.Qdk.Services.Storage;

namespace TransactionSystem;

/// <summary>What the batch endpoint is asked.</summary>
[ProtoContract]
[ProtoSkipOverrideCodeGen]
public sealed partial class BatchEndpointArgs
{
    [ProtoMember(1)] public TransactionBatch? Batch { get; set; }
    [ProtoMember(2)] public HashSet<string>? SetOfActiveVariantHashes { get; set; }
    [ProtoMember(3)] public Cas? Cas { get; set; }
    [ProtoMember(4)] public long DeviceId { get; set; }
    [ProtoMember(5)] public bool ChecksumMismatchExpected { get; set; }
}
