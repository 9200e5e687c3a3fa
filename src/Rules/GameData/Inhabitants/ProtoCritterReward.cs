using Quarn.Core.ProtoBuf;

namespace Spirefold;

[ProtoContract]
public sealed partial class ProtoCritterReward
{
    [ProtoMember(1)] public string? RewardId { get; set; }
    [ProtoMember(2)] public float RewardParam1 { get; set; }
    [ProtoMember(3)] public float RewardParam2 { get; set; }
}
