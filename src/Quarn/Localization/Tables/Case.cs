/*
 * Numbers fit the four-bit case field of LocStringAttributes, where 0 is unset.
 */
namespace Quarn.Content.QLocalization;

public enum Case
{
    Accusative = 1,
    Nominative = 2,
    Genitive = 3,
    Dative = 4,
    Instrumental = 5,
    Vocative = 6,
    Locative = 7,
    Prepositional = 8,
}
