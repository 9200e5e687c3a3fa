using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>How often something may be done in a number of hours.</summary>
[ProtoContract]
public sealed partial class ProtoCooldown : ProtoData
{
    [ProtoMember(1)] public int CooldownHours { get; set; }
    [ProtoMember(2)] public int Limit { get; set; }
}
