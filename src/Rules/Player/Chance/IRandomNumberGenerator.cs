/*
 * Supplies raw 64-bit values, which callers reduce to their range.
 */
namespace Quarn.RandomNumberGeneration;

public interface IRandomNumberGenerator
{
    ulong NextValue();
}
