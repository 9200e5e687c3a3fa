/*
 * Holds the graphics, text and audio settings for a device model as plain data; the code that
 * reads the record applies them.
 */
using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>Settings for one model of device.</summary>
[ProtoContract]
public sealed partial class ProtoDevicePerformance : ProtoData
{
    [ProtoMember(2)] public string? model;
    [ProtoMember(3)] public ProtoDevicePerformanceLevel devicePerformanceLevel;
    [ProtoMember(4)] public int resolutionScaleOverride;
    [ProtoMember(5)] public int qualitySettingOverride;
    [ProtoMember(6)] public bool renderToTexture;
    [ProtoMember(7)] public int DPICap { get; set; }
    [ProtoMember(8)] public bool lockDPL;
    [ProtoMember(9)] public bool useLowResImpactText;
    [ProtoMember(10)] public bool useReducedAudio;
    [ProtoMember(11)] public bool forceNoShadow;
    /// <summary>
    /// Member numbers jump from 11 to 14; since stored records identify members by number, a member
    /// must keep its own.
    /// </summary>
    [ProtoMember(14)] public bool hasNotch;
    [ProtoMember(15)] public ProtoQualityLevel qualityLevel;
}
