using System.Numerics;

namespace Quarn.Content.QLocalization;

/// <summary>What grammar knows about a text, or asks of one, packed as string tables store it.</summary>
public partial record struct LocStringAttributes(int Value)
{
    private const int GenderMask = 0x7;
    private const int ArticleMask = 0x18;
    private const int CaseMask = 0x1E0;
    private const int PluralMask = 0xE00;
    private const int NameFlag = 0x1000;
    private const int PossessiveFlag = 0x2000;
    private const int IndexMask = 0x3FC000;
    private const int ObjectFlag = 0x400000;
    private const int SilentFlag = 0x800000;

    public Gender? Gender
    {
        readonly get => (Gender?)Get(GenderMask);
        set => Set(GenderMask, (int?)value);
    }

    public Article? Article
    {
        readonly get => (Article?)Get(ArticleMask);
        set => Set(ArticleMask, (int?)value);
    }

    public Case? Case
    {
        readonly get => (Case?)Get(CaseMask);
        set => Set(CaseMask, (int?)value);
    }

    public Plural? Plural
    {
        readonly get => (Plural?)Get(PluralMask);
        set => Set(PluralMask, (int?)value);
    }

    /// <summary>A proper name.</summary>
    public bool IsName
    {
        readonly get => Get(NameFlag) is not null;
        set => Set(NameFlag, value ? 1 : 0);
    }

    /// <summary>To be shown in its possessive form.</summary>
    public bool IsPossessive
    {
        readonly get => Get(PossessiveFlag) is not null;
        set => Set(PossessiveFlag, value ? 1 : 0);
    }

    /// <summary>Names a thing, of which there is one unless said otherwise.</summary>
    public bool IsObject
    {
        readonly get => Get(ObjectFlag) is not null;
        set => Set(ObjectFlag, value ? 1 : 0);
    }

    /// <summary>Decides the form of the sentence, but is not shown.</summary>
    public bool IsSilent
    {
        readonly get => Get(SilentFlag) is not null;
        set => Set(SilentFlag, value ? 1 : 0);
    }

    /// <summary>Adds attributes by name: genders, articles, plurals, cases, "possessive", "object", "silent" and "name", separated by commas.</summary>
    public readonly LocStringAttributes With(string? names)
    {
        var attributes = this;
        foreach (var name in (names ?? "").Split(','))
        {
            attributes.Gender = LocaleEnums.GenderFromString(name) ?? attributes.Gender;
            attributes.Article = LocaleEnums.ArticleFromString(name) ?? attributes.Article;
            attributes.Plural = LocaleEnums.PluralFromString(name) ?? attributes.Plural;
            attributes.Case = LocaleEnums.CaseFromString(name) ?? attributes.Case;
            attributes.IsPossessive |= name == "possessive";
            attributes.IsObject |= name == "object";
            attributes.IsSilent |= name == "silent";
            attributes.IsName |= name == "name";
        }

        return attributes;
    }

    /// <summary>Takes over what the other one sets.</summary>
    public void Merge(LocStringAttributes other)
    {
        foreach (var mask in (ReadOnlySpan<int>)[GenderMask, ArticleMask, CaseMask, PluralMask])
        {
            if ((other.Value & mask) != 0)
            {
                Value = (Value & ~mask) | (other.Value & mask);
            }
        }

        Value |= other.Value & (NameFlag | PossessiveFlag | ObjectFlag | SilentFlag);
    }

    /// <summary>
    /// Whether a text with the candidate's attributes can stand where these are asked for.
    /// Adds 32 and a bit of its own to the distance for each attribute on which the candidate is vague.
    /// </summary>
    public readonly bool Matches(LocStringAttributes candidate, bool ignoreCase, ref int distance) =>
        MatchesField(ArticleMask, candidate, 1, isClose: false, ref distance)
        && (ignoreCase || MatchesField(CaseMask, candidate, 2, Case is null && candidate.Case == QLocalization.Case.Nominative, ref distance))
        && MatchesField(
            PluralMask,
            candidate,
            4,
            candidate.Plural == QLocalization.Plural.Plural && Plural is QLocalization.Plural.Few or QLocalization.Plural.Two,
            ref distance)
        && MatchesField(GenderMask, candidate, 8, isClose: false, ref distance)
        && MatchesField(IndexMask, candidate, 16, isClose: false, ref distance);

    private readonly bool MatchesField(int mask, LocStringAttributes candidate, int bit, bool isClose, ref int distance)
    {
        if (((Value ^ candidate.Value) & mask) == 0)
        {
            return true;
        }

        distance = (distance + 32) | bit;
        return isClose || (candidate.Value & mask) == 0;
    }

    private readonly int? Get(int mask)
    {
        var field = (Value & mask) >> BitOperations.TrailingZeroCount(mask);
        return field == 0 ? null : field;
    }

    private void Set(int mask, int? field) => Value = (Value & ~mask) | ((field ?? 0) << BitOperations.TrailingZeroCount(mask));
}
