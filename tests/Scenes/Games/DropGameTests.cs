/*
 * Plays the drop minigame on a headless host and checks the board, the card with the winnings, the
 * purse and the saved record. The constructor calls Start, which opens a host on the city folder,
 * hands PlayedGame a way to step it and closes what is on top unless told not to. Tests that end
 * the program dispose the host and call Start again on the same folder, so what they find then has
 * come through the saved data. Board, Player and Purse are looked up at each access and so follow
 * a restarted game. A test lets time pass by stepping the host.
 */
using System.Globalization;
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>The drop game as a player plays it: what falls, what is won, and what a stop leaves.</summary>
public sealed class DropGameTests : IDisposable
{
    private const string Game = "Pachinko";

    /// <summary>
    /// Can be replaced, because NoStopLosesABallOrAWin needs an unplayed city for each case. A
    /// restart within a case keeps it, and with it what was saved.
    /// </summary>
    private CityFolder folder = new(PlayedCity.Week4);
    private HeadlessHost host = null!;

    public DropGameTests() => Start();

    /// <summary>Where a program can be ended while a ball is on its way: right after the tap, in the fall, and while its winnings are counted.</summary>
    public enum Moment
    {
        Never,
        Tap,
        Fall,
        Count,
    }

    /// <summary>
    /// Throws unless the game is the top screen with its UI enabled, so call Open or Show and step
    /// the host first.
    /// </summary>
    private static MinigamePachinko Board => PlayedGame.Top!.EnabledUI!.First().SceneObject.Get<MinigamePachinko>()!;

    private static PlayerBlob Player => LocalPlayerInfo.Instance.Blob;

    /// <summary>
    /// A new dictionary at each access: a copy kept as "before" holds its amounts while the wallet
    /// changes.
    /// </summary>
    private static Dictionary<string, int> Purse => Currencies.ToDictionary(static id => id, static id => Player.Wallet.GetCurrency(id).GetAmount());

    /// <summary>
    /// Purse makes these its keys and would throw on a duplicate, so CurrencyOrder must not hold
    /// the reputation id itself.
    /// </summary>
    private static IEnumerable<string> Currencies => MinigamePachinkoSimulation.CurrencyOrder.Append(PlayerBlob.Inventory_Rep_ID);

    public void Dispose()
    {
        // The host goes before the folder that it was opened on.
        host.Dispose();
        folder.Dispose();
    }

    [Fact]
    public void TheCardShowsWhatThePurseGets()
    {
        // Reputation is kept by contest, whose number follows from the time. A contest without an
        // entry counts as 0, so the gain can be compared at the end.
        var contest = AcknowledgeContest.GetContestNum(ModelRoot.Instance.TimeContext.UtcNow);
        var reputation = Player.Rep.GetValueOrDefault(contest);
        MinigameController.Show(0, Game);
        host.StepSeconds(1);
        // Taps every half second until the controller gives way to another screen, with the HUD's
        // button hidden all the while.
        while (PlayedGame.Top is MinigameController)
        {
            Assert.False(HUDTween.Showing("BuildButton"));
            host.Player.Tap(new Vector2(640, 300));
            host.StepSeconds(0.5);
        }

        // Whoever ends the program now finds the card again.
        Assert.IsType<CollectMinigameDialogControllerHome>(PlayedGame.Top);
        host.Dispose();
        // Closing everything at the start would also close the card that this test looks for.
        Start(closesAll: false);
        host.StepUntil(static () => PlayedGame.Top is ModalController);
        // Greetings may lie above the card and are closed one by one. The loop stops at the card,
        // or at anything that isn't modal, which the next assertion then rejects.
        while (PlayedGame.Top is ModalController greeting and not CollectMinigameDialogControllerHome)
        {
            greeting.Close();
            host.StepSeconds(1);
        }

        var card = Assert.IsType<CollectMinigameDialogControllerHome>(PlayedGame.Top).EnabledUI!.First().SceneObject;
        host.StepSeconds(0.5);
        // The city's own income would get into the difference between the two purses, so it is
        // stopped and what has gathered is collected before the first one is read.
        ModelRoot.Instance.CitySim.Pause();
        ModelRoot.Instance.CitySim.CollectAccumulatedGold();
        host.StepSeconds(0.5);
        // Both are read before collecting, since the rows count down to 0 afterwards. The key is
        // the sprite, such as "icon_Rep", which the loop below builds again from the currency's
        // id.
        var (shown, before) = (card.GetAllBelow<CollectScore>().ToDictionary(static row => row.GetSprite, static row => row.GetAmount), Purse);
        Assert.True(shown.Count > 1);
        Assert.True(MinigameReady.GetCooldownSeconds(Game) > 0);

        // The card goes with the last coin that leaves it.
        card.GetBelow<CollectViewModel>()!.OnCollect();
        host.StepUntil(() => card.GetAllBelow<CollectScore>().All(static row => row.GetAmount == 0));
        host.StepSeconds(0.4);
        Assert.False(card.ActiveInHierarchy);
        host.StepSeconds(6);
        Assert.Null(PlayedGame.Top);
        Assert.Empty(Player.Minigames);
        Assert.True(HUDTween.Showing("BuildButton"));
        foreach (var (id, amount) in Purse)
        {
            // A currency without a row counts as 0, so this also fails when something is paid that
            // the card didn't show.
            Assert.Equal(shown.GetValueOrDefault($"icon_{id}"), amount - before[id]);
            Assert.Equal(amount, GameboardModel.Instance.GetWalletCurrency(id).GetAmount());
        }

        Assert.Equal(shown["icon_Rep"], Player.Rep[contest] - reputation);
    }

