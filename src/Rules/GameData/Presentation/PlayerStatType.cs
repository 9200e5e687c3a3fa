/*
 * Groups player statistics by subject; an unset type reads as Undefined.
 */
namespace Spirefold;

public enum PlayerStatType
{
    Undefined = 0,
    Progression = 1,
    Quest = 2,
    Game = 3,
    Event = 4,
}
