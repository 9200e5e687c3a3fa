using Quarn.Core.QLogger;
using Spirefold.Authoring.Play;

namespace Spirefold.Authoring.City;

/// <summary>Merges in played cities, where no two places have the same visitors.</summary>
public sealed class MergeOutlookTests : IDisposable
{
    private readonly Config logging = Config.Current;

    public MergeOutlookTests() => Config.Current = new Config(Array.Empty<Config.LogConfig>());

    public void Dispose() => Config.Current = logging;

    [Theory]
    [InlineData(PlayedCity.Day4)]
    [InlineData(PlayedCity.Week4)]
    public void AMergeAtTheBetterPlaceNeverMakesACityPoorer(string name)
    {
        var database = GameData.Read();
        var city = new CitySystems(database, new PracticeDevice(database, new DateTimeOffset(2026, 4, 1, 12, 0, 0, TimeSpan.Zero), PlayedCity.Read(name)));
        city.GameboardModel.Start();
        var board = city.GameboardModel;
        city.CityEconomy.Recalculate(board, doItLater: false);
        var income = city.CityEconomy.Rates[Currencies.Coin];
        var pairs = board.FindMergeableBuildings(long.MaxValue).GroupBy(i => board.Get(i)!.Id).Select(static kind => kind.Order().ToArray()).Where(static kind => kind.Length > 1).ToArray();

        Assert.NotEmpty(pairs);
        foreach (var kind in pairs)
        {
            double After(int from, int onto) => MergeOutlook.FindIncome(database, city.FeatureMonitoringSystem, board, [onto, from]);
            var best = Math.Max(After(kind[0], kind[^1]), After(kind[^1], kind[0]));
            Assert.True(best > income * 0.999, $"Two {board.Get(kind[0])!.Id}: {income:N0} an hour become {best:N0}.");
        }
    }
}
