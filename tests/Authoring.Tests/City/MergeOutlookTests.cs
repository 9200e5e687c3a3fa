using Quarn.Core.QLogger;
using Spirefold.Authoring.Play;

namespace Spirefold.Authoring.City;

/// <summary>Merges in played cities, where no two places have the same visitors.</summary>
public sealed class MergeOutlookTests : IDisposable
{
    private readonly Config logging = Config.Current;

    public MergeOutlookTests() => Config.Current = new Config(Array.Empty<Config.LogConfig>());

    public void Dispose() => Config.Current = logging;

    /// <summary>Whichever of two is dragged onto the other. Only a lonely place may cost a little.</summary>
    [Theory]
    [InlineData(PlayedCity.Hour1)]
    [InlineData(PlayedCity.Day4)]
    [InlineData(PlayedCity.Week4)]
    public void AMergeMakesNoCityPoorer(string name)
    {
        var database = GameData.Read();
        var city = new CitySystems(database, new PracticeDevice(database, new DateTimeOffset(2026, 4, 1, 12, 0, 0, TimeSpan.Zero), PlayedCity.Read(name)));
        city.GameboardModel.Start();
        var board = city.GameboardModel;
        city.CityEconomy.Recalculate(board, doItLater: false);
        var income = city.CityEconomy.Rates[Currencies.Coin];
        int[][] pairs =
        [
            .. from kind in board.FindMergeableBuildings(long.MaxValue).GroupBy(i => board.Get(i)!.Id)
               from onto in kind.Order().Take(6)
               from dragged in kind.Order().Take(6)
               where dragged != onto
               select new[] { onto, dragged },
        ];
        var changes = pairs.Select(pair => MergeOutlook.FindIncome(database, city.FeatureMonitoringSystem, board, pair) / income).ToArray();

        Assert.NotEmpty(changes);
        Assert.True(changes.Min() > 0.99, $"A merge leaves {changes.Min():P1} of what the city earned.");
        Assert.InRange(changes.Count(static c => c < 0.999), 0, changes.Length / 20);
    }
}
