using System.Numerics;
using Spirefold.Engine;
using Spirefold.Engine.Tests;

namespace Spirefold.Scenes;

/// <summary>
/// A contest of three days with the real mouse, from the first point to the tower in the city; the clock is set forward between the games.
/// ./test --long Scenes ContestStory leaves a picture of each step in "pictures" beside the test program.
/// </summary>
[Trait("Needs", "Window")]
public sealed class ContestStory
{
    private const string Title = "Contest";
    private const string HomeGame = "Pachinko";

    private static DateTimeOffset Now => ModelRoot.Instance.TimeContext.UtcNow;

    [Story]
    public void FromTheFirstPointToTheTower()
    {
        var pictures = new PictureBook("contest");
        using var folder = new CityFolder(PlayedCity.Week4);
        DataFolder.Use(folder.Path);
        using var host = new WindowHost(Title, 1280, 720);
        var hands = new RealHands(host, Title);
        PlayedGame.Begin(() => host.Run(1));
        PlayedGame.CloseAll(() => Wait(0.7));
        Clock.MaxDelta = 1 / 60f;

        // For the tower that is won.
        PlayedGame.TakeLand(() => Wait(0.7));

        // The first hour of a contest.
        Forward(TimeSpan.FromSeconds(AcknowledgeContest.GetSecondsRemaining(Now) + 3_600));
        PlayedGame.CloseAll(() => Wait(0.7));
        ShowPanel("begins");

        Play();
        Take("won");
        PlayedGame.Top!.EnabledUI!.First().SceneObject.GetBelow<CollectViewModel>()!.OnCollect();
        WaitUntil(static () => PlayedGame.Top is null);
        Wait(3);
        ShowPanel("first-points");

        // Five games a day from now on.
        for (var day = 1; day <= 3; day++)
        {
            for (var game = 0; game < (day == 3 ? 7 : 5); game++)
            {
                Forward(TimeSpan.FromHours(4));
                Score(150);
            }

            ShowPanel($"day-{day}");
        }

        hands.Click(Eyes.Find("TeamButton"));
        Wait(2);
        Forward(TimeSpan.FromSeconds(AcknowledgeContest.GetSecondsRemaining(Now)));
        WaitUntil(static () => ToDoList.Controller is ContestResultsDialogController);
        Wait(2.5);
        Take("over");
        hands.Click(Eyes.Find("PlaceTower"));
        WaitUntil(static () => MergeHandleViewModel.activeHandle is not null);
        Wait(2);
        Take("tower-in-hand");
        hands.Click(HeadlessInput.Find(Eyes.Find(PlaceFromStorage.AcceptButton)));
        Wait(0.6);
        Take("placing");
        WaitUntil(static () => PlayedGame.Top is null);
        Wait(2);
        Take("placed");
        Assert.Equal(0, LocalPlayerInfo.Instance.Blob.BuildingStorage.GetEntryCountForBuilding("BuildingHighrise"));

        void Play()
        {
            MinigameController.Show(0, HomeGame);
            Wait(1.5);
            Take("plays");
            while (PlayedGame.Top is MinigameController)
            {
                hands.Click(new Vector2(640, 300));
                Wait(0.5);
            }

            Wait(1);
        }

        void ShowPanel(string moment)
        {
            hands.Click(Eyes.Find("TeamButton"));
            WaitUntil(static () => PlayerNameCache.Instance.AreContestsReady());
            Wait(2.5);
            Take(moment);
            hands.Strike("Escape");
            WaitUntil(static () => PlayedGame.Top is null);
            Wait(0.7);
        }

        void Score(int points)
        {
            foreach (var step in new Transaction[]
            {
                new SetMinigameResult(0, GameboardModel.HomeCityId, HomeGame, [new() { id = PlayerBlob.Inventory_Rep_ID, amount = points }]),
                new AcknowledgeMinigameResult(GameboardModel.HomeCityId, HomeGame, Now),
            })
            {
                ModelRoot.Instance.TransactionProcessor.CommitAsync(step).LogExceptions();
                Wait(0.1);
            }
        }

        void Forward(TimeSpan way)
        {
            EngineTimeContext.Instance.GoOnFrom(Now + way);
            Wait(0.1);
        }

        void Wait(double seconds) => host.Skip(seconds);

        void Take(string name) => pictures.Take(host, name);

        void WaitUntil(Func<bool> hasCome) => PlayedGame.WaitUntil(host, hasCome);
    }
}
