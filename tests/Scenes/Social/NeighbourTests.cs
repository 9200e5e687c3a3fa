using System.Numerics;
using Quarn.Qdk.Services.Common;
using Spirefold.Authoring.Screens;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Contests, names and chats among neighbours, with the services that the game brings along.</summary>
public sealed class NeighbourTests : IDisposable
{
    private const string Tower = "BuildingHighrise";
    private const string Game = "Pachinko";

    private readonly HeadlessHost host = PlayedGame.Open(PlayedCity.Day4);

    public NeighbourTests() => host.StepUntil(static () => Players.AreContestsReady());

    private static PlayerNameCache Players => PlayerNameCache.Instance;

    private static PlayerBlob Player => LocalPlayerInfo.Instance.Blob;

    private static int TowersStored => Player.BuildingStorage.GetEntryCountForBuilding(Tower);

    private static int CurrentContest => AcknowledgeContest.GetContestNum(ModelRoot.Instance.TimeContext.UtcNow);

    public void Dispose() => host.Dispose();

    [Fact]
    public void TheWinnerGetsOneTowerAndPlacesIt()
    {
        PlayedGame.TakeLand(() => host.StepSeconds(1));
        Win(5_000);
        SocialPanelController.Show();
        host.StepSeconds(1);
        Assert.Equal(1, Player.LastSeenRank[CurrentContest]);

        // The panel is open while the contest ends.
        host.Now += TimeSpan.FromDays(3);
        host.StepUntil(static () => ToDoList.Controller is ContestResultsDialogController);
        var result = PlayedGame.Top!.EnabledUI!.First().SceneObject.GetBelow<ContestResultsViewModel>()!;
        Assert.Equal(ContestResultsViewModel.Mode.PRIZE, result.GetMode);
        host.StepSeconds(0.5);
        result.OnButtonPressed();
        result.OnButtonPressed();
        host.StepUntil(static () => MergeHandleViewModel.activeHandle is not null);
        Assert.Equal(1, TowersStored);
        host.StepSeconds(1.5);
        MergeHandleViewModel.activeHandle!.ConfirmButton();
        host.StepSeconds(4);
        Assert.Equal(0, TowersStored);
        Assert.Single(GameboardModel.Instance.GetTilesById(Tower)!);

        ContestResultsDialogController.Show();
        host.StepSeconds(1);
        Assert.False(ContestResultsDialogController.AnyCompletedContests());
        Assert.IsNotType<ContestResultsDialogController>(PlayedGame.Top);
        Assert.Equal(0, TowersStored);
    }

    [Fact]
    public void TheListOfGamesSaysHowManyStarsFitAndShowsCoinsInPlaceOfOthers()
    {
        var useless = ModelRoot.Instance.ProjectMonitoringSystem.Projects.Values.Select(static p => p.ItemId!).Where(ModelRoot.Instance.ProjectMonitoringSystem.IsFull).ToArray();
        var missing = ModelRoot.Instance.ProjectMonitoringSystem.Projects.Values.Where(static p => p.Project!.Points > p.Current).ToDictionary(static p => p.ItemId!, static p => p.Project!.Points - p.Current);
        Assert.NotEmpty(useless);

        // Begun on another day, with somebody who isn't listed here.
        foreach (var game in new[] { "PachinkoVisit", "BasketballVisit" })
        {
            Player.Minigames[game] = new() { [Minigame.UsedBallsKey] = new(1), [Minigame.SaltKey] = new(7) };
            GameboardModel.Instance.City.Value!.MinigameHosts[game] = 1;
        }

        var row = new SceneObject("row").Add<ChatMessageViewModel>();
        for (var neighbour = 1_000; neighbour < 1_030; neighbour++)
        {
            row.Initialize(null, ChatMessage.Of(neighbour));
            var kinds = MinigamePachinko.GetCurrenciesForPlayer(MinigamePachinko.GetSeed(MinigameRollOver.GetMinigameSalt(), neighbour));
            Assert.All(kinds.Where(missing.ContainsKey), id => Assert.Contains($"{missing[id]:N0} needed", row.PrizeText));
            Assert.Equal(kinds.Except(useless).Union(kinds.Intersect(useless).Any() ? [PlayerBlob.CurrencyCoinId] : []).Select(SignOf).Order(), row.PlayButtonIcons.Order());
        }

        static string? SignOf(string currency) => ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoCurrency>(currency)!.FontSprite;
    }

