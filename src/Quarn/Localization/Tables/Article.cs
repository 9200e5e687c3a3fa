/*
 * Numbers fit the two-bit article field of LocStringAttributes, where 0 is unset.
 */
namespace Quarn.Content.QLocalization;

public enum Article
{
    Definite = 1,
    Indefinite = 2,
    Construct = 3,
}
