/*
 * Plays the lessons game after game with a Newcomer and puts mistakes in his way, to find those
 * after which he no longer gets on. PlayWithMistakes asks Choose for an untried mistake at each
 * new moment, makes it, and then lets the Newcomer go on until the step changes or its time is up,
 * which is noted as a trap. What was tried is kept across games, so that later ones fill the gaps,
 * while each game has its own seed and data folder.
 */
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>A new player does something wrong at each moment of the lessons, and still gets on.</summary>
public sealed class MistakeTests : IDisposable
{
    /// <summary>In the game's time. A lesson that has shown something for so long while the player tries shows it in vain.</summary>
    private const double LongestStep = 100;

    /// <summary>Between two lessons he plays for as long as he likes.</summary>
    private const double LongestPlay = 600;

    private static readonly int Games = LongRuns.Choose(seconds: 1, full: 40);

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("mistakes");
    private readonly List<string> errors = [];
    private readonly Dictionary<Moment, HashSet<string>> tried = [];
    private readonly List<string> traps = [];
    private readonly HeadlessHands hands;
    private readonly Newcomer player;
    private readonly (string Name, Action Make)[] mistakes;
    private HeadlessHost host = null!;
    /// <summary>
    /// The current game's folder, kept so that Return can open the same game again.
    /// </summary>
    private string data = "";

    public MistakeTests()
    {
        // Asks for the host at each use, because every game and every return replaces it.
        hands = new HeadlessHands(() => host);
        player = new Newcomer(hands);
        mistakes = [.. new Mistakes(hands).All, ("makes the window upright", () => host.Resize(720, 1280)), ("makes it small", () => host.Resize(800, 600)), ("quits and returns", Return)];
    }

    private static ISet<string> Learned => LocalPlayerInfo.Instance.Blob.CompletedFTUEs;

    public void Dispose()
    {
        host.Dispose();
        folder.Delete(recursive: true);
    }

    [Fact]
    public void NoMistakeIsATrap()
    {
        using var notes = PlayedGame.NoteErrors(errors);
        for (var game = 0; game < Games; game++)
        {
            var count = tried.Values.Sum(static t => t.Count);
            PlayWithMistakes(game);
            // A whole game that found nothing new to try ends the search early.
            if (tried.Values.Sum(static t => t.Count) == count)
            {
                break;
            }
        }

        var combinations = tried.SelectMany(static t => t.Value.Select(m => $"{t.Key}\t{m}")).ToArray();
        File.WriteAllLines(Path.Combine(AppContext.BaseDirectory, "mistakes.tsv"), combinations.Order());
        Assert.True(traps.Count == 0, $"{traps.Count} of {combinations.Length} mistakes are traps:\n{string.Join('\n', traps)}");
        Assert.Empty(errors);
    }

    private void PlayWithMistakes(int game)
    {
        SharedRandom.Seed(game + 1);
        data = Path.Combine(folder.FullName, $"{game}");
        Begin(DateTimeOffset.UtcNow);
        var seen = new HashSet<Moment>();
        var (step, lastMistake, end) = ((ProtoAction?)null, "", host.Now.AddSeconds(LongestPlay));

        // At times he is too quick.
        for (var turn = 0; !FirstHourTests.Lessons.All(Learned.Contains); turn++)
        {
            hands.Wait(turn % 4 == 0 ? 0.1 : 1);
            var lesson = ToDoList.OuterController as FTUEController;
            // A new step gets a fresh time limit and an empty list of mistakes, and the window its
            // usual size, which a mistake may have changed.
            if (lesson?.CurrentStep != step)
            {
                (step, lastMistake) = (lesson?.CurrentStep, "");
                end = host.Now.AddSeconds(step is null ? LongestPlay : LongestStep);
                host.Resize(1280, 720);
            }

            var now = new Moment(lesson?.Data.id ?? "", step is null ? -1 : Array.IndexOf(lesson!.Data.actions!, step), ToDoList.Controller?.Name, MergeHandleViewModel.activeHandle is not null);
            // Choose marks what it returns as tried, so it comes last, after the checks that a
            // lesson is on and that this game hasn't met the moment yet. When all were tried it
            // returns an empty pair, whose Make is null.
            if (step is not null && seen.Add(now) && Choose(now, game) is { Make: not null } mistake)
            {
                lastMistake += $"{now}: {mistake.Name}. ";
                mistake.Make();
                // A mistake can itself take a minute, so the time to recover is counted from its
                // end.
                end = host.Now.AddSeconds(LongestStep);
                continue;
            }

            if (host.Now > end)
            {
                traps.Add($"Game {game}, {string.Join(" ", Learned.TakeLast(1))} {lastMistake}Then at {now}, on top: {PlayedGame.Top}, in the hand: {MergeHandleViewModel.activeHandle?.Data?.Id}");
                // Between lessons there is nothing to skip, so the game ends here. Within one, the
                // lesson is skipped and the rest is still tested.
                if (step is null)
                {
                    break;
                }

                FTUESystem.Instance.SkipActiveFTUE();
                end = host.Now.AddSeconds(LongestStep);
            }

            player.Play();
        }

        host.Dispose();
    }

    /// <summary>One that wasn't tried at this moment. Each moment begins with another one, so that one game sees them all.</summary>
    private (string Name, Action Make) Choose(Moment moment, int game)
    {
        if (!tried.TryGetValue(moment, out var known))
        {
            tried[moment] = known = [];
        }

        // The start moves by three for each moment and by one for each game. With twenty mistakes,
        // the ninth moment in game 0 starts at 8 * 3 = 24, which is index 4.
        var first = (tried.Keys.ToList().IndexOf(moment) * 3) + game;
        // Add is true just for a name that is new at this moment, and the search stops there, so
        // finding a mistake also records it, and no other.
        return Enumerable.Range(first, mistakes.Length).Select(i => mistakes[i % mistakes.Length]).FirstOrDefault(m => known.Add(m.Name));
    }

    private void Return()
    {
        // Read before the host is gone, so that the game's time goes on where it stopped.
        var now = host.Now;
        host.Dispose();
        Begin(now);
    }

    private void Begin(DateTimeOffset now)
    {
        host = new HeadlessHost(now, data);
        PlayedGame.Begin(() => host.Step(), hasLessons: true);
    }

    /// <summary>
    /// Equal by its values, which lets it serve as a key across games. One step gives several
    /// moments when the screen or the hand changes.
    /// </summary>
    private sealed record Moment(string Lesson, int Step, string? Screen, bool IsHolding);
}
