/*
 * Lists what a quest hint or gesture can concern.
 */
namespace Spirefold;

public enum QuestHintType
{
    CITY = 0,
    PLAN = 1,
    ZONE = 2,
    ENHANCEMENT = 3,
    TOOLS = 4,
    BUILD = 5,
    PLAN_NEW = 6,
}
