/*
 * Compares two numbers for one currency: Saved, from the wallet in the save, and Shown, from the
 * wallet that the counters follow. A grant raises the first at once, while the second is held back
 * and catches up as the icons land. The tests that count money pause the city first, so that its
 * income doesn't mix in. The last test is about the place of the counters only.
 */
using Spirefold.Authoring.Screens;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Money that was granted is seen to arrive, coin by coin, and in the end the counter says what the saved game says.</summary>
public sealed class CollectTests : IDisposable
{
    /// <summary>
    /// Divides evenly among the five icons of the held counter, 12 for each.
    /// </summary>
    private const int Granted = 60;

    // The purse of that city is full of coins already.
    private const string Points = "EPYellow";

    // A new player's lessons open the counters first.
    private readonly HeadlessHost host = PlayedGame.Open(PlayedCity.Minute10);

    private static int Saved(string currency) => LocalPlayerInfo.Instance.Blob.Wallet.GetCurrency(currency).GetAmount();

    private static int Shown(string currency) => GameboardModel.Instance.GetWalletCurrency(currency).GetAmount();

    public void Dispose() => host.Dispose();

    /// <summary>
    /// The empty answer stands for a card that is closed by code, without the player.
    /// </summary>
    [Theory]
    [InlineData(Points, "Collect")]
    [InlineData(Points, "Escape")]
    [InlineData(Points, "")]
    [InlineData(PlayerBlob.CurrencyCashId, "Collect")]
    public void TheCardWaitsForThePlayerAndThenTheCounterFollowsTheCoinsAndAgreesWithTheSave(string currency, string answer)
    {
        ModelRoot.Instance.CitySim.Pause();
        var before = Shown(currency);
        Assert.Equal(Saved(currency), before);
        // Must come before the grant, or the counter would jump to the new sum before the card is
        // answered.
        ModelRoot.Instance.GameboardModel.FreezeWallet();
        LocalPlayerInfo.Instance.Blob.Wallet.GetCurrency(currency).IncrementFreeAmount(Granted, new CurrencyChangeFields(), ignoreMax: false);

        CollectGenericController.Show(new() { [currency] = Granted });
        host.StepSeconds(10);
        // Ten seconds without an answer change nothing, though the save has the money already.
        Assert.Equal(before, Shown(currency));
        var card = Assert.IsType<CollectGenericController>(ToDoList.Controller);
        switch (answer)
        {
            case "Collect":
                host.Player.Tap(card.EnabledUI!.First().SceneObject.GetAllBelow<BasicButton>().First(b => b.SceneObject.GetBelow<Label>()?.Text == answer).SceneObject);
                break;
            case "Escape":
                host.Player.Strike(Key.Escape);
                break;
            default:
                // Something else ends it.
                card.Close();
                break;
        }

        // Keeps each different value once. The largest shows that the counter reached the full sum
        // and never went past it.
        var seen = new SortedSet<int>();
        for (var i = 0; i < 300; i++)
        {
            host.Step();
            seen.Add(Shown(currency));
        }

        Assert.Equal(before + Granted, seen.Max);
        Assert.Equal(Saved(currency), Shown(currency));
        // Checked both ways: an answered card must show more than five values, coin by coin, and a
        // card closed by code at most five, such as the old sum and the new one.
        Assert.Equal(answer.Length > 0, seen.Count > 5);
        Assert.Null(ToDoList.Controller as ModalController);
    }