    /// <summary>Who has no network isn't locked out, and has the result as soon as there is one.</summary>
    [Fact]
    public void AResultWaitsForTheNetwork()
    {
        Win(1);
        host.Now += TimeSpan.FromDays(3);
        LocalHome.Instance.Services.IsReachable = false;
        UIRootViewModel.Instance!.OnTeamButtonPressed();
        host.StepSeconds(5);
        Assert.Null(PlayedGame.Top);
        UIRootViewModel.Instance.OnTeamButtonPressed();
        host.StepSeconds(1);
        Assert.IsType<SocialPanelController>(PlayedGame.Top);
        PlayedGame.CloseAll(() => host.StepSeconds(1));

        LocalHome.Instance.Services.IsReachable = true;
        host.StepSeconds(30);
        UIRootViewModel.Instance.OnTeamButtonPressed();
        host.StepSeconds(1);

        // A tap on the city beside it closes the panel.
        host.Player.Tap(new Vector2(Screen.Width / 8f, Screen.Height / 2f));
        host.StepUntil(static () => ToDoList.Controller is ContestResultsDialogController);

        // Nothing else is new, so the button calls for the result, and no longer when it was seen.
        SocialButtonViewModel.Instance!.LastPanel = SocialPanelViewModel.PanelType.GAMES;
        var badge = SocialButtonViewModel.Instance.SceneObject.GetAllBelow<Label>(includeInactive: true).Find(static l => l.Text == "!")!;
        Assert.True(badge.Transform.Parent!.SceneObject.Active);
        PlayedGame.CloseAll(() => host.StepSeconds(1));
        Assert.False(badge.Transform.Parent!.SceneObject.Active);
        Assert.Equal(CurrentContest - 1, Player.ContestAck);
        Assert.Equal(0, TowersStored);
    }

    /// <summary>They are players to the game, and none to the services: the device's own game stays the one that counts.</summary>
    [Fact]
    public void NeighboursHaveNamesScoresAndGames()
    {
        var residents = ModelRoot.Instance.ProtoDB.EnumerateDataByType<ProtoNpcCity>().ToArray();
        Assert.Equal(["Amara", "Elvary", "Jonas", "Mila", "Tom"], residents.Select(static r => Players.GetPlayerName(r.PlayerId).Value).Order());
        Assert.Equal(5, Players.GetContest(CurrentContest - 1).Standings.Count());

        var hosts = residents.Where(static r => Players.GetPlayerMinigame(r.PlayerId, "city_0").Value).Select(static r => $"{r.NpcCharacter}").ToArray();
        Assert.Contains("Elvary", hosts);

        // His town is too young for a ball game.
        Assert.DoesNotContain("Tom", hosts);
        Assert.DoesNotContain(Directory.EnumerateFiles(LocalHome.Folder), f => residents.Any(r => f.Contains($".{r.PlayerId}.")));

        // Nobody has ever heard of this one.
        Players.AddPlayer(998);
        Assert.False(Players.AreContestsReady());
        host.StepUntil(static () => Players.AreContestsReady());
        Assert.Equal("Player998", Players.GetPlayerName(998).Value);
    }

    /// <summary>Each of them has one of two games. The other one may be ready for ever.</summary>
    [Fact]
    public void OnlyAGameThatANeighbourHasIsNews()
    {
        var (game, news) = (ModelRoot.Instance, SocialButtonViewModel.Instance!);
        string[] offered = [.. GamePanelViewModel.Games];
        Assert.NotEmpty(offered);
        foreach (var id in offered)
        {
            host.Run(() => game.TransactionProcessor.CommitAsync(new SetMinigameLastPlayTime(id, game.TimeContext.UtcNow)));
            game.MinigameSystem.MinigamePlayed(id);
        }

        host.StepSeconds(1);
        Assert.False(news.HasNewMinigame);
        host.Now += TimeSpan.FromHours(3);
        host.StepSeconds(5);
        Assert.True(news.HasNewMinigame);

        // Who has seen it isn't told again, whatever city he comes from.
        news.LastPanel = SocialPanelViewModel.PanelType.GAMES;
        game.MinigameSystem.CheckMinigames();
        host.StepSeconds(1);
        Assert.False(news.HasNewMinigame);
    }

