/*
 * Describes one experiment for a player: the assigned variant, whether a whitelist set it, and the
 * variants there are.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
[ProtoSkipOverrideCodeGen]
public sealed partial class ExperimentAssignmentInfo
{
    [ProtoMember(1)] public string? ExperimentName { get; set; }
    [ProtoMember(2)] public string? VariantName { get; set; }
    [ProtoMember(3)] public bool WasWhiteList { get; set; }
    [ProtoMember(4)] public List<string>? AllVariants { get; set; }
}
