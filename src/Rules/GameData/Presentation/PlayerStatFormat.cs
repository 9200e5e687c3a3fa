/*
 * Selects how a player statistic is written, whole number or percentage.
 */
namespace Spirefold;

public enum PlayerStatFormat
{
    Integer = 0,
    Percentage = 1,
}
