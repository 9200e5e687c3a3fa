/*
 * Stores one tracking count as game data and sends it to the tracking service on request.
 */
using Quarn.Core.ProtoBuf;
using Quarn.Qdk.Services.Track;

namespace Spirefold;

/// <summary>A count for the tracking service.</summary>
[ProtoContract]
public sealed partial class ProtoTrackStatCount
{
    [ProtoMember(1)] public string? Counter { get; set; }
    [ProtoMember(2)] public long Value { get; set; }
    [ProtoMember(3)] public ProtoTrackStatTaxonomy? Taxonomy { get; set; }
    [ProtoMember(4)] public string? Attribute { get; set; }

    /// <summary>
    /// A record without a taxonomy passes null in its place; the count is still logged.
    /// </summary>
    public void Track(TrackServiceBase trackService) => trackService.LogCount(Counter, Value, Taxonomy?.ToTaxonomy(), Attribute);
}