    /// <summary>Only from five minutes on a card tells about it. Before that the coins fly by themselves.</summary>
    [Fact]
    public void AShortBreakIsPaidToo()
    {
        // What the card of a long absence has paid is still on its way.
        host.StepSeconds(6);
        ModelRoot.Instance.CitySim.Pause();
        // Empties what has gathered so far, so that only the pretended absence is left to pay.
        ModelRoot.Instance.CitySim.CollectAccumulatedGold();
        var anHour = GameboardModel.Instance.City.Value!.AverageCurrencyPerHour[PlayerBlob.CurrencyCoinId];
        host.Run(static () => Gift.Give(static () =>
        {
            LocalPlayerInfo.Instance.Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId).LoadData(0, 0, 100_000);
            // A hundred seconds is well below the five minutes from which a card appears.
            GameboardModel.Instance.City.Value!.LastBankTime.Value = ModelRoot.Instance.TimeContext.UtcNow - TimeSpan.FromSeconds(100);
        }));
        host.StepSeconds(0.2);
        var paid = 0;
        // Counts the offline payment alone. Other changes to the coins add 0.
        LocalPlayerInfo.Instance.Blob.Wallet.Changed += change => paid += change.ChangeFields?.SourceType == "collect_offline" ? change.AmountAfter - change.AmountBefore : 0;
        GameboardModel.Instance.BankGoldOffline();
        host.StepSeconds(0.5);
        // The payment is under way, but no coin has landed yet. The flying particles in the next
        // check are its proof.
        Assert.Equal(0, Shown(PlayerBlob.CurrencyCoinId));
        Assert.Contains(UIContext.Instance.DooberRoot!.GetAllBelow<ParticleSystem>(), static p => p.Target != null);
        host.StepSeconds(6);
        Assert.Equal(Saved(PlayerBlob.CurrencyCoinId), Shown(PlayerBlob.CurrencyCoinId));
        // At 3,600 coins an hour the hundred seconds are worth 100, and 95 to 110 pass. The room
        // allows for the time that goes by during the test.
        Assert.InRange(paid, anHour * 95 / 3_600, anHour * 110 / 3_600);
        Assert.Null(ToDoList.Controller);
    }

    [Fact]
    public void ACounterThatIsHeldGrowsWithEachIcon()
    {
        ModelRoot.Instance.CitySim.Pause();
        var totals = ModelRoot.Instance.WalletTotalsHelper;
        var before = totals.GetCount(PlayerBlob.CurrencyCashId);
        LocalPlayerInfo.Instance.Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCashId).IncrementFreeAmount(Granted, new CurrencyChangeFields(), ignoreMax: false);
        var flight = UIContext.Instance.FindDooberParams(PlayerBlob.CurrencyCashId)!
            .Shower(new DooberSpawnParameters { NumDoobersToSpawn = 5, DoobersPerSpawn = 1, DelayBetweenSpawns = 0.1f });
        flight.TempInventoryInfo = (PlayerBlob.CurrencyCashId, Granted);
        // The wallet was raised above, so the helper is told to hold back a sum that is already in
        // it.
        totals.StartTemporaryInventory(flight, alreadyGranted: true);
        // The first value must still be the old one, which shows that the grant is hidden.
        var seen = new List<int> { totals.GetCount(PlayerBlob.CurrencyCashId) };
        totals.CollectionModified += (_, change) => seen.Add(change.SingleValue);
        GameComponent.Instance.StartRoutine(UIContext.Instance.SpawnDoobers(flight));
        host.StepSeconds(4);
        totals.EndTemporaryInventory(flight);
        // Six values exactly: before, then 12, 24, 36, 48 and 60 more. Since the handler still
        // listens when the temporary inventory ends, a further change there would fail the test.
        Assert.Equal(Enumerable.Range(0, 6).Select(i => before + (i * Granted / 5)), seen);
    }

    [Fact]
    public void TheCountersMakeRoomUpwards()
    {
        var counter = UIContext.Instance.HUDRoot!.GetBelow<HudCurrencyTrackingViewModel>()!.Transform;
        var place = counter.Position.Y;

        HUDTween.Hide("TopBar");
        host.StepSeconds(0.15);
        // Caught halfway: the counter is still moving up, and a moment later it is switched off.
        Assert.True(counter.Position.Y > place);
        host.StepSeconds(0.2);
        Assert.False(counter.SceneObject.ActiveInHierarchy);
        HUDTween.Show("TopBar");
        host.StepSeconds(0.4);
        Assert.Equal(place, counter.Position.Y, 0.01f);
    }
}
