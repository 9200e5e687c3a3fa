using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Notes that the player has seen a citizen's level.</summary>
[ProtoContract]
public sealed partial class InspectCitizen : Transaction
{
    [ProtoMember(3)] public int Number { get; set; }
    [ProtoMember(4)] public int Index { get; set; }
}
