/*
 * Numbers fit the three-bit gender field of LocStringAttributes, where 0 is unset.
 */
namespace Quarn.Content.QLocalization;

public enum Gender
{
    Common = 1,
    Feminine = 2,
    Masculine = 3,
    Neuter = 4,
}
