using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Moves a citizen to the end of the list.</summary>
[ProtoContract]
public sealed partial class WanderCitizen : Transaction
{
    [ProtoMember(3)] public int Number { get; set; }
    [ProtoMember(4)] public int Index { get; set; }
}
