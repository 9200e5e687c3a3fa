using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Ends a hero's action and pays its loot.</summary>
[ProtoContract]
public sealed partial class CollectCitizenAction : TimeBasedTransaction
{
    [ProtoMember(4)] public int ActionNumber { get; set; }
}
