/*
 * Names three kinds of economy modifier, with BASE as the default.
 */
namespace Spirefold;

public enum ProtoEconomyModifierType
{
    BASE = 0,
    BONUS = 1,
    ZERO = 2,
}
