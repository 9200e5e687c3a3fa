using Spirefold.Authoring.Screens;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>The season as its player sees it, in "pictures" beside the test program.</summary>
[Trait("Needs", "Window")]
public sealed class SeasonPictures : IDisposable
{
    private readonly string pictures = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "pictures")).FullName;
    private readonly CityFolder folder = new(PlayedCity.Day4);
    private WindowHost? host;

    public void Dispose()
    {
        host?.Dispose();
        folder.Dispose();
    }

    /// <summary>A finished task is announced and tapped; its points fly, the way fills, the number rings, and the reward lands.</summary>
    [Fact]
    public void TheFirstReward()
    {
        Begin(1280, 720);
        Gift.Give(static () => Samples.BeginSeason(points: 0)).LogExceptions();
        Wait(1);
        Take("Reward-1");
        BattlePassDialogController.Show();
        Wait(1);
        var season = Find<BattlePassDialogViewModel>();
        season.Daily!.TaskViewModels.First(static t => t.IsReady).Tap();
        Wait(0.4);
        Take("Reward-2");
        Wait(0.5);
        Take("Reward-3");
        Wait(1.5);
        Take("Reward-4");
        Engine.Scenes.FindComponents<BattlePassTierRewardViewModel>().First(static r => r.IsCollectable).Tap();
        Wait(0.5);
        Take("Reward-5");
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(720, 1280)]
    public void ItsStates(int width, int height)
    {
        Begin(width, height);
        Samples.ShowSeason(points: 215);
        Wait(1);
        Take($"Pass-{width}");
        Gift.Give(static () =>
        {
            var blob = LocalPlayerInfo.Instance.Blob;
            blob.Flags[BattlePassSeasonHelper.PremiumBattlePassGrantEntryFlag] = 1;
            blob.BattlePassSeasonData.SeasonStartTime.Value -= TimeSpan.FromDays(20);
        }).LogExceptions();
        Wait(1);
        Take($"Owned-{width}");
        var season = Find<BattlePassDialogViewModel>();
        season.ShowTasksTab();
        season.Season!.TaskViewModels[1].Tap();
        Wait(0.5);
        Take($"Task-{width}");
    }

    private static T Find<T>()
        where T : Component => Engine.Scenes.FindComponents<T>().First();

    private void Begin(int width, int height)
    {
        DataFolder.Use(folder.Path);
        host = new WindowHost("Season", width, height);
        PlayedGame.Begin(() => host.Run(1));
        PlayedGame.CloseAll(() => host.Run(30));

        // The city's own season is over, and the next one begins.
        Wait(1);
    }

    private void Wait(double seconds) => host!.Skip(seconds);

    private void Take(string name) => Assert.True(host!.Capture(Path.Combine(pictures, $"Season{name}.png")));
}
