/*
 * Lists the kinds of goal that a quest can set.
 */
namespace Spirefold;

public enum QuestGoalType
{
    BUILD = 0,
    COLLECT = 1,
    COINS_PER_HOUR = 2,
    MINIGAME = 3,
    CITY_SCORE = 4,
    PROJECT_VIEW = 5,
    PROJECT_COMPLETE = 6,
    BUILD_ANY_EXCEPT = 7,
    MERGE_ZONE = 8,
}
