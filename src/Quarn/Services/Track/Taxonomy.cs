namespace Quarn.Qdk.Services.Track;

/// <summary>The five levels by which tracked events are classified.</summary>
public sealed record Taxonomy(string? Kingdom, string? Phylum = null, string? Class = null, string? Family = null, string? Genus = null)
{
    /// <summary>The levels that are set.</summary>
    public override string ToString() => string.Join(
        ", ",
        new[] { ("Kingdom", Kingdom), ("Phylum", Phylum), ("Class", Class), ("Family", Family), ("Genus", Genus) }
            .Where(static level => level.Item2 is not null)
            .Select(static level => $"{level.Item1} = {level.Item2}"));
}
