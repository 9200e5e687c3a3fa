/*
 * Names the occasions for a push notification; an unset type reads as SendLives.
 */
namespace Spirefold;

public enum PushNotificationType
{
    SendLives = 0,
    SendMoves = 1,
    PassedFriendLeaderboard = 2,
    PassedFriendMap = 3,
    AskForLevelHelp = 4,
    SendLevelHelpCompleted = 5,
    IncentiveReact = 6,
    IncentiveInstall = 7,
    Event = 8,
}
