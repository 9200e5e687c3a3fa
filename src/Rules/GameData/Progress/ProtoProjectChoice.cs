/*
 * Holds values that ProtoProjectSchedule.PostLoadFixup copies from a ProtoProject; a later change
 * to the project doesn't reach them.
 */
using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>A project as its schedule lists it.</summary>
[ProtoContract]
public sealed partial class ProtoProjectChoice
{
    [ProtoMember(1)] public int Points { get; set; }
    [ProtoMember(2)] public int CityScore { get; set; }
    [ProtoMember(3)] public string? Project { get; set; }
    [ProtoMember(5)] public bool Disabled { get; set; }
}
