using System.Diagnostics;
using System.Numerics;
using Scenes.Start;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>
/// Plays the whole game without sense or patience: taps, holds, drags, scrolls, types, resizes, loses the network and finds it again, lets
/// the computer sleep, quits and comes back. Now and then there is sense in it, so that all of the game opens: the store, the season, visits,
/// games, contests, accounts. While a lesson runs, it also makes a newcomer's mistakes.
/// </summary>
public sealed class RandomPlayerTests : IDisposable
{
    private static readonly int ActionsInASitting = LongRuns.Choose(seconds: 350, full: 500);

    private static readonly int Sittings = LongRuns.Choose(seconds: 2, full: 8);

    /// <summary>Cities in which players begin; null for a new one.</summary>
    private static readonly string?[] Starts = [null, PlayedCity.Week4, PlayedCity.Hour1, PlayedCity.Day4];
    private static readonly LocalGameServerFault[] Faults = [LocalGameServerFault.Fail, LocalGameServerFault.LoseAnswers, LocalGameServerFault.Stall];

    /// <summary>
    /// At times the server doesn't answer, a third fanfare has to be silent, or a receipt is confirmed in a later game, which doesn't know what
    /// was asked for. And who signs out begins another city, while his own stays with his account.
    /// </summary>
    private static readonly string[] Expected = ["A new account begins another game.", nameof(TransactionResultType.ServiceNotResponding), "fanfare", "Unhandled HandlePurchaseCompleted", "missing information about the item purchased", "Save Email Contact Failed"];

    /// <summary>In MB, before the first game of this run.</summary>
    private static long freeMemory = GC.GetTotalMemory(forceFullCollection: true) >> 20;

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("random-player-");
    private readonly List<string> errors = [];
    private readonly Queue<string> lastActions = [];
    private readonly List<string> codes = [];
    private readonly HeadlessHands hands;
    private readonly Mistakes mistakes;
    private Newcomer newcomer;
    private Random random = new();
    private HeadlessHost host = null!;

    public RandomPlayerTests()
    {
        hands = new HeadlessHands(() => host);
        (newcomer, mistakes) = (new Newcomer(hands), new Mistakes(hands));
    }

    public static TheoryData<int> Players { get; } = [.. Enumerable.Range(0, LongRuns.Choose(seconds: 2, full: 50))];

    private static ModelRoot Game => ModelRoot.Instance;

    private static PlayerBlob Blob => Game.LocalPlayerInfo.Blob;

    private static GameboardModel Board => GameboardModel.Instance;

    public void Dispose()
    {
        host.Dispose();
        folder.Delete(recursive: true);
    }

    [Theory]
    [MemberData(nameof(Players))]
    public void NothingBreaksAndNothingIsLost(int player)
    {
        using var notes = PlayedGame.NoteErrors(errors);
        if (Starts[player % Starts.Length] is { } city)
        {
            PlayedCity.PutInto(folder.FullName, city);
        }

        SharedRandom.Seed(player);
        var now = new DateTimeOffset(2030, 1, 1, 12, 0, 0, TimeSpan.Zero);
        (int Gems, string City)? left = null;
        for (var sitting = 0; sitting < Sittings; sitting++)
        {
            random = new Random((player * Sittings) + sitting);

            // A lesson that is left begins anew, so there is nothing to compare.
            var hasLessons = sitting % 2 == 0;
            Begin(now, hasLessons);
            if (left is { } before)
            {
                // The streets may have earned something when the game ended.
                Assert.Equal(before.City, Describe().City);
                Assert.True(before.Gems <= Describe().Gems, $"sitting {sitting}: {before.Gems} gems were left, {Describe().Gems} are there.");
            }

            Play($"sitting {sitting}");
            if (!hasLessons)
            {
                Rest($"sitting {sitting}");
            }

            left = hasLessons ? null : Describe();
            now = host.Now.AddMinutes(random.Next(1_000));
            host.Dispose();

            // This one remembers what he held in the game.
            newcomer = new Newcomer(hands);
            AssertNothingIsHeld();
        }
    }

    /// <summary>What waits for an answer or for its time may hold a game that has ended, for some seconds.</summary>
    private static void AssertNothingIsHeld()
    {
        var memory = Measure();
        for (var patience = Stopwatch.StartNew(); memory > freeMemory + 30 && patience.Elapsed < TimeSpan.FromSeconds(60); memory = Measure())
        {
            Thread.Sleep(500);
        }

        freeMemory = Math.Min(freeMemory, memory);
        Assert.True(memory <= freeMemory + 30, $"A game that has ended still holds {memory - freeMemory} MB. {string.Join('\n', StaticHolders.Of(typeof(ModelRoot)))}");

        static long Measure() => GC.GetTotalMemory(forceFullCollection: true) >> 20;
    }

