using Spirefold.Engine;

namespace Spirefold;

/// <summary>What pays more than pegs do. At home always the same, for guests another pair of currencies each day.</summary>
public sealed partial class MinigamePachinko
{
    private const float UsualCoinShare = 0.001f;

    /// <summary>The one that pays this currency; any other pays coins.</summary>
    public SceneObject? GetBumperPrefabForCurrency(string? currency) => Find(currency) ?? Find(PlayerBlob.CurrencyCoinId);

    private SceneObject? Find(string? currency) => Array.Find(Bumpers, bumper => bumper.Get<MinigameCollisionSphere>()?.Shape.Currency == currency);

    private void PlaceBumpers(PlayerBlob player)
    {
        var (a, b) = (DefaultBumperA, DefaultBumperB);
        if (Host >= 1)
        {
            var currencies = GetCurrencies(player, Id, Host);
            (a, b) = (GetBumperPrefabForCurrency(currencies[0]), GetBumperPrefabForCurrency(currencies[1]));
        }

        var database = ModelRoot.Instance.ProtoDB;
        var neededPoints = database.EnumerateDataByType<ProtoProjectSchedule>().Where(s => !s.IsComplete(player)).Select(static s => s.Currency).ToHashSet();
        foreach (var place in SceneObject.GetAllBelow<MinigamePachinkoBumper>(includeInactive: true))
        {
            if (place.Replace(place.Type == MinigamePachinkoBumper.BumperType.A ? a : b) is not { } bumper)
            {
                continue;
            }

            if (!neededPoints.Contains(bumper.Shape.Currency))
            {
                bumper.Multiplier *= database.GetSetting(Settings.MinigamePegMultiplierFromCompletedProjectChains);
            }

            if (bumper.Shape.Currency == PlayerBlob.CurrencyCoinId)
            {
                bumper.Multiplier *= GetCoinUnit(player, CoinShare);
            }
        }
    }

    /// <summary>What is paid in coins for one point: a share of the purse, in two digits that a player can read.</summary>
    internal static int GetCoinUnit(PlayerBlob player, float share = UsualCoinShare)
    {
        var coins = (player.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId).GetMaxAmount() ?? 0) * share;
        var unit = MathF.Pow(10, MathF.Max(0, MathF.Floor(MathF.Log10(MathF.Max(coins, 1))) - 1));
        return Math.Max(1, (int)(MathF.Round(coins / unit) * unit));
    }
}
