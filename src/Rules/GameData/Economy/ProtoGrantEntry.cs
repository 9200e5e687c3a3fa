using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>One reward: so much of something.</summary>
[ProtoContract]
public sealed partial class ProtoGrantEntry
{
    [ProtoMember(1)] public int Amount { get; set; }
    [ProtoMember(2)] public ProtoGrantItemType GrantType { get; set; }

    /// <summary>What is granted, by the id of its record or the name of a flag.</summary>
    [ProtoMember(3)] public string? Id { get; set; }
}
