using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>A look into the simulated player's buildings.</summary>
public sealed class InspectTests
{
    /// <summary>In "pictures" beside the test program: front and back of what a building's panel says.</summary>
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(800, 600)]
    [InlineData(720, 1280)]
    public void ABuildingSaysWhatItDoes(int width, int height)
    {
        var pictures = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "pictures")).FullName;
        using var folder = new CityFolder(PlayedCity.Day4);
        DataFolder.Use(folder.Path);
        using var host = new WindowHost("Inspect", width, height);
        PlayedGame.Begin(() => host.Run(1));
        PlayedGame.CloseAll(() => host.Run(30));
        foreach (var (kind, tile) in FindBuildings())
        {
            GameboardInputSystem.Instance.Inspect(tile);
            Wait(1.5f);
            Take(kind);
            UIContext.Instance.PanelRoot!.GetBelow<InspectBuildingViewModel>()!.ShowInfo();
            Wait(0.6f);
            Take(kind + "-back");
            PlayedGame.CloseAll(() => Wait(0.5f));
        }

        void Take(string name) => Assert.True(host.Capture(Path.Combine(pictures, $"inspect-{name}-{width}x{height}.png")));

        void Wait(float seconds)
        {
            for (var end = Clock.Game + seconds; Clock.Game < end;)
            {
                host.Run(1);
            }
        }
    }

    /// <summary>One of each kind.</summary>
    private static IEnumerable<(string Kind, TileCoordinates Tile)> FindBuildings()
    {
        var board = GameboardModel.Instance;
        return from index in board.Buildings
               where board.Land.IsUnlocked(index) && board.Get(index) is { Offset: TileReference.O, IsUnderConstruction: false }
               let building = ProtoBuilding.Find(ModelRoot.Instance.ProtoDB, board.Get(index)!.Id)
               group index by InspectBuildingViewModel.GetBuildingKey(building) into kind
               select (kind.Key, new TileCoordinates(kind.First()));
    }
}
