using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Merges five like citizens: the first rises a level, the others are used up.</summary>
[ProtoContract]
public sealed partial class TrainCitizen : TimeBasedTransaction
{
    [ProtoMember(3)] public int[]? Numbers { get; set; }
}
