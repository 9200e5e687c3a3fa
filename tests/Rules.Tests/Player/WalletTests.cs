/*
 * Checks how a player's wallet adds, caps and spends money and what it reports through Changed. A
 * currency has a free and a paid part, and its maximum limits free additions unless they ask to
 * ignore it. xUnit makes a new instance for each test, so blob and events start fresh. The
 * constructor attaches the listener before a test first asks for a currency, which is why the
 * creation of Coin with 10 is recorded too.
 */
namespace Rules.Tests.Player;

public sealed class WalletTests
{
    private readonly PlayerBlob blob = PlayerTestData.CreateBlob();
    private readonly List<string> events = [];

    public WalletTests() => blob.Wallet.Changed += e => events.Add($"{e.Action} {e.AmountBefore}>{e.AmountAfter} max {e.MaxAmountAfter}");

    /// <summary>
    /// The free part is 10 at the start, 70 of the 200 that still fit under 100, nothing from the
    /// two capped fives, and 5 that ignore the maximum: 85. The two capped fives leave a single
    /// 100&gt;100 event.
    /// </summary>
    [Fact]
    public void TheMaximumCutsWhatIsEarnedButNotWhatIsBought()
    {
        var coins = blob.Wallet.GetCurrency("Coin");
        coins.IncrementPaidAmount(20, null);
        coins.IncrementFreeAmount(200, null, ignoreMax: false);
        coins.IncrementFreeAmount(5, null, ignoreMax: false);
        coins.IncrementFreeAmount(5, null, ignoreMax: false);
        coins.IncrementPaidAmount(5, null);
        coins.IncrementFreeAmount(5, null, ignoreMax: true);
        Assert.Equal((85, 25), (coins.GetFreeAmount(), coins.GetPaidAmount()));
        Assert.Equal(
            [
                "NewCurrency 0>10 max 100", "IncreaseAmount 10>30 max 100", "IncreaseAmount 30>100 max 100", "IncreaseAmount 100>100 max 100",
                "IncreaseAmount 100>105 max 100", "IncreaseAmount 105>110 max 100",
            ],
            events);
    }

    /// <summary>
    /// Spending 5 takes the 3 paid coins and then 2 of the 10 free ones, leaving 8. The refused
    /// calls must not alter that balance.
    /// </summary>
    [Fact]
    public void BoughtMoneyIsSpentFirstAndNeverMoreThanThereIs()
    {
        var coins = blob.Wallet.GetCurrency("Coin");
        coins.IncrementPaidAmount(3, null);
        coins.DecrementAmount(5, null);
        Assert.Equal((8, 0), (coins.GetFreeAmount(), coins.GetPaidAmount()));
        Assert.Throws<InvalidOperationException>(() => coins.DecrementAmount(9, null));
        Assert.Throws<InvalidOperationException>(() => coins.IncrementFreeAmount(-1, null, false));
        Assert.Throws<KeyNotFoundException>(() => blob.Wallet.GetCurrency("Gold"));
        Assert.Equal(8, coins.GetAmount());
    }

    /// <summary>What shows a price asks for the whole purse whenever something in it changes.</summary>
    [Fact]
    public void ListenersCanAskForAnyCurrency()
    {
        var purses = new List<(int Coins, int Gems)>();
        blob.Wallet.Changed += _ => purses.Add((blob.Wallet.GetCurrency("Coin").GetAmount(), blob.Wallet.GetCurrency("Cash").GetAmount()));
        // The first request creates Coin, so the listener asks for Coin while it is being created.
        blob.Wallet.GetCurrency("Coin").IncrementPaidAmount(7, null);
        purses.Clear();

        var other = PlayerTestData.CreateBlob();
        other.Wallet.GetCurrency("Coin").IncrementPaidAmount(20, null);
        other.Wallet.GetCurrency("Cash").IncrementPaidAmount(3, null);
        // Listeners may be called only once all currencies are in place. One called in between
        // would see the new 30 coins beside the old Cash, and Distinct would leave a second pair.
        blob.Wallet.CopyFrom(other.Wallet);
        Assert.Equal([(30, other.Wallet.GetCurrency("Cash").GetAmount())], purses.Distinct());
    }

    /// <summary>
    /// The result tells whether the id was new. The maximum starts at 100, and discovering House1
    /// after House2 must still leave it at 800.
    /// </summary>
    [Fact]
    public void DiscoveringABuildingRaisesTheMaximumToItsOwn()
    {
        Assert.True(blob.AddDiscoveredId(blob.ProtoDB, "House2", "test"));
        Assert.False(blob.AddDiscoveredId(blob.ProtoDB, "House2", "test"));
        blob.AddDiscoveredId(blob.ProtoDB, "House1", "test");
        Assert.Equal(800, blob.Wallet.GetCurrency("Coin").GetMaxAmount());
    }
}
