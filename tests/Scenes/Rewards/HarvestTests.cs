/*
 * Follows project points through three places: the bank of a building in TapToCollectData, the
 * saved wallet, and the number on the project's card. They enter the bank by a car or directly
 * through Earn. A tap on the marker above the building moves them into the save, and the card
 * follows when the icons arrive. Host and Game come from TownTests, and the city is paused before
 * sums are compared.
 */
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Project points, from the car that brings them to the card that counts them.</summary>
public sealed class HarvestTests() : TownTests(PlayedCity.Hour1)
{
    private const string Points = "EPYellow";
    private const int Bubbles = 10;
    private const int InEach = 2;

    private static GameboardModel Board => Game.GameboardModel;

    /// <summary>
    /// Other markers use the same picks, so those for earnings are told by their collect icon.
    /// </summary>
    private static IEnumerable<GuitarPick> Earnings => GuitarPick.All.Where(static p => p.SceneObject.GetBelow<BuildingCollectIconViewModel>() is not null);

    [Fact]
    public void ACarBringsPointsAndATapTakesThemToTheirCard()
    {
        // A finished building with an empty bank, so that its entry appearing means the load has
        // arrived.
        var index = Board.Buildings.First(static i => Board.Get(i) is { IsUnderConstruction: false } && !Board.TapToCollectData.ContainsKey(i));
        var load = new GrantPayload();
        load.Begin(Game.CitySim, index, index, null);
        load.Add(Points, 3);
        load.TimelineAction();
        // The car needs time on the road, twenty seconds at most. If it doesn't come, the lookup
        // in the bank below fails the test.
        for (var i = 0; !Board.TapToCollectData.ContainsKey(index) && i < 20; i++)
        {
            Host.StepSeconds(1);
        }

        // Not earlier, as the car drives only while the city runs.
        Game.CitySim.Pause();
        // The amount is read from the bank and not taken to be 3, since the city was running and
        // may have added to it.
        var (before, amount) = (Saved(Points), Board.TapToCollectData[index][Points]);
        Assert.Equal(before, ShownOnCard(Points));

        // A tap needs the bubble on the screen, so the camera goes there first.
        Look(index);
        Host.Player.Tap(Earnings.Single(p => p.Owner!.Get<BuildingCollectDataController>()!.Index == index).Content!);
        Host.StepSeconds(0.4);
        // After 0.4 seconds the icons are still flying, and the card keeps the old number.
        Assert.Equal(before, ShownOnCard(Points));
        Host.StepSeconds(2);
        Assert.Equal(before + amount, Saved(Points));
        Assert.Equal(before + amount, ShownOnCard(Points));
        Assert.False(Board.TapToCollectData.ContainsKey(index));
    }

    /// <summary>Twice, since bubbles are used again.</summary>
    [Fact]
    public void ManyBubblesTappedQuicklyAllCount()
    {
        Game.CitySim.Pause();
        Game.ProjectMonitoringSystem.Projects.Values.Single(static p => p.ItemId == Points).Project!.Points = 1_000;
        var houses = Board.Buildings.Where(static i => Board.Get(i) is { IsUnderConstruction: false } && !Board.TapToCollectData.ContainsKey(i)).Take(Bubbles).ToArray();
        for (var round = 0; round < 2; round++)
        {
            var before = Saved(Points);
            Earn(houses);
            foreach (var house in houses)
            {
                Game.BuildingGuitarPicks.HandleClick(new TileCoordinates(house));
                // The second click finds the bank emptied by the first and must not pay again: ten
                // houses with 2 each make 20 a round, not 40.
                Game.BuildingGuitarPicks.HandleClick(new TileCoordinates(house));
                // Shorter than a flight, so the icons of several houses are in the air together.
                Host.StepSeconds(0.1);
            }

            Host.StepSeconds(2);
            Assert.Equal(before + (Bubbles * InEach), Saved(Points));
            Assert.Equal(Saved(Points), ShownOnCard(Points));
            Assert.DoesNotContain(houses, Board.TapToCollectData.ContainsKey);
        }

        // No icon may be left over from either round.
        Assert.Empty(UIContext.Instance.DooberRoot!.Transform.Children);
    }

    [Fact]
    public void ABuildingHasOneMarkerAndWhatIsLessImportantWaits()
    {
        Game.CitySim.Pause();
        var house = Board.Buildings.First(static i => Board.Get(i) is { IsUnderConstruction: false } && !Board.TapToCollectData.ContainsKey(i));
        Earn([house]);
        Assert.NotNull(Over(house).Owner!.Get<BuildingCollectDataController>());

        // A visit outranks earnings, so its marker takes the place of the bubble.
        Board.VisitData[house] = [new TileVisit(7, "")];
        Host.Step(2);
        Assert.NotNull(Over(house).Owner!.Get<VisitDataController>());

        Board.VisitData.Remove(house);
        Host.Step(2);
        // The bubble comes back with its full amount, so waiting has cost nothing.
        Assert.Equal(InEach, Over(house).SceneObject.GetBelow<BuildingCollectIconViewModel>()!.GetAmount);
    }

    /// <summary>
    /// Single is a check in itself: no marker or a second one over the building throws.
    /// </summary>
    private static GuitarPick Over(int index) => GuitarPick.All.Single(p => p.Owner!.Name == "BuildingPickHandle" && p.Owner.Transform.ToTileCoordinates().index == index);

    private static int Saved(string currency) => Game.LocalPlayerInfo.Blob.Wallet.GetCurrency(currency).GetAmount();

    private static int ShownOnCard(string currency)
    {
        var schedule = Game.ProtoDB.EnumerateDataByType<ProtoProjectSchedule>().First(s => s.Currency == currency).id;
        var card = UIContext.Instance.HUDRoot!.GetAllBelow<HUDProjectCardViewModel>().Single(c => c.ProjectScheduleId == schedule);
        // The card reads like "12/50", and the part before the slash is the player's number.
        return int.Parse(card.ProgressText.Split('/')[0]);
    }

    private void Look(int index)
    {
        var coord = new TileCoordinates(index);
        Game.GameboardCameraSystem.SetCameraFocus(new Vector2(coord.x, coord.y));
        Host.StepSeconds(1);
    }

    /// <summary>
    /// Fills the banks without a car, in one transaction for all the houses. The half second
    /// afterwards lets the bubbles appear before anyone taps them.
    /// </summary>
    private void Earn(int[] houses)
    {
        var payloads = houses.Select(static h => new ModifyTapToCollectBankAction { Coord = new(h), Payload = [new CurrencyPair { Id = Points, Amount = InEach }] });
        Host.Run(() => Game.TransactionProcessor.CommitAsync(new BankTapToCollectCurrency(
            Board.CityId.Value, BankTapToCollectCurrency.CollectReason.NORMAL, [.. payloads], Game.TimeContext.UtcNow)));
        Host.StepSeconds(0.5);
    }
}
