using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Draws the markers over the new player's village, in "pictures" beside the test program.</summary>
public sealed class MarkerPictures
{
    private static readonly string Folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "pictures")).FullName;

    [Fact]
    public void EveryMarker_NearAndFar()
    {
        using var host = new WindowHost("Markers", 1280, 720);
        PlayedGame.Begin(() => host.Run(1));
        var board = ModelRoot.Instance.GameboardModel;
        var houses = board.Buildings.Where(i => board.Get(i) is { IsUnderConstruction: false }).ToArray();
        board.GetTapToCollectObservable(houses[0])[PlayerBlob.Inventory_EP_TravelTrade_ID] = 7;
        board.GetTapToCollectObservable(houses[1])[PlayerBlob.Inventory_EP_CultureEd_ID] = 12;
        board.GetTapToCollectObservable(houses[1])[PlayerBlob.CurrencyCoinId] = 1_250;
        board.VisitData[houses[2]] = [new TileVisit(7, "")];
        var rates = new Dictionary<string, float> { [PlayerBlob.CurrencyCoinId] = 120 };
        board.AddEconomyDelta!(houses[3], rates, new CityEconomy.CombinedEconomyModifier(0, 0.25f, false), true);
        board.AddEconomyDelta!(houses[4], rates, new CityEconomy.CombinedEconomyModifier(0, 0, true), true);
        var camera = ModelRoot.Instance.GameboardCameraSystem;
        var (coord, far) = (new TileCoordinates(houses[0]), camera.Zoom.Value);
        camera.SetCameraFocus(new Vector2(coord.x + 2, coord.y + 1));
        foreach (var (name, zoom) in new[] { ("markers-far", far), ("markers-near", 0.85f) })
        {
            camera.Zoom.Value = zoom;
            host.Run(60);
            Assert.True(host.Capture(Path.Combine(Folder, name + ".png")));
        }

        ModelRoot.Instance.BuildingGuitarPicks.HandleClick(new TileCoordinates(houses[1]));
        host.Run(12);
        Assert.True(host.Capture(Path.Combine(Folder, "markers-collected.png")));
    }

    [Fact]
    public void Signs_BeforeAndAfterTheyCanBeTaken()
    {
        using var host = new WindowHost("Signs", 1280, 720);
        PlayedGame.Begin(() => host.Run(1));
        var (game, camera) = (ModelRoot.Instance, ModelRoot.Instance.GameboardCameraSystem);
        var next = new TileCoordinates(game.LandSubdivisionSystem.ActiveSigns.MinBy(i => game.LandSubdivisionSystem.GetSubdivision(new TileCoordinates(i))!.UnlockAmount));
        camera.SetCameraFocus(new Vector2(next.x + 2, next.y - 1));
        foreach (var (name, score) in new[] { ("signs-closed", 0), ("signs-ready", 150) })
        {
            game.CityScoreMonitoringSystem.CityScore.Value += score;
            host.Run(30);
            (ToDoList.Controller as GenericForcedDialogController)?.OnBackButton();
            host.Run(90);
            Assert.True(host.Capture(Path.Combine(Folder, name + ".png")));
        }
    }
}
