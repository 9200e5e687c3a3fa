namespace Spirefold;

public static class NotificationHelper
{
    /// <summary>What players are reminded of. The device knows each kind by its number.</summary>
    public enum NotificationType
    {
        Other = 0,
        Unused = 1,
        CoinWalletFull = 2,
        AttractionReady = 3,
        ProjectReady = 4,
        HeroActionReady = 5,
        MysteryBoxReady = 6,
        Retention1 = 7,
        Retention2 = 8,
        Retention3 = 9,
        BattlePassDaily = 10,
        BattlePassNextTier = 11,
    }
}
