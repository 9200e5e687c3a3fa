using Quarn.Core.QLogger;
using Spirefold.Authoring.Play;

namespace Spirefold.Authoring.City;

/// <summary>What is shown of a city and its player while the saved game goes its own way.</summary>
public sealed class ShownCityTests : IDisposable
{
    private static readonly DateTimeOffset Now = new(2026, 4, 1, 12, 0, 0, TimeSpan.Zero);

    private readonly Config logging = Config.Current;
    private readonly ProtoDatabase database = GameData.Read();
    private readonly PracticeDevice device;
    private readonly CitySystems city;

    public ShownCityTests()
    {
        Config.Current = new Config(Array.Empty<Config.LogConfig>());
        device = new PracticeDevice(database, Now, PlayedCity.Read(PlayedCity.Day4));
        city = new CitySystems(database, device);
        Board.Start();
    }

    private GameboardModel Board => city.GameboardModel;

    private int ShownCoins => Board.GetWalletCurrency(PlayerBlob.CurrencyCoinId).GetFreeAmount();

    private int SavedCoins => device.LocalBlob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId).GetFreeAmount();

    public void Dispose() => Config.Current = logging;

    [Fact]
    public void AVisitShowsTheOtherPlayersCityAndLeavesTheOwnOneAsItWas()
    {
        var host = new PracticeDevice(database, Now, PlayedCity.Read(PlayedCity.Hour1)).LocalBlob;
        var (homes, coins, roads) = (Board.Buildings.Order().ToArray(), ShownCoins, Board.Roads.Count);
        var id = Board.CityId.Value!;

        Board.Visit(host, id, host.Cities[id], GameboardModel.VisitModeType.Neighbor);
        Assert.Equal(host.Cities[id].TileDict.Count, Board.Data!.Count);
        Assert.Equal(host.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId).GetFreeAmount(), ShownCoins);
        Assert.NotEqual(homes, Board.Buildings.Order());

        Board.EndVisit();
        Assert.Equal(homes, Board.Buildings.Order());
        Assert.Equal((coins, roads), (ShownCoins, Board.Roads.Count));
    }

    [Fact]
    public void EarningsWaitWhileTheyAreBankedAndAreCountedOnce()
    {
        device.LocalBlob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId).DecrementAmount(5, new CurrencyChangeFields());
        var coins = ShownCoins;
        Board.PauseGoldAccumulation();
        Board.PauseGoldAccumulation();
        Board.AddCurrency(PlayerBlob.CurrencyCoinId, 3);
        Board.UnpauseGoldAccumulation();
        Assert.Equal(coins, ShownCoins);

        Board.UnpauseGoldAccumulation();
        Assert.Equal((coins + 3, coins), (ShownCoins, SavedCoins));
    }

    [Fact]
    public void AFrozenCounterShowsWhatWasSpentWhenTheLastOneThawsIt()
    {
        var coins = ShownCoins;
        Board.FreezeWallet();
        Board.FreezeWallet();
        device.LocalBlob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId).DecrementAmount(5, new CurrencyChangeFields());
        Board.ThawWallet();
        Assert.Equal((coins, coins - 5), (ShownCoins, SavedCoins));

        Board.ThawWallet();
        Assert.Equal(SavedCoins, ShownCoins);
    }
}