    [Fact]
    public void StarsThatNoProjectNeedsArePaidInCoins()
    {
        const string Stars = "EPGreen";
        var (root, city) = (ModelRoot.Instance, GameboardModel.Instance.CityId.Value!);
        host.Run(static () => Authoring.Screens.Gift.Give(static () =>
        {
            Player.BattlePassSeasonData.DailyTasks.Clear();
            Player.Wallet.GetCurrency(Stars).DecrementAmount(Player.Wallet.GetCurrency(Stars).GetAmount(), null);
        }));
        root.CitySim.Pause();
        root.CitySim.CollectAccumulatedGold();
        var project = ProjectMonitoringSystem.Instance.Projects.Values.Single(static p => p.ItemId == Stars).Project!;
        var missing = project.Points - Player.Wallet.GetCurrency(Stars).GetAmount();
        // Wins ten stars more than the project lacks. If it asks for 50 and the purse holds 0, 60
        // are won: the purse ends at 50 stars, and the other 10 become coins at GetCoinUnit each.
        // The purse is read after this commit, so the coins counted are those that come with
        // collecting.
        host.Run(() => root.TransactionProcessor.CommitAsync(new SetMinigameResult(0, city, Game, [new() { id = Stars, amount = missing + 10 }])));
        var before = Purse;
        CollectMinigameDialogControllerHome.Show(city, Game);
        host.StepSeconds(1);
        PlayedGame.Top!.EnabledUI!.First().SceneObject.GetBelow<CollectViewModel>()!.OnCollect();
        host.StepSeconds(6);

        Assert.Equal(project.Points, Purse[Stars]);
        Assert.Equal(10 * MinigamePachinko.GetCoinUnit(Player), Purse[PlayerBlob.CurrencyCoinId] - before[PlayerBlob.CurrencyCoinId]);
    }

    [Fact]
    public void NoStopLosesABallOrAWin()
    {
        Open();
        // The run without a stop sets the record that each stopped run has to reach.
        var expected = Drop(Moment.Never);
        foreach (var moment in (Moment[])[Moment.Tap, Moment.Fall, Moment.Count])
        {
            // The same start for each.
            Dispose();
            // Dispose has to come before both fields are replaced, since the one at the end of the
            // test reaches just the last host and folder.
            folder = new(PlayedCity.Week4);
            Start();
            Open();
            Assert.Equal(expected, Drop(moment));
        }
    }

    /// <summary>What was saved with the tap says all: any program that lets that ball fall on the same board finds the same pegs.</summary>
    [Fact]
    public void ABallFallsAlikeInEveryWindowAtEveryFrameRate()
    {
        Open();
        // The board isn't opened anew between the windows, so hits from earlier balls are still in
        // the record. That is why each round reads its own "before".
        foreach (var (width, height, framesPerSecond) in ((int, int, int)[])[(1280, 720, 20), (800, 600, 60), (720, 1280, 144), (3840, 2160, 45)])
        {
            host.Resize(width, height);
            host.FrameSeconds = 1.0 / framesPerSecond;
            host.StepSeconds(0.7);
            var before = Read();
            Board.OnTap();
            host.StepSeconds(0.5);
            // The saved number is one higher than the release, which packs two values in one. A
            // saved 38 gives 37: 37 / 7 is 5, passed on as "0.5", and 37 % 7 is 2. The invariant
            // culture keeps the point whatever the machine's language.
            var release = Read()["_r"] - 1;
            // The same fall is worked out here without a window or frames, and the ball on the
            // screen has to end in the same zone.
            var expected = new PachinkoDrop(Authoring.DropBoards.All[Authoring.DropBoards.Football]);
            expected.Release((release / 7 / 10f).ToString("0.0", CultureInfo.InvariantCulture), release % 7);
            while (!expected.IsDone)
            {
                expected.Advance(1);
            }

            host.StepUntil(static () => Board.GetState == MinigamePachinko.State.Swinging);
            var after = Read();
            var zone = $"x{expected.Zone!.Value.Id}";
            Assert.Equal(before[zone] + 1, after[zone]);
            // Each earlier hit raises the zone's multiplier by one. With a start of 2, three hits
            // before and 10 to win, the ball brings 10 * (2 + 3) = 50.
            Assert.Equal(expected.Winnings["Rep"] * (expected.Zone.Value.StartMultiplier + before[zone]), after["Rep"] - before["Rep"]);
        }

        static Dictionary<string, int> Read() => Player.Minigames[Game].ToDictionary(static entry => entry.Key, static entry => entry.Value.Value);
    }

