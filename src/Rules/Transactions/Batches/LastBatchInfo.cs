/*
 * Keeps a batch result together with a Guid, in serializable form.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
[ProtoSkipOverrideCodeGen]
public sealed partial class LastBatchInfo
{
    [ProtoMember(1)] public Guid Guid { get; set; }
    [ProtoMember(2)] public BatchResult? BatchResult { get; set; }
}