    /// <summary>Whatever game the day brings, and also on land that the guest doesn't have at home. Who only looks at it isn't called back.</summary>
    [Theory]
    [InlineData("PachinkoVisit")]
    [InlineData("BasketballVisit")]
    public void AGuestFindsTheGame(string game)
    {
        var mila = ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoNpcCity>("npc_mila")!;
        VisitController.Show(mila.PlayerId, mila.CityId!, game);
        host.StepUntil(static () => PlayedGame.Top is MinigameController);
        host.Player.Strike(Key.Escape);
        host.StepSeconds(1);
        Assert.IsType<VisitController>(PlayedGame.Top);
        Assert.Empty(Player.Cities[GameboardModel.HomeCityId].MinigameHosts);
        var pins = Engine.Scenes.FindComponents<MinigameReadyDataController>();
        Assert.NotEmpty(pins);
        Assert.All(pins, pin => Assert.Equal(game, pin.MinigameId));
    }

    /// <summary>It is ready at other neighbours' too, but can't be played there.</summary>
    [Fact]
    public void PlayLeadsBackToAGameThatHasBegun()
    {
        var (game, hosts) = GamePanelViewModel.Hosts.GroupBy(static h => GuestGame.Of(h).Id)
            .Select(static g => (g.Key, g.ToArray())).First(static g => g.Item2.Length > 1);
        host.Run(() => Gift.Give(() => Player.Cities[GameboardModel.HomeCityId].MinigameHosts[game] = hosts[0]));
        SocialPanelController.Show();
        host.StepSeconds(1);
        PlayedGame.Top!.EnabledUI!.First().SceneObject.GetBelow<SocialPanelViewModel>()!.SelectGames();
        host.StepSeconds(1);
        Engine.Scenes.FindComponents<ChatMessageViewModel>().First(row => row.SceneObject.ActiveInHierarchy && row.ChatMessage?.Sender?.Value == hosts[1]).PlayTeamGame();
        host.StepUntil(static () => PlayedGame.Top is MinigameController);
    }

    /// <summary>What a friend writes is there in the next moment, also after a break of the line, and once. Its tags are only letters.</summary>
    [Fact]
    public void AChatMissesNothing()
    {
        var chats = ModelRoot.Instance.ChatManager;
        var chat = chats.Open(ChatManager.kTempSpirefoldConversationId);
        host.StepUntil(() => chat.LastFetchSucceeded.Value);
        var friend = LocalHome.Instance.Services.SignIn(new Pid(77));
        Tell("join", """{"id": "fake_guild_test"}""");
        Write("<size=900>Hello!");
        host.StepUntil(() => chat.Messages.Count == 1);
        Assert.Equal(1, chat.UnreadMessages.Value);

        SocialPanelController.Show();
        host.StepSeconds(1);
        PlayedGame.Top!.EnabledUI!.First().SceneObject.GetBelow<SocialPanelViewModel>()!.SelectChat();
        host.StepSeconds(1);
        Assert.Equal(0, chat.UnreadMessages.Value);
        Assert.Contains(Engine.Scenes.FindComponents<Label>(), static label => label is { Text: "<size=900>Hello!", HasTags: false });

        LocalHome.Instance.Services.Channel.CutAll();
        Write("Are you there?");
        host.StepUntil(() => chat.Messages.Count == 2);
        Write("Good.");
        host.StepUntil(() => chat.Messages.Count == 3);
        host.StepSeconds(20);
        Assert.Equal(["<size=900>Hello!", "Are you there?", "Good."], chat.Messages.Select(static m => m.Text));

        void Write(string text) => Tell("message", $$"""{"id": "fake_guild_test", "text": "{{text}}", "meta": {"MessageType": 1} }""");

        void Tell(string operation, string json)
        {
            var request = new LocalRequest("POST", $"conversation/{operation}", new Dictionary<string, string> { ["Authorization"] = $"token {friend}" }, json);
            Assert.Equal(200, host.Run(() => LocalHome.Instance.Services.Answer(request)).Status);
        }
    }

    private void Win(int points)
    {
        Commit(new SetMinigameResult(0, GameboardModel.HomeCityId, Game, [new() { id = PlayerBlob.Inventory_Rep_ID, amount = points }]));
        Commit(new AcknowledgeMinigameResult(GameboardModel.HomeCityId, Game, ModelRoot.Instance.TimeContext.UtcNow));

        void Commit(Transaction step) =>
            Assert.Equal(CommitResultType.Success, host.Run(() => ModelRoot.Instance.TransactionProcessor.CommitAsync(step)).ResultType);
    }
}