    private void Begin(DateTimeOffset now, bool hasLessons)
    {
        host = new HeadlessHost(now, folder.FullName) { FrameSeconds = 1.0 / random.Next(15, 61) };

        // All that money can buy is for sale, and codes arrive.
        PurchaseSimulator.IsOn = true;
        PlayedGame.Begin(() => host.Step(), hasLessons);
        LocalHome.Instance.Services.SendCode = (_, code) => codes.Add(code);
    }

    /// <summary>What the player would miss.</summary>
    private static (int Gems, string City) Describe()
    {
        var tiles = Blob.Cities[GameboardModel.HomeCityId].TileDict.Where(static t => t.Value.Id != Authoring.Buildings.Empty).Select(static t => $"{t.Key} {t.Value.Id} {t.Value.Rotation}");
        return (Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCashId).GetAmount(), string.Join('\n', [$"{Blob.BuildingStorage.GetEntryCount()} in storage", .. tiles.Order()]));
    }

    private void Play(string sitting)
    {
        for (var i = 0; i < ActionsInASitting; i++)
        {
            Act();
            host.Step(random.Next(20));
            AssertNoErrors($"{sitting}, action {i}");
            Assert.All(Blob.Wallet.GetAllCurrencies(), money => Assert.True(money.GetAmount() >= 0, $"{sitting}, action {i}: {money.GetAmount()} {money.Currency.id}. {Story}"));
        }
    }

    /// <summary>Whatever was opened closes, input is free, and device and server agree.</summary>
    private void Rest(string sitting)
    {
        SetNetwork(isReachable: true, LocalGameServerFault.None);
        host.Resize(1280, 720);

        // In slow frames a drag begins so late that it takes up a building.
        host.FrameSeconds = 1 / 60.0;
        var (isBlocked, moves) = (false, false);
        for (var i = 0; !HasCity(); i++)
        {
            Assert.True(i < 300, $"{sitting}: {PlayedGame.Top} stays. {Story}");
            host.Player.Strike(Key.Escape);
            host.StepSeconds(1);
            if (PlayedGame.Top is VisitController visit)
            {
                // Escape asks a guest whether to quit. He goes home by a button.
                visit.TryExit();
            }
            else if (i > 20 && PlayedGame.Top is { } question)
            {
                // It wants an answer. Any other button would open the next screen.
                TapSomeButton(question.EnabledUI ?? []);
            }
        }

        Assert.False(isBlocked, $"{sitting}: input is blocked. {Story}");
        Assert.True(moves, $"{sitting}: the city doesn't move. {Story}");

        // That the network is back is noticed within seconds, and only then a token that has ended meanwhile is renewed.
        host.StepUntil(static () => ClientPackages.Instance.Net.NetStatus.IsOnline);
        host.StepSeconds(2);

        // The city may earn something just between the two.
        Assert.True(IsInStep() || IsInStep(), $"{sitting}: device and server differ. {Story}");
        AssertNoErrors(sitting);

        // Now that the network is back, a window may tell at any moment what was paid.
        bool HasCity()
        {
            if (PlayedGame.Top is null)
            {
                host.StepSeconds(2);
                isBlocked = InputDisablerSystem.IsDisabled;
                var focus = Game.GameboardCameraSystem.FocusPoint.Value;
                host.Player.Drag(new Vector2(640, 300), new Vector2(700, 340));
                host.Player.Drag(new Vector2(640, 300), new Vector2(500, 260));
                moves = focus != Game.GameboardCameraSystem.FocusPoint.Value;
            }

            return PlayedGame.Top is null;
        }
    }

    private bool IsInStep()
    {
        host.Run(() => Game.TransactionProcessor.SynchronizeAsync());
        host.Run(() => Game.TransactionProcessor.SynchronizeAsync(new SyncOptions { AlwaysPull = true }));
        var server = 0;
        host.Run(() => LocalHome.Instance.GameServer.Edit(Game.LocalPlayerInfo.Pid.Value, blob => server = blob.ComputeChecksum()));
        return server == Game.LocalPlayerInfo.Blob.ComputeChecksum();
    }

    private string Story => $"Last: {string.Join("; ", lastActions)}";

    private void AssertNoErrors(string when)
    {
        errors.RemoveAll(static e => Array.Exists(Expected, part => e.Contains(part, StringComparison.Ordinal)));
        Assert.True(errors.Count == 0, $"{when}: {string.Join('\n', errors)}\n{Story}");
    }

    private void Act()
    {
        var player = host.Player;
        switch (random.Next(100))
        {
            case < 12:
                TapSomeButton();
                break;
            case < 28:
                TapSomeButton(PlayedGame.Top?.EnabledUI);
                break;
            case < 34:
                Do("something sensible", PlayWithSense);
                break;
            case < 40 when ToDoList.OuterController is FTUEController:
                var (name, make) = mistakes.All[random.Next(mistakes.All.Length)];
                Do(name, make);
                break;
            case < 48 when FindBuilding() is { } building:
                Note($"tap {building}");
                player.Tap(Eyes.At(building));
                break;
            case < 60 when FindBuilding() is { } building:
                Carry(building);
                break;
            case < 66:
                Do("tap", () => player.Tap(Anywhere()));
                break;
            case < 74:
                Do("drag", () => player.Drag(Anywhere(), Anywhere(), random.Next(1, 10)));
                break;
            case < 80:
                Do("scroll", () => player.Scroll(Anywhere(), random.Next(-5, 6)));
                break;
            case < 82:
                Do("turn", () => player.Turn(Anywhere(), Anywhere()));
                break;
            case < 86:
                Do("Escape", () => player.Strike(Key.Escape));
                break;
            case < 88:
                Write();
                break;
            case < 90:
                Do("resize", () => host.Resize(random.Next(400, 3000), random.Next(400, 2000)));
                break;
            case < 92:
                Do("network", () => SetNetwork(random.Next(2) == 0, random.Next(2) == 0 ? LocalGameServerFault.None : Faults[random.Next(Faults.Length)]));
                break;
            case < 93:
                Do("other window", () =>
                {
                    host.Pause(random.Next(2) == 0);
                    host.Focus(random.Next(2) == 0);
                });
                break;
            case < 94:
                Do("sleep", () => host.Now = host.Now.AddMinutes(random.Next(600)));
                break;
            default:
                Do("wait", () => host.StepSeconds(random.Next(8)));
                break;
        }
    }

    /// <summary>A game is played to its end, or hardly any would pay.</summary>
    private void PlayWithSense()
    {
        newcomer.Play();
        for (var i = 0; i < 60 && PlayedGame.Top is MinigameController; i++)
        {
            host.Player.Tap(new Vector2(Screen.Width, Screen.Height) / 2);
            host.StepSeconds(1);
        }
    }

    private void Carry(TileCoordinates building)
    {
        var alike = Board.GetTilesById(Board.Get(building)!.Id!)?.Where(i => i != building.index).ToArray() ?? [];
        var goal = alike.Length > 0 && random.Next(3) > 0 ? Eyes.At(new TileCoordinates(alike[random.Next(alike.Length)])) : Anywhere();
        Note($"carry {building}");
        host.Player.Press(Eyes.At(building));
        host.StepSeconds(random.Next(4) * 0.1);
        host.Player.Move(Vector2.Lerp(Eyes.At(building), goal, 0.5f));
        host.Player.Move(goal);
        if (random.Next(20) == 0)
        {
            host.Player.Strike(Key.Escape);
        }

        host.Player.Lift();
    }

    /// <param name="screen">Only there, if there is one.</param>
    private void TapSomeButton(IEnumerable<Transform>? screen = null)
    {
        var all = screen?.SelectMany(static part => part.SceneObject.GetAllBelow<BasicButton>()) ?? Engine.Scenes.FindComponents<BasicButton>();
        var buttons = all.Where(static b => b.SceneObject.ActiveInHierarchy).ToArray();
        if (buttons.Length > 0)
        {
            var button = buttons[random.Next(buttons.Length)].SceneObject;
            Note($"press {button.Name}");
            host.Player.Tap(HeadlessInput.Find(button));
        }
    }

    /// <summary>Into a field, if there is one: a name, an address, or the newest code.</summary>
    private void Write()
    {
        string[] texts = ["Ada", "7", "ada@example.com", "tom@example.com", codes.LastOrDefault("123456")];
        var text = texts[random.Next(texts.Length)];
        Note($"write {text}");
        if (Engine.Scenes.FindComponents<TextField>().FirstOrDefault(static f => f.SceneObject.ActiveInHierarchy) is { } field)
        {
            host.Player.Tap(field.SceneObject);
            host.Player.Strike(Key.A, Key.LeftControl);
        }

        host.Player.Type(text);
    }

    private TileCoordinates? FindBuilding()
    {
        for (var i = 0; i < 10 && Board.Buildings.Count > 0; i++)
        {
            var building = new TileCoordinates(Board.Buildings.ElementAt(random.Next(Board.Buildings.Count)));
            if (Eyes.IsInWindow(Eyes.At(building)))
            {
                return building;
            }
        }

        return null;
    }

    private static void SetNetwork(bool isReachable, LocalGameServerFault fault) =>
        (LocalHome.Instance.Services.IsReachable, LocalHome.Instance.GameServer.Fault) = (isReachable, fault);

    private void Do(string name, Action action)
    {
        Note(name);
        action();
    }

    private void Note(string action)
    {
        lastActions.Enqueue(action);
        if (lastActions.Count > 25)
        {
            lastActions.Dequeue();
        }
    }

    private Vector2 Anywhere() => new(random.Next(Screen.Width), random.Next(Screen.Height));
}
