using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>A new player learns the game with his own hands, on the real screens.</summary>
public sealed class FirstHourTests : IDisposable, INewHands
{
    private static readonly string[] Opening = [.. Enumerable.Range(1, 7).Select(static i => $"FTUEInitial{i}")];

    /// <summary>What a player finds, by which minute at the soonest and at the latest. docs/economy.md has the whole month.</summary>
    private static readonly (string Building, double Soonest, double Latest)[] Pace =
        [("BuildingHomeBasic_2", 0, 1), ("BuildingPostOffice_1", 0.5, 5), ("BuildingHomeBasic_4", 2, 12)];

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("lessons");
    private readonly List<string> errors = [];
    private readonly IDisposable notes;
    private readonly Newcomer player;

    /// <summary>The steps in which the player has left the game.</summary>
    private readonly HashSet<(string Lesson, int Step)> left = [];
    private HeadlessHost host;
    private bool leavesEveryStep;

    public FirstHourTests()
    {
        (player, notes) = (new Newcomer(this), PlayedGame.NoteErrors(errors));
        host = new HeadlessHost(dataFolder: folder.FullName);
        SharedRandom.Seed(5);
        Begin();
    }

    private static ISet<string> Learned => LocalPlayerInfo.Instance.Blob.CompletedFTUEs;

    public void Dispose()
    {
        notes.Dispose();
        host.Dispose();
        folder.Delete(recursive: true);
    }

    [Fact]
    public void EveryLessonRunsThrough()
    {
        PlayUntil(static () => Opening.All(Learned.Contains), 900);
        Assert.Equal(Newcomer.CityName, PlayerNameCache.Instance.GetPlayerName(LocalPlayerInfo.Instance.Pid.Value.Value).Value);
        Assert.Empty(errors);
    }

    /// <summary>Each time the lesson begins anew, and each time the player gets a step further.</summary>
    [Fact]
    public void EveryStepCanBeLeft()
    {
        leavesEveryStep = true;
        PlayUntil(static () => Opening.All(Learned.Contains), 2_000);
        Assert.Superset(Opening.ToHashSet(), left.Select(static l => l.Lesson).ToHashSet());
        Assert.Empty(errors);
    }

    /// <summary>With time to look and think after each thing that he does.</summary>
    [Fact]
    public void TheFirstMinutesKeepTheirPace()
    {
        var begin = Clock.Game;
        const double Minutes = 12;
        var found = new Dictionary<string, double>();
        for (var now = 0.0; now < Minutes; now = (Clock.Game - begin) / 60)
        {
            player.Play();
            Pass(3.5);
            foreach (var building in LocalPlayerInfo.Instance.Blob.DiscoveredIds)
            {
                found.TryAdd(building, now);
            }
        }

        Assert.All(Pace, p => Assert.InRange(found.GetValueOrDefault(p.Building, Minutes + 1), p.Soonest, p.Latest));
        Assert.Empty(errors);
    }

    void INewHands.Wait(double seconds) => Pass(seconds);

    void INewHands.Press(Vector2 pixel)
    {
        host.Player.Press(pixel);
        Pass(0);
    }

    void INewHands.Move(Vector2 pixel)
    {
        host.Player.Move(pixel);
        Pass(0);
    }

    void INewHands.Lift()
    {
        host.Player.Lift();
        Pass(0);
    }

    void INewHands.Write(TextField field, string text)
    {
        host.Player.Tap(field.SceneObject);
        host.Player.Type(text);
    }

    private void Begin() => PlayedGame.Begin(() => host.Step(), hasLessons: true);

    private void PlayUntil(Func<bool> isReached, double seconds)
    {
        for (var end = host.Now.AddSeconds(seconds); !isReached();)
        {
            Assert.True(host.Now < end, $"Learned so far: {string.Join(", ", Learned)}. On top: {PlayedGame.Top}. Left: {string.Join(", ", left)}");
            try
            {
                Pass(1);
                player.Play();
            }
            catch (GameLeftException)
            {
                var now = host.Now;
                host.Dispose();
                host = new HeadlessHost(now, folder.FullName);
                Begin();
            }
        }
    }

    private void Pass(double seconds)
    {
        for (var end = Clock.Game + seconds; ;)
        {
            if (leavesEveryStep && ToDoList.OuterController is FTUEController { CurrentStep: { } step, Data: var lesson } && left.Add((lesson.id, Array.IndexOf(lesson.actions!, step))))
            {
                throw new GameLeftException();
            }

            if (Clock.Game >= end)
            {
                return;
            }

            host.Step();
        }
    }

    private sealed class GameLeftException : Exception;
}
