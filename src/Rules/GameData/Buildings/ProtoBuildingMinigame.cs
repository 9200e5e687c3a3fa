using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>Ids of the <see cref="ProtoMinigame"/> that a building offers.</summary>
[ProtoContract]
public sealed partial class ProtoBuildingMinigame
{
    [ProtoMember(1)] public string? Home { get; set; }
    [ProtoMember(2)] public string? Visiting { get; set; }
}
