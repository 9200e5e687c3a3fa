namespace Spirefold.Authoring;

/// <summary>Everything that has an account in the player's wallet.</summary>
internal static class Currencies
{
    public static IEnumerable<ProtoData> All =>
    [
        new ProtoCurrency { id = "Coin", MaxAmount = 5000, UnlockFeature = ProtoFeature.Coins },
    ];
}
