using System.Numerics;
using Spirefold.Engine;
using Spirefold.Engine.Tests;

namespace Spirefold.Scenes;

/// <summary>Plays with the real mouse, and leaves the story in "pictures" beside the test program.</summary>
public sealed class MergePictures : IDisposable
{
    private const string Title = "Merging";

    private static readonly string Folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "pictures")).FullName;

    private readonly WindowHost host;
    private readonly RealHands hands;

    public MergePictures()
    {
        DataFolder.Use(Directory.CreateTempSubdirectory("merging").FullName);
        PlayedCity.PutInto(DataFolder.Path, PlayedCity.Day4);
        host = new WindowHost(Title, 1600, 900);
        hands = new RealHands(host, Title);
        PlayedGame.Begin(() => host.Run(1));

        // What was earned meanwhile.
        while (ToDoList.Controller is ModalController greeting)
        {
            greeting.Close();
            host.Run(30);
        }

        // Each picture takes a while. What moves in them waits for that.
        Clock.MaxDelta = 1 / 60f;
    }

    private static GameboardModel Board => GameboardModel.Instance;

    public void Dispose() => host.Dispose();

    [Fact]
    public void AMergeOfFive_FromHoldToBurst()
    {
        var (house, group) = MergeTests.FindFive();
        Look(group, 0.75f);
        Take("merge-0");
        Hold(house);
        Take("merge-1-lifted");
        hands.MoveTo(Vector2.Lerp(OnScreen(house), OnScreen(group), 0.5f));
        Take("merge-2-dragged");
        hands.MoveTo(OnScreen(group));
        host.Run(40);
        Take("merge-3-over-the-group");
        hands.Lift();
        for (var i = 0; i < 24; i++)
        {
            host.Run(5);
            Take($"merge-4-{i:00}");
        }
    }

    [Fact]
    public void ToolsAndTray()
    {
        var houses = Board.Buildings.Select(static i => new TileCoordinates(i)).ToArray();
        var held = houses.First(static t => Board.Get(t)!.Id == "BuildingHomeBasic_1");
        var other = houses.Where(static t => Board.Get(t)!.Id == "BuildingShop_1").MinBy(t => (t - held).sqrMagnitude);
        Look(held, 0.8f);
        Hold(held);
        Carry(held, other);
        Take("merge-swap-over");
        hands.Lift();
        host.Run(50);
        Take("merge-swap-rests");
        ToDoList.Controller!.OnBackButton();
        host.Run(20);

        Hold(held);
        var road = Board.Roads.MinBy(t => (t - held).sqrMagnitude);
        Carry(held, road);
        Take("merge-blocked-over");
        hands.Lift();
        host.Run(50);
        Take("merge-blocked-rests");
        ToDoList.Controller!.OnBackButton();
        host.Run(20);

        foreach (var house in houses.DistinctBy(static t => Board.Get(t)!.Id).Take(12))
        {
            BuildModeModel.Instance.StoreBuilding(house.index, null);
            host.Run(4);
        }

        MergeController.ShowStorage();
        host.Run(60);
        Take("storage");
        var cell = UIContext.Instance.Storage!.GetAllBelow<BuildingStorageDraggableAssetViewModel>()[2].SceneObject;
        hands.MoveTo(HeadlessInput.Find(cell));
        hands.Press();
        hands.MoveTo(HeadlessInput.Find(cell) + new Vector2(0, 60));
        Take("storage-drawn");
        hands.MoveTo(new Vector2(800, 450));
        hands.MoveTo(new Vector2(820, 470));
        host.Run(20);
        Take("storage-held");
        hands.Lift();
        host.Run(40);
        Take("storage-rests");
    }

    private void Hold(TileCoordinates building)
    {
        hands.MoveTo(OnScreen(building));
        hands.Press();
        host.Run(12);
        Assert.NotNull(MergeHandleViewModel.activeHandle);
    }

    private void Carry(TileCoordinates from, TileCoordinates to)
    {
        hands.MoveTo(Vector2.Lerp(OnScreen(from), OnScreen(to), 0.5f));
        hands.MoveTo(OnScreen(to));
        host.Run(30);
    }

    private static Vector2 OnScreen(TileCoordinates tile)
    {
        var point = UIContext.Instance.CityCamera!.WorldToScreen(new Vector3(tile.x + 0.5f, 0, tile.y + 0.5f));
        return new Vector2(point.X, point.Y);
    }

    private void Look(TileCoordinates place, float zoom)
    {
        GameboardCameraSystem.Instance.SetCameraFocus(new Vector2(place.x, place.y));
        GameboardCameraSystem.Instance.Zoom.Value = zoom;
        host.Run(60);
    }

    private void Take(string name) => Assert.True(host.Capture(Path.Combine(Folder, name + ".png")));
}
