using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>A drop known to end badly, with a better one to play in its place.</summary>
[ProtoContract]
public sealed partial class ProtoMinigameOutcome
{
    [ProtoMember(1)] public string? Angle { get; set; }
    [ProtoMember(2)] public int Seed { get; set; }
    [ProtoMember(3)] public string? BetterAngle { get; set; }
    [ProtoMember(4)] public int BetterSeed { get; set; }
}
