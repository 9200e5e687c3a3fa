namespace Quarn.Content.QLocalization;

/// <summary>Words to be put into a sentence, which decides the form that they take. The first sentence decides for good.</summary>
public sealed class LocalizerToken
{
    private readonly Locale locale;
    private readonly LocPackage? package;
    private readonly LocString? source;

    /// <summary>Ready words, such as a player's name.</summary>
    public LocalizerToken(Locale locale, string value) => (this.locale, Value) = (locale, value);

    internal LocalizerToken(Locale locale, LocPackage package, LocString? source)
    {
        (this.locale, this.package, this.source) = (locale, package, source);
        Attributes = source?.Attributes ?? default;
    }

    /// <summary>Null until a sentence asked for it.</summary>
    public string? Value { get; set; }

    public LocStringAttributes Attributes { get; set; }

    public bool IsSingular => Attributes.Plural == Plural.Singular;

    /// <summary>Without a count the words are singular.</summary>
    public void SetCount(decimal? count) =>
        Attributes = Attributes with { Plural = count is null ? Plural.Singular : locale.Pluralizer.ForDecimal(count.Value) };

    /// <summary>The words in the form that the attributes ask for; null for a missing text.</summary>
    public string? LookupValue() => source is null ? null : package?.GetString(source.GetBestVariation(ignoreCase: false, [Attributes]));

    public override string? ToString() => Value;
}
