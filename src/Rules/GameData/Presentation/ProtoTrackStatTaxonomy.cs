/*
 * Stores the five levels of a tracking taxonomy and converts them, from kingdom down to genus,
 * into the tracking service's own type.
 */
using Quarn.Core.ProtoBuf;
using Quarn.Qdk.Services.Track;

namespace Spirefold;

[ProtoContract]
public sealed partial class ProtoTrackStatTaxonomy
{
    [ProtoMember(1)] public string? Kingdom { get; set; }
    [ProtoMember(2)] public string? Phylum { get; set; }
    [ProtoMember(3)] public string? Class { get; set; }
    [ProtoMember(4)] public string? Family { get; set; }
    [ProtoMember(5)] public string? Genus { get; set; }

    public Taxonomy ToTaxonomy() => new(Kingdom, Phylum, Class, Family, Genus);
}
