using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Frees a hero whose action timer has run out.</summary>
[ProtoContract]
public sealed partial class ReadyHero : Transaction
{
    [ProtoMember(3)] public string? Id { get; set; }
}
