using Quarn.Core.ProtoBuf;
using Quarn.Qdk.Services.Storage;

namespace TransactionSystem;

/// <summary>What the init endpoint answers: the server's copy of the saved game.</summary>
[ProtoContract]
[ProtoSkipOverrideCodeGen]
public sealed partial class InitResult
{
    [ProtoMember(1)] public string? Blob { get; set; }
    [ProtoMember(2)] public Cas? Cas { get; set; }
    [ProtoMember(3)] public string? Variants { get; set; }
    [ProtoMember(4)] public string? VariantHash { get; set; }
    [ProtoMember(5)] public string? Version { get; set; }
    [ProtoMember(6)] public int? TTL { get; set; }
}
