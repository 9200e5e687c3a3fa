using System.Numerics;
using Spirefold.Authoring.Screens;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>The HUD over the simulated player's cities.</summary>
public sealed class HudTests
{
    private static readonly string[] Parts = ["Wealth", "Rank", "ProjectPanel", "Tools"];

    [Theory]
    [InlineData(PlayedCity.Minute10)]
    [InlineData(PlayedCity.Week4)]
    public void EveryPartHasItsPlaceInEveryWindow(string city)
    {
        using var host = PlayedGame.Open(city);

        // In the narrowest window there is no room for five projects that can all be completed.
        host.Run(static () => Authoring.Screens.Gift.Give(static () => LocalPlayerInfo.Instance.Blob.ExtraCityScore.Value -= GameboardModel.Instance.CityScore.Value / 10));
        var mistakes = new List<string>();
        foreach (var (width, height) in new[] { (1280, 720), (800, 600), (600, 1000), (1920, 1080), (3840, 2160), (1000, 990), (600, 1300) })
        {
            host.Resize(width, height);
            host.StepSeconds(1);
            var hud = UIContext.Instance.HUDRoot!;
            mistakes.AddRange(ScreenCheck.FindMistakes(hud).Concat(FindOverlaps(hud)).Select(m => $"{width} x {height}: {m}"));
        }

        Assert.True(mistakes.Count == 0, string.Join("\n", mistakes));
    }

    [Fact]
    public void AScreenThatNeedsTheirRoomHidesAllTools()
    {
        using var host = PlayedGame.Open(PlayedCity.Week4);
        var tools = GameHelper.FindInChildren(UIContext.Instance.HUDRoot!, "Tools")!.GetAllBelow<HUDTween>(includeInactive: true).ToArray();
        Assert.Contains(tools, static tool => tool.SceneObject.ActiveInHierarchy);

        WholeHud.Take(WholeHud.Tools);
        host.StepSeconds(1);

        Assert.DoesNotContain(tools, static tool => tool.SceneObject.ActiveInHierarchy);
    }

    /// <summary>No tile changes with it.</summary>
    [Fact]
    public void NewLandCallsForStoredBuildings()
    {
        using var host = PlayedGame.Open(PlayedCity.Hour1);
        var (game, board) = (ModelRoot.Instance, GameboardModel.Instance);
        host.Run(static () => Gift.Give(static () => LocalPlayerInfo.Instance.Blob.BuildingStorage.AddEntry(new BuildingStorageEntry("BuildingHomeBasic_1"))));
        host.Run(() => game.TransactionProcessor.CommitAsync(new SetLastSeenStorage(game.TimeContext.UtcNow)));
        foreach (var lot in board.Empty.Where(board.Land.IsUnlocked).ToArray())
        {
            host.Run(() => Gift.Put(lot, new TileData("BuildingHomeBasic_1", 0)));
        }

        host.StepSeconds(1);
        Assert.Equal(["Build"], Words());
        host.Run(() => game.TransactionProcessor.CommitAsync(new UnlockLandSubdivision(board.CityId.Value, board.Land.GetActiveSignSubdivisions().First().id)));
        host.StepSeconds(1);
        Assert.Equal(["Build", "1"], Words());

        static IEnumerable<string> Words() => Eyes.Find("BuildButton").GetAllBelow<Label>().Select(static l => l.Text);
    }

    /// <summary>In "pictures" beside the test program.</summary>
    [Theory]
    [InlineData(PlayedCity.Minute10, 1280, 720)]
    [InlineData(PlayedCity.Hour1, 800, 600)]
    [InlineData(PlayedCity.Day4, 720, 1280)]
    [InlineData(PlayedCity.Week4, 1280, 720)]
    [InlineData(PlayedCity.Week4, 3840, 2160)]
    [Trait("Needs", "Window")]
    public void ItIsQuietOverTheCity(string city, int width, int height)
    {
        var pictures = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "pictures")).FullName;
        using var folder = new CityFolder(city);
        DataFolder.Use(folder.Path);
        using var host = new WindowHost("HUD", width, height);
        PlayedGame.Begin(() => host.Run(1));
        PlayedGame.CloseAll(() => host.Run(30));
        Assert.True(host.Capture(Path.Combine(pictures, $"hud-{city}-{width}x{height}.png")));
    }

    private static IEnumerable<string> FindOverlaps(SceneObject hud)
    {
        var places = Parts.Select(name => (Name: name, Bounds: BoundsOf(GameHelper.FindInChildren(hud, name)!))).ToArray();
        return from one in places
               from other in places
               where string.CompareOrdinal(one.Name, other.Name) < 0
                   && one.Bounds.Low.X < other.Bounds.High.X && other.Bounds.Low.X < one.Bounds.High.X
                   && one.Bounds.Low.Y < other.Bounds.High.Y && other.Bounds.Low.Y < one.Bounds.High.Y
               select $"{one.Name} lies over {other.Name}";
    }

    private static (Vector2 Low, Vector2 High) BoundsOf(SceneObject part)
    {
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        Span<Vector3> corners = stackalloc Vector3[4];
        foreach (var box in part.GetAllBelow<Box>())
        {
            box.Rect.GetWorldCorners(corners);
            low = Vector2.Min(low, new Vector2(corners[0].X, corners[0].Y));
            high = Vector2.Max(high, new Vector2(corners[2].X, corners[2].Y));
        }

        return (low, high);
    }
}
