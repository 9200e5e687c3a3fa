/*
 * Numbers fit the three-bit plural field of LocStringAttributes, where 0 is unset.
 */
namespace Quarn.Content.QLocalization;

public enum Plural
{
    Singular = 1,
    Two = 2,
    Few = 3,
    Plural = 4,
}
