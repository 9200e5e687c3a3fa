using Spirefold.Authoring;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>A new player learns the game with his own hands, on the real screens.</summary>
public sealed class FirstHourTests : IDisposable
{
    /// <summary>All that the player is told in the first ten minutes.</summary>
    internal static readonly string[] Lessons = [.. Enumerable.Range(1, 7).Select(static i => $"FTUEInitial{i}"), "FTUEHero", "FTUEFives", "FTUECritters", "FTUEBalloons"];

    private const double Minutes = 45;

    /// <summary>What a player finds, by which minute at the soonest and at the latest. docs/economy.md has the whole month.</summary>
    private static readonly (string Building, double Soonest, double Latest)[] Pace =
        [("BuildingHomeBasic_2", 0, 1), ("BuildingPostOffice_1", 0.5, 5), ("BuildingHomeBasic_4", 2, 20), ("BuildingHomeBasic_5", 7, Minutes)];

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("lessons");
    private readonly List<string> errors = [];
    private readonly IDisposable notes;
    private readonly HeadlessHands hands;
    private readonly Newcomer player;

    /// <summary>The steps in which the player has left the game.</summary>
    private readonly HashSet<(string Lesson, int Step)> left = [];
    private HeadlessHost host;
    private bool leavesEveryStep;

    public FirstHourTests()
    {
        hands = new HeadlessHands(() => host!, MayLeave);
        (player, notes) = (new Newcomer(hands), PlayedGame.NoteErrors(errors));
        host = new HeadlessHost(dataFolder: folder.FullName);
        SharedRandom.Seed(5);
        Begin();
    }

    public static TheoryData<int> Lucks { get; } = [.. Enumerable.Range(1, LongRuns.Choose(seconds: 1, full: 8))];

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
        PlayUntil(static () => Lessons.All(Learned.Contains), 500);
        Assert.Equal(Newcomer.CityName, PlayerNameCache.Instance.GetPlayerName(LocalPlayerInfo.Instance.Pid.Value.Value).Value);

        // The lesson about the store leads to its free crate.
        Assert.Contains("store_pack_daily", LocalPlayerInfo.Instance.Blob.StoreEntryCooldowns.Keys);
        Assert.True(errors.Count == 0, string.Join("\n", errors));
    }

    /// <summary>The hand shows one way to merge them. The other one is as good.</summary>
    [Fact]
    public void CottagesMergeEitherWay()
    {
        host.StepUntil(static () => ToDoList.OuterController is FTUEController { CurrentStep.actionType: nameof(WaitForTileMerge) });
        hands.Wait(1);
        var (first, second) = (Land.TileOf("village_first_home"), Land.TileOf("village_second_home"));
        Assert.True(player.Carry(second, first));
        hands.Wait(3);
        Assert.Equal("BuildingHomeBasic_2", GameboardModel.Instance.Get(first)!.Id);
    }

    /// <summary>Each time the lesson begins anew, and each time the player gets a step further.</summary>
    [Fact]
    public void EveryStepCanBeLeft()
    {
        leavesEveryStep = true;
        PlayUntil(static () => Lessons.All(Learned.Contains), 2_000);
        Assert.Superset(Lessons.ToHashSet(), left.Select(static l => l.Lesson).ToHashSet());
        Assert.True(errors.Count == 0, string.Join("\n", errors));
    }

    /// <summary>With time to look and think after each thing that he does, whatever luck he has.</summary>
    [Theory]
    [MemberData(nameof(Lucks))]
    public void TheFirstHourKeepsItsPace(int luck)
    {
        SharedRandom.Seed(luck);
        var begin = Clock.Game;
        var found = new Dictionary<string, double>();
        for (var now = 0.0; now < Minutes; now = (Clock.Game - begin) / 60)
        {
            player.Play();
            hands.Wait(5);
            foreach (var building in LocalPlayerInfo.Instance.Blob.DiscoveredIds)
            {
                found.TryAdd(building, now);
            }
        }

        Assert.All(Pace, p => Assert.InRange(found.GetValueOrDefault(p.Building, double.PositiveInfinity), p.Soonest, p.Latest));
        Assert.True(errors.Count == 0, string.Join("\n", errors));
    }

    private void Begin() => PlayedGame.Begin(() => host.Step(), hasLessons: true);

    private void PlayUntil(Func<bool> isReached, double seconds)
    {
        for (var end = host.Now.AddSeconds(seconds); !isReached();)
        {
            Assert.True(host.Now < end, $"Learned so far: {string.Join(", ", Learned)}. On top: {PlayedGame.Top}. In the hand: {MergeHandleViewModel.activeHandle?.Data}, at rest: {MergeHandleViewModel.activeHandle?.IsResting}. Left: {string.Join(", ", left)}");
            try
            {
                hands.Wait(1);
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

    private void MayLeave()
    {
        if (leavesEveryStep && ToDoList.OuterController is FTUEController { CurrentStep: { } step, Data: var lesson } && left.Add((lesson.id, Array.IndexOf(lesson.actions!, step))))
        {
            throw new GameLeftException();
        }
    }

    private sealed class GameLeftException : Exception;
}
