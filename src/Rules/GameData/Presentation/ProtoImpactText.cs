/*
 * Describes an impact text by its sound, count and level bounds, and derives its text key.
 */
using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>A text that bursts onto the screen.</summary>
[ProtoContract]
public sealed partial class ProtoImpactText : ProtoData
{
    [ProtoMember(1)] public int count;
    [ProtoMember(2)] public string? audio;
    [ProtoMember(3)] public string? locKey;
    [ProtoMember(4)] public int minLevel;
    [ProtoMember(5)] public int maxLevel;

    public const string LOC_PREFIX = "Impact_EOT_";

    /// <summary>
    /// A locKey of "Great" gives "Impact_EOT_Great"; null gives the prefix alone.
    /// </summary>
    public string TextKey => LOC_PREFIX + locKey;
}
