namespace Spirefold;

/// <summary>What players do in a season.</summary>
internal static class SeasonStats
{
    public static int Points => LocalPlayerInfo.Instance.Blob.Wallet.GetCurrency(PlayerBlob.CurrencyBPPointId).GetAmount();

    /// <param name="value">The player's points, unless it is given.</param>
    public static void Track(string kingdom, string phylum, string? @class = null, string? family = null, int? value = null) =>
        StatManager.TrackCount("battle_pass", kingdom, phylum, @class, family, ModelRoot.Instance.CityScoreText, value ?? Points);

    public static string ClassOf(ProtoBattlePassTask? task) => task?.season == true ? "season" : "daily";

    public static string ClassOf(bool isPremium) => isPremium ? "premium" : "free";
}
