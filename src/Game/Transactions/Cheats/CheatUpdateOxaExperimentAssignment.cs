/*
 * Carries an experiment's name and a variant's name, both as text, as transaction kind 506.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatUpdateOxaExperimentAssignment : Transaction
{
    [ProtoMember(1)] public string? ExperimentName { get; set; }
    [ProtoMember(2)] public string? Variant { get; set; }
}
