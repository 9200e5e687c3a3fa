using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Places, moves and removes what stands on the board.</summary>
[ProtoContract]
public sealed partial class ModifyCity : TimeBasedTransaction
{
    [ProtoMember(3)] public string? CityId { get; set; }
    [ProtoMember(4)] public ModifyCityAction[]? Actions { get; set; }
}
