/*
 * Tables the transactions that earn and spend: tapped coins, hourly income, coins bought with
 * Cash, and projects paid for with points. Each case starts from the amounts in CityWorld, 1000
 * Coin, 20 Cash and 130 EPGreen, unless Given changes them, and Then compares the balance left
 * over. Pair and Bank build the arguments, while Earn sets up a city with a known income. Where a
 * transaction appears both with and without a failure type, the two cases mark the border between
 * them.
 */
using static Rules.Tests.Transactions.CityWorld;
using static TransactionSystem.TransactionResultType;

namespace Rules.Tests.Transactions;

/// <summary>Income, banks, coins for cash, and projects.</summary>
internal static class EconomyCases
{
    /// <summary>
    /// Converting 250 coins at 100 per Cash takes 2.5, rounded up to 3, so 20 Cash become 17. Pond
    /// needs 100 points: finishing it empties all 130, while 99, after taking off 31, are refused.
    /// Rushing with 97 points fills them up to 100 for 60 coins; with nothing missing it still
    /// costs 1 coin, so an empty purse is refused even then. A negative amount of coins ends as
    /// Exception, while a far too large one gives InvalidQuantity.
    /// </summary>
    public static readonly TransactionCase[] All =
    [
        new(new CollectCityCurrency(City, CollectCityCurrency.CollectReason.BALLOON_TAP, [Pair("Coin", 30), Pair("", 5)], Now))
        {
            Then = (b => (b.Amount("Coin"), b.Flags["has_tapped_balloon"], b.Cities[City].LastBankTime.Value), (1030, 1, Now)),
        },
        new(new CollectCityCurrency(City, default, [Pair("Coin", -1)], Now), TransactionResultType.Exception),
        new(new CollectCityCurrency("nowhere", default, [], Now), UnknownCity),
        new(new CollectCityCurrency(City, default, [Pair("Coin", 2_000_000_000)], Now), InvalidQuantity),

        // A building keeps the coins, a road pays them with all that waited there.
        new(new BankTapToCollectCurrency(City, default, [Bank(0, 0, 30), Bank(1, 0, 8)], Now))
        {
            Given = b =>
            {
                // The house keeps its 30 coins waiting on the tile, so it is the single entry left
                // in TapToCollect and the wallet does not get them.
                b.Put(0, 0, "House1");
                b.Put(1, 0, "Road");
                // The road pays out the 2 coins that waited here with the 8 of the transaction,
                // 1000 to 1010. The unknown currency does not stop the payment, and the road's
                // entry is gone afterwards.
                var bank = new TapToCollectData { Payload = { ["Coin"] = 2, ["gone"] = 1 } };
                b.Cities[City].TapToCollect[At(1, 0)] = bank;
            },
            Then = (b => (b.Cities[City].TapToCollect.Single().Value.Payload["Coin"], b.Amount("Coin")), (30, 1010)),
        },
        new(new BankTapToCollectCurrency("nowhere", default, [Bank(0, 0, 30)], Now), UnknownCity),

        new(new CollectTapToCollectCurrency(City, TileCoordinates.zero, Now))
        {
            Given = b => b.Cities[City].TapToCollect[At(0, 0)] = new TapToCollectData { Payload = { ["EPGreen"] = 6 } },
            Then = (b => (b.Amount("EPGreen"), b.Cities[City].TapToCollect.Count, b.DiscoveredIds.Contains("EPGreen")), (136, 0, true)),
        },
        new(new CollectTapToCollectCurrency("nowhere", TileCoordinates.zero, Now), UnknownCity),

        new(new SetCityCurrencyPerHour(City, [Pair("Coin", 90)], Now)) { Then = (b => b.Cities[City].AverageCurrencyPerHour["Coin"], 90) },
        new(new SetCityCurrencyPerHour("nowhere", [], Now), UnknownCity),

        new(new CollectBank(City, Now))
        {
            Given = b => Earn(b, Now.AddMinutes(-90)),
            Then = (b => (b.Amount("Coin"), b.Amount("EPGreen"), b.Cities[City].LastBankTime.Value), (1150, 131, Now)),
        },
        new(new CollectBank(City, Now)) { Given = b => Earn(b, default), Then = (b => (b.Amount("Coin"), b.Cities[City].LastBankTime.Value), (1000, Now)) },

        new(new AcceptOutOfCoin(AcceptOutOfCoinType.ConvertExactAmount, 250, Now)) { Then = (b => (b.Amount("Coin"), b.Amount("Cash")), (1250, 17)) },
        new(new AcceptOutOfCoin(AcceptOutOfCoinType.FillWallet, 0, Now), InvalidPurchase),
        new(new AcceptOutOfCoin((AcceptOutOfCoinType)2, 1, Now), InvalidPurchase),

        // All points go, the disabled project is passed over.
        new(new CompleteProject("parks", "pond", Now))
        {
            Then = (b => (b.Amount("EPGreen"), b.Amount("Cash"), b.ProjectScheduleProgress["parks"], b.NewProjects["parks"]), (0, 23, 2, Now)),
        },
        new(new CompleteProject("parks", "zoo", Now), InvalidEnhancementIndex),
        new(new CompleteProject("parks", "zoo", Now), NotEnoughCityScore) { Given = b => b.ProjectScheduleProgress["parks"] = 2 },
        new(new CompleteProject("parks", "pond", Now), NotEnoughCurrency) { Given = b => b.Wallet.GetCurrency("EPGreen").DecrementAmount(31, null) },

        new(new RushProject("parks", "pond", Now))
        {
            Given = b => b.Wallet.GetCurrency("EPGreen").DecrementAmount(33, null),
            Then = (b => (b.Amount("EPGreen"), b.Amount("Coin")), (100, 940)),
        },
        new(new RushProject("parks", "pond", Now)) { Then = (b => (b.Amount("EPGreen"), b.Amount("Coin")), (130, 999)) },
        new(new RushProject("parks", "pond", Now), NotEnoughCurrency) { Given = b => b.Wallet.GetCurrency("Coin").DecrementAmount(1000, null) },

        new(new ViewProject(Now, "parks")) { Given = b => b.NewProjects["parks"] = Now, Then = (b => b.NewProjects.Count, 0) },
        new(new ViewProject(Now, "zoos"), UnknownProtoDataID),
    ];

    private static CurrencyPair Pair(string id, int amount) => new() { Id = id, Amount = amount };

    /// <summary>
    /// Describes one tapped tile and its coins; the cases send a building and a road together in
    /// one list.
    /// </summary>
    private static ModifyTapToCollectBankAction Bank(int x, int z, int coins) => new() { X = x, Z = z, Payload = [Pair("Coin", coins)] };

    /// <summary>
    /// Gives the city an hourly income of 100 Coin and 1 EPGreen, counted from the given time.
    /// Ninety minutes earn 150 coins and 1.5 points, of which the half is dropped: 1150 and 131.
    /// With a default time nothing is paid, but the bank time still moves to Now, so counting
    /// starts there.
    /// </summary>
    private static void Earn(PlayerBlob blob, DateTimeOffset since)
    {
        var city = blob.Cities[City];
        city.LastBankTime.Value = since;
        (city.AverageCurrencyPerHour["Coin"], city.AverageCurrencyPerHour["EPGreen"]) = (100, 1);
    }
}
