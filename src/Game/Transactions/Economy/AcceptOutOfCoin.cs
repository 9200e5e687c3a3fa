using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Turns cash into the coins that the player is short of.</summary>
[ProtoContract]
public sealed partial class AcceptOutOfCoin : TimeBasedTransaction
{
    [ProtoMember(1)] public AcceptOutOfCoinType AcceptType { get; set; }
    [ProtoMember(2)] public int MissingCoinAmount { get; set; }
}
