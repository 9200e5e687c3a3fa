namespace Quarn.Content.QLocalization;

/// <summary>One localized text. Its words lie in the package; this holds where, and how they agree with what is put into them.</summary>
public sealed class LocString
{
    /// <summary>The offset of the base text.</summary>
    public int Value { get; set; }

    /// <summary>Those of the text itself, for when it is put into another one.</summary>
    public LocStringAttributes Attributes { get; init; }

    /// <summary>What each placeholder asks of the value put into it.</summary>
    public LocStringAttributes[] ReplacementAttributes { get; init; } = [];

    public LocVariationEntry[] Variations { get; init; } = [];

    /// <summary>The placeholders' numbers by name. The text itself has numbers only.</summary>
    public Dictionary<string, int>? NamedParameters { get; init; }

    public LocStringAttributes GetReplacementAttributes(int index) =>
        index < ReplacementAttributes.Length ? ReplacementAttributes[index] : default;

    /// <summary>
    /// The offset of the variation that fits the attributes asked for, one entry for each inserted value, or else of the base text.
    /// When the case does not matter, the entries learn it from the variation.
    /// </summary>
    public int GetBestVariation(bool ignoreCase, Span<LocStringAttributes> requested)
    {
        var (best, bestDistance) = (Value, int.MaxValue);
        if (Variations.Length == 0)
        {
            return best;
        }

        if (Attributes.IsObject && requested.Length == 1)
        {
            var distance = 0;
            if (requested[0].Matches(new LocStringAttributes { Article = Article.Indefinite, Plural = Plural.Singular }, ignoreCase, ref distance))
            {
                bestDistance = distance;
                if (ignoreCase)
                {
                    requested[0].Case = null;
                }
            }
        }

        foreach (var variation in Variations)
        {
            if (variation.Matches(requested, ignoreCase, out var distance) && distance < bestDistance)
            {
                (best, bestDistance) = (variation.StringValue, distance);
                for (var i = 0; ignoreCase && i < requested.Length; i++)
                {
                    requested[i].Case = variation.Attributes[i].Case;
                }
            }
        }

        return best;
    }
}
