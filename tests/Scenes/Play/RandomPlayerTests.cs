using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>
/// Plays the whole game without sense or patience: taps, holds, drags, scrolls, types, resizes, loses the network and finds it again, lets
/// the computer sleep, quits and comes back.
/// </summary>
public sealed class RandomPlayerTests : IDisposable
{
    private const int ActionsInASitting = 500;

    private static readonly int Sittings = LongRuns.Choose(seconds: 4, full: 400);
    private static readonly LocalGameServerFault[] Faults = [LocalGameServerFault.Fail, LocalGameServerFault.LoseAnswers, LocalGameServerFault.Stall];

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("random-player-");
    private readonly List<string> errors = [];
    private readonly Queue<string> lastActions = [];
    private Random random = new();
    private HeadlessHost host = null!;

    private static ModelRoot Game => ModelRoot.Instance;

    private static GameboardModel Board => GameboardModel.Instance;

    public void Dispose()
    {
        host.Dispose();
        folder.Delete(recursive: true);
    }

    [Fact]
    public void NothingBreaksAndNothingIsLost()
    {
        using var notes = PlayedGame.NoteErrors(errors);
        var memory = new List<long>();
        var now = new DateTimeOffset(2030, 1, 1, 12, 0, 0, TimeSpan.Zero);
        for (var sitting = 0; sitting < Sittings; sitting++)
        {
            random = new Random(sitting);
            var data = Path.Combine(folder.FullName, $"{sitting / 8}");
            if (!Directory.Exists(data) && (sitting / 8 % 3) is var start and > 0)
            {
                PlayedCity.PutInto(data, start == 1 ? PlayedCity.Hour1 : PlayedCity.Week4);
            }

            // A lesson that is left begins anew, so there is nothing to compare.
            var hasLessons = sitting % 2 == 0;
            host = new HeadlessHost(now, data);
            PlayedGame.Begin(() => host.Step(), hasLessons);
            Play($"sitting {sitting}");
            if (!hasLessons)
            {
                Rest($"sitting {sitting}");
            }

            now = host.Now.AddMinutes(random.Next(1_000));
            host.Dispose();
            memory.Add(GC.GetTotalMemory(forceFullCollection: true) >> 20);
        }

        Assert.True(memory[^1] < memory[Sittings / 2] + 30, $"Games that have ended still hold memory. After each, in MB: {string.Join(' ', memory)}");
    }

    private void Play(string sitting)
    {
        for (var i = 0; i < ActionsInASitting; i++)
        {
            Act();
            host.Step(random.Next(20));
            AssertNoErrors($"{sitting}, action {i}");
        }
    }

    /// <summary>Whatever was opened closes, input is free, and device and server agree.</summary>
    private void Rest(string sitting)
    {
        SetNetwork(isReachable: true, LocalGameServerFault.None);
        host.Resize(1280, 720);
        for (var i = 0; PlayedGame.Top is not null; i++)
        {
            Assert.True(i < 300, $"{sitting}: {PlayedGame.Top} stays. {Story}");
            host.Player.Strike(Key.Escape);
            host.StepSeconds(1);
            if (i > 20)
            {
                // A question that wants an answer.
                TapSomeButton();
            }
        }

        host.StepSeconds(2);
        Assert.False(InputDisablerSystem.IsDisabled, $"{sitting}: input is blocked. {Story}");
        var camera = Game.GameboardCameraSystem;
        var focus = camera.FocusPoint.Value;
        host.Player.Drag(new Vector2(640, 300), new Vector2(700, 340));
        host.Player.Drag(new Vector2(640, 300), new Vector2(500, 260));
        Assert.True(focus != camera.FocusPoint.Value, $"{sitting}: the city doesn't move. {Story}");

        // The city may earn something just between the two.
        Assert.True(IsInStep() || IsInStep(), $"{sitting}: device and server differ. {Story}");
        AssertNoErrors(sitting);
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
        // At times the server doesn't answer, and at times a third fanfare has to be silent.
        errors.RemoveAll(static e => e.Contains(nameof(TransactionResultType.ServiceNotResponding), StringComparison.Ordinal) || e.Contains("fanfare", StringComparison.Ordinal));
        Assert.True(errors.Count == 0, $"{when}: {string.Join('\n', errors)}\n{Story}");
    }

    private void Act()
    {
        var hands = host.Player;
        switch (random.Next(100))
        {
            case < 25:
                TapSomeButton();
                break;
            case < 40 when FindBuilding() is { } building:
                Note($"tap {building}");
                hands.Tap(Eyes.At(building));
                break;
            case < 60 when FindBuilding() is { } building:
                Carry(building);
                break;
            case < 66:
                Do("tap", () => hands.Tap(Anywhere()));
                break;
            case < 74:
                Do("drag", () => hands.Drag(Anywhere(), Anywhere(), random.Next(1, 10)));
                break;
            case < 80:
                Do("scroll", () => hands.Scroll(Anywhere(), random.Next(-5, 6)));
                break;
            case < 82:
                Do("turn", () => hands.Turn(Anywhere(), Anywhere()));
                break;
            case < 86:
                Do("Escape", () => hands.Strike(Key.Escape));
                break;
            case < 88:
                Do("type", () => hands.Type(random.Next(2) == 0 ? "Ada" : "7"));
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

    private void TapSomeButton()
    {
        var buttons = Engine.Scenes.FindComponents<BasicButton>().Where(static b => b.SceneObject.ActiveInHierarchy).ToArray();
        if (buttons.Length > 0)
        {
            var button = buttons[random.Next(buttons.Length)].SceneObject;
            Note($"press {button.Name}");
            host.Player.Tap(HeadlessInput.Find(button));
        }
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
