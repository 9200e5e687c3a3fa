namespace Quarn.Content.QLocalization;

// What translators' tools need beside the texts. None of it is in a string table, and the game uses none of it.

public partial record struct LocStringAttributes
{
    /// <summary>Four characters: gender and article, the case, one that doesn't count, and the plural. A shorter text asks for nothing.</summary>
    public LocStringAttributes(string? text, int start)
        : this(0)
    {
        if (text?.Length >= start + 4)
        {
            var genderAndArticle = text[start] - '0';
            Value = ((genderAndArticle >> 4) & 0xF) | ((genderAndArticle & 0xF) << 3) | ((text[start + 1] - '0') << 5) | ((text[start + 3] - '0') << 9);
        }
    }

    /// <summary>The same in three characters: the one that doesn't count is left out.</summary>
    public override readonly string ToString() =>
        new([(char)('0' + ((Get(GenderMask) ?? 0) * 16) + (Get(ArticleMask) ?? 0)), (char)('0' + (Get(CaseMask) ?? 0)), (char)('0' + (Get(PluralMask) ?? 0))]);

    /// <summary>In words, each with a space after it.</summary>
    public readonly string ToVerboseString() => string.Concat(new Enum?[] { Article, Case, Plural, Gender }.OfType<Enum>().Select(static e => $"{e} "));
}

/// <param name="MaxLen">How long a translation may be.</param>
public sealed record LocTranslatorAttributes(string Comments, string MaxLen, bool DoNotTranslate);

public readonly record struct LocCaseReplacementEntry(LocStringAttributes Attributes, Case Case);

/// <summary>Which forms of a text a language needs. A table has room for all of them, whatever its language.</summary>
public enum ExportVariant
{
    Basic = 0,
    Neutral = 1,
    Gendered = 2,
    Neuter = 3,
    Common = 4,
    Russian = 5,
    Polish = 6,
    Arabic = 7,
    Hindi = 8,
}