    [Fact]
    public void TheRulesShowUntilTheFirstBallHasFallen()
    {
        Open();
        Assert.True(AreShown());
        Board.OnTap();
        host.StepSeconds(1);
        Assert.True(AreShown());
        host.StepUntil(static () => Board.GetState == MinigamePachinko.State.Swinging);
        Assert.False(AreShown());
        Board.OnTap();
        host.StepSeconds(1);
        Assert.False(AreShown());

        static bool AreShown() => GameHelper.FindInChildren(Board.SceneObject, "Rules")!.ActiveInHierarchy;
    }

    [Fact]
    public void NoBallRollsOnWhenAGuestIsToldThatItIsOver()
    {
        MinigameController.Show(1, "BasketballVisit");
        host.StepSeconds(1);
        // Whether it is over is asked before each tap, so the ball has to be active in each round
        // that is still played and inactive once the loop has ended.
        while (!Board.SaysGoodbye)
        {
            Assert.True(Board.Ball!.SceneObject.Active);
            Board.OnTap();
            host.StepSeconds(0.5);
        }

        Assert.False(Board.Ball!.SceneObject.Active);
    }

    [Fact]
    public void DevelopersGetAReportOfEveryDrop()
    {
        var report = MinigameSimulationController.GetReportPath(Game);
        MinigameSimulationController.Show(Game);
        // The simulation leaves the screen by itself, and the report has to be there by then.
        host.StepUntil(static () => PlayedGame.Top is null);
        Assert.StartsWith("Summary:", File.ReadAllText(report));
    }

    [Fact]
    public void GuestsOfTheNeighbourSeeWhereToPlay()
    {
        var town = ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoNpcCity>("npc_elvary")!;
        var blob = new PlayerBlob(ModelRoot.Instance.ProtoDB, null);
        blob.Deserialize(town.Blob!, throwIfBadJson: true);
        GameboardModel.Instance.Visit(blob, town.CityId!, blob.Cities[town.CityId!], GameboardModel.VisitModeType.NPC);
        host.StepSeconds(2);
        // Compares the whole collection: the town has exactly one building to play at, and it is
        // the town's own game.
        Assert.Equal([town.MinigameId!], GameboardModel.Instance.MinigameBuildings.Values);
        Assert.Contains(GuitarPick.All, static pin => pin.SceneObject.GetBelow<MinigameGuitarPickViewModel>()?.GetGameIcon == "icon_MinigameBasketball");
    }

    /// <summary>All guests of a day find the same currencies, also who has seen the board before.</summary>
    [Fact]
    public void AGameThatWasOnlyLookedAtIsTheNextDaysLater()
    {
        const string Visit = "BasketballVisit";
        MinigameController.Show(1, Visit);
        host.StepSeconds(1);
        Board.Close();
        host.StepSeconds(1);
        // One less makes the saved salt that of another day. The entry exists because the board
        // was shown above. Shown again, the board has to take today's salt instead of the saved
        // one.
        host.Run(static () => Authoring.Screens.Gift.Give(static () => Player.Minigames[Visit][Minigame.SaltKey].Value--));
        MinigameController.Show(1, Visit);
        host.StepSeconds(1);
        Assert.Equal(MinigameRollOver.GetMinigameSalt(), Board.GetSalt);
    }

    private void Open()
    {
        MinigameController.Show(0, Game);
        host.StepSeconds(1);
    }

    /// <summary>Drops a ball, and answers what the record says when it has been counted.</summary>
    private string Drop(Moment stop)
    {
        // Always at the same point of its way, however long the board took to open.
        host.StepUntil(static () => Board.Ball!.Place.X < -100);
        Board.OnTap();
        // A stop at Tap comes after these two frames and the tenth of a second below. The later
        // moments add their waits in between.
        host.Step(2);
        if (stop is Moment.Fall or Moment.Count)
        {
            host.StepSeconds(2);
        }

        if (stop == Moment.Count)
        {
            host.StepUntil(static () => Board.GetState == MinigamePachinko.State.Won);
            host.StepSeconds(0.5);
        }

        if (stop != Moment.Never)
        {
            // The tap is on the disk in a moment.
            host.StepSeconds(0.1);
            // The folder stays, so the new host loads what this one saved. Nobody taps again: the
            // board has to bring the ball to its end from the record alone.
            host.Dispose();
            Start();
            Open();
        }

        host.StepUntil(static () => Board.GetState == MinigamePachinko.State.Swinging);
        // Holds each entry with its value in the record's order, so that comparing two strings
        // compares everything at once.
        return string.Join(' ', Player.Minigames[Game].Select(static entry => $"{entry.Key}:{entry.Value.Value}"));
    }

    private void Start(bool closesAll = true)
    {
        host = new HeadlessHost(dataFolder: folder.Path);
        // The lambda reads the field when it is called, so the host has to be set first.
        PlayedGame.Begin(() => host.Step());
        if (closesAll)
        {
            PlayedGame.CloseAll(() => host.StepSeconds(1));
        }
    }
}
