/*
 * Holds the prefab and pool size of a particle effect, with separate values for middle and low
 * device levels. The record doesn't choose between them.
 */
using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>A particle effect and how many of it may exist, by performance level of the device.</summary>
[ProtoContract]
public sealed partial class ProtoParticles : ProtoData
{
    [ProtoMember(1)] public string? PrefabName { get; set; }
    [ProtoMember(2)] public int PoolSize { get; set; }
    [ProtoMember(3)] public bool RequireIOS { get; set; }
    [ProtoMember(4)] public string? RackFeature { get; set; }
    /// <summary>
    /// An unset level value reads as zero, or null for the prefab names, and doesn't fall back to
    /// the plain one here.
    /// </summary>
    [ProtoMember(5)] public int PoolSizeMidDPL { get; set; }
    [ProtoMember(6)] public int PoolSizeLowDPL { get; set; }
    [ProtoMember(7)] public int ConcurrentsLimit { get; set; }
    [ProtoMember(8)] public string? RackFeatureParam { get; set; }
    [ProtoMember(9)] public string? PrefabNameMidDPL { get; set; }
    [ProtoMember(10)] public string? PrefabNameLowDPL { get; set; }
    [ProtoMember(11)] public string? Comments { get; set; }
}
