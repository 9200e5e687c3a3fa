namespace Quarn.Qdk.Services.Track;

/// <summary>The five levels by which tracked events are classified.</summary>
public sealed record Taxonomy(string? Kingdom, string? Phylum = null, string? Class = null, string? Family = null, string? Genus = null);
