namespace Quarn.Content.QLocalization;

// What translators' tools note beside the texts. None of it is in a string table, and the game uses none of it.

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
