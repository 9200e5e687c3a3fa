/*
 * Holds what a player of sounds needs to know about one sound: its files, its group and priority,
 * how far it ducks others, its range in space and its limits on voices. It is data only and plays
 * nothing itself.
 */
using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>A sound: one of its files plays, chosen anew each time.</summary>
[ProtoContract]
public sealed partial class ProtoSound : ProtoData
{
    [ProtoMember(2)] public string[]? soundFiles;
    [ProtoMember(3)] public bool loop;
    [ProtoMember(5)] public ProtoSoundGroup group;
    [ProtoMember(6)] public string? comment;
    [ProtoMember(7)] public int throwawayChance;
    [ProtoMember(8)] public int priority;
    /// <summary>
    /// The ducking volumes are text, so an unset one is null and can be told from a volume of zero.
    /// </summary>
    [ProtoMember(9)] public string? MusicDuckingVolume { get; set; }
    [ProtoMember(10)] public string? FanfareDuckingVolume { get; set; }
    [ProtoMember(11)] public string? FXDuckingVolume { get; set; }
    [ProtoMember(12)] public float restoretime;
    [ProtoMember(13)] public float restoreoffset;
    [ProtoMember(14)] public bool overrideExisting;
    [ProtoMember(15)] public float musicFadeoutTime;
    [ProtoMember(16)] public bool is3D;
    [ProtoMember(17)] public float minDistance;
    [ProtoMember(18)] public float maxDistance;
    [ProtoMember(19)] public int maxSimultaneousVoices;
    [ProtoMember(20)] public bool killNewestIfMaxReached;
    [ProtoMember(21)] public string? RackFeature { get; set; }
    [ProtoMember(24)] public string? mixerChannel;
    [ProtoMember(25)] public float TimeToDuckingVolume { get; set; }
    /// <summary>
    /// Volume and pitch are each given as a lower and an upper bound; no defaults are set here, so
    /// missing bounds read as zero.
    /// </summary>
    [ProtoMember(26)] public float volumeMin;
    [ProtoMember(27)] public float volumeMax;
    [ProtoMember(28)] public float pitchMin;
    [ProtoMember(29)] public float pitchMax;
    [ProtoMember(31)] public bool minimizeRepeat;
    [ProtoMember(32)] public bool preload;
}
