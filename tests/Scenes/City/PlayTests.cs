using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Plays the whole game with mouse and keys.</summary>
public sealed class PlayTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public PlayTests() => PlayedGame.Begin(() => host.Step());

    private static ModelRoot Game => ModelRoot.Instance;

    private static IEnumerable<GuitarPick> Earnings => GuitarPick.All.Where(static p => p.SceneObject.GetBelow<BuildingCollectIconViewModel>() is not null);

    public void Dispose() => host.Dispose();

    [Fact]
    public void EarningsWaitInABubbleAndATapBringsThemHome()
    {
        var board = Game.GameboardModel;
        var house = FindHouse();
        Earn(house, PlayerBlob.Inventory_EP_TravelTrade_ID, 7);
        host.StepSeconds(1);
        var pin = Assert.Single(Earnings);
        Assert.Equal(7, pin.SceneObject.GetBelow<BuildingCollectIconViewModel>()!.GetAmount);

        host.Player.Tap(pin.Content!);
        host.StepSeconds(3);
        Assert.Equal(7, Game.LocalPlayerInfo.Blob.Wallet.GetCurrency(PlayerBlob.Inventory_EP_TravelTrade_ID).GetAmount());
        Assert.Empty(board.TapToCollectData);
        Assert.Empty(Earnings);
    }

    [Fact]
    public void EarningsThatWereRefusedWaitOn()
    {
        var board = Game.GameboardModel;
        var house = FindHouse();
        Earn(house, PlayerBlob.Inventory_EP_TravelTrade_ID, 7);
        host.StepSeconds(1);
        var city = board.CityId.Value;
        board.CityId.Value = "elsewhere";
        host.Player.Tap(Assert.Single(Earnings).Content!);
        host.StepSeconds(3);
        Assert.Equal(7, board.TapToCollectData[house.index][PlayerBlob.Inventory_EP_TravelTrade_ID]);

        board.CityId.Value = city;
        host.Player.Tap(Assert.Single(Earnings).Content!);
        host.StepSeconds(3);
        Assert.Equal(7, Game.LocalPlayerInfo.Blob.Wallet.GetCurrency(PlayerBlob.Inventory_EP_TravelTrade_ID).GetAmount());
        Assert.Empty(Earnings);
    }

    [Fact]
    public void EscapeAsksWhetherToQuitAndTakesTheQuestionBack()
    {
        host.Player.Strike(Key.Escape);
        host.StepSeconds(0.5);
        Assert.IsType<ExitGameController>(ToDoList.OuterController);
        host.Player.Strike(Key.Escape);
        host.StepSeconds(0.5);
        Assert.Null(ToDoList.OuterController);
    }

    [Fact]
    public void MouseMovesZoomsAndTurnsTheCityAndAHeldBuildingIsPickedUp()
    {
        var camera = Game.GameboardCameraSystem;
        var (focus, zoom, yaw, pitch) = (camera.FocusPoint.Value, camera.Zoom.Value, camera.Yaw.Value, camera.Pitch.Value);
        var ground = new Vector2(400, 250);
        host.Player.Drag(ground, ground + new Vector2(120, 0));
        host.StepSeconds(1);
        Assert.NotEqual(focus, camera.FocusPoint.Value);

        host.Player.Scroll(ground, 2);
        host.StepSeconds(1);
        Assert.True(camera.Zoom.Value > zoom + 0.1f);

        host.Player.Turn(ground, ground + new Vector2(100, 60));
        Assert.True(MathF.Abs(camera.Yaw.Value - yaw) > 5 && MathF.Abs(camera.Pitch.Value - pitch) > 2);

        var (taps, lifted) = (new List<TileCoordinates>(), new List<TileCoordinates>());
        var input = Game.GameboardInputSystem;
        input.OnClick += taps.Add;
        input.OnPickedUp += lifted.Add;
        var house = FindHouse();
        camera.SetCameraFocus(new Vector2(house.x, house.y));
        host.StepSeconds(1);
        var place = HeadlessInput.Find(Game.GameboardModel.GetBuilding!(house)!.SceneObject);
        host.Player.Tap(place);
        Assert.Equal([house], taps);
        Assert.Empty(lifted);

        host.Player.Press(place);
        host.StepSeconds(0.2);
        host.Player.Lift();
        Assert.Equal([house], lifted);
        Assert.Equal(0, input.HoldPercent.Value);
    }

    private static TileCoordinates FindHouse() =>
        new(Game.GameboardModel.Buildings.First(static i => Game.GameboardModel.Get(i) is { IsUnderConstruction: false }));

    private void Earn(TileCoordinates house, string currencyId, int amount) => host.Run(() => Game.TransactionProcessor.CommitAsync(new BankTapToCollectCurrency(
        Game.GameboardModel.CityId.Value,
        BankTapToCollectCurrency.CollectReason.NORMAL,
        [new ModifyTapToCollectBankAction { Coord = house, Payload = [new CurrencyPair { Id = currencyId, Amount = amount }] }],
        Game.TimeContext.UtcNow)));
}
