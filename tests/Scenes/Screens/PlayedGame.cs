using System.Diagnostics;
using Spirefold.Authoring.Screens;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>The whole game as far as the city, and what a test needs to be there: what a player happened to have, the next one lacks.</summary>
internal static class PlayedGame
{
    private static readonly TimeSpan LongestStart = TimeSpan.FromMinutes(1);

    /// <summary>The game of someone who has played for a while, without a window, after all that greets the player.</summary>
    public static HeadlessHost Open(string city)
    {
        var host = new HeadlessHost();
        try
        {
            PlayedCity.PutInto(DataFolder.Path, city);
            Begin(() => host.Step());
            CloseAll(() => host.StepSeconds(1));
            return host;
        }
        catch
        {
            // The next test could not have one beside it.
            host.Dispose();
            throw;
        }
    }

    /// <param name="step">Lets a frame pass.</param>
    /// <param name="hasLessons">Otherwise the player is left alone from the start.</param>
    public static void Begin(Action step, bool hasLessons = false)
    {
        GameStart.Begin();
        var begin = Stopwatch.StartNew();
        while (GameComponent.InstanceOrNull?.DLCStartupComplete.Value != true)
        {
            Assert.True(begin.Elapsed < LongestStart, "The game doesn't start.");
            step();
            if (!hasLessons && ModelRoot.InstanceOrNull?.FTUESystem is { } lessons)
            {
                lessons.Running = false;
            }

            // Files are read meanwhile.
            Thread.Sleep(1);
        }
    }

    /// <summary>The screen that has the input.</summary>
    public static GameController? Top => ToDoList.OuterController ?? ToDoList.Controller;

    /// <summary>A hero whose new level the player hasn't seen, and who offers no work: a tap looks at him.</summary>
    public static Citizen RisenHero => ModelRoot.Instance.CitySim.Heroes.First(static h => h.Data.Level > h.CurrentLevel && !h.Data.IsActionReady);

    /// <summary>What greets the player goes, so that the city is seen.</summary>
    public static void CloseAll(Action wait)
    {
        wait();
        Close(wait);
    }

    /// <summary>What is on top now, and what comes up from under it.</summary>
    public static void Close(Action wait)
    {
        for (var i = 0; Top is ModalController screen; i++)
        {
            Assert.True(i < 50, $"{screen.Name} doesn't close.");
            screen.Close();
            wait();
        }
    }

    /// <summary>The next parcel is the player's, with nothing on it yet: a town may be built up to the last lot.</summary>
    public static void TakeLand(Action wait)
    {
        var board = GameboardModel.Instance;
        var parcel = board.Land.GetActiveSignSubdivisions().MinBy(static p => p.UnlockAmount)!;
        var taken = ModelRoot.Instance.TransactionProcessor.CommitAsync(new UnlockLandSubdivision(board.CityId.Value, parcel.id));
        for (var i = 0; !taken.IsCompleted; i++)
        {
            Assert.True(i < 50, $"{parcel.id} stays locked.");
            wait();
        }

        CloseAll(wait);
    }

    /// <summary>The only stadium is in the storage, where nothing else waits.</summary>
    public static void StoreStadium(HeadlessHost host) => host.Run(static () => Gift.Give(static () =>
    {
        var (tiles, storage) = (GameboardModel.Instance.City.Value!.TileDict, LocalPlayerInfo.Instance.Blob.BuildingStorage);
        foreach (var (index, _) in tiles.Where(static t => t.Value.Id!.StartsWith("BuildingStadiumSoccer", StringComparison.Ordinal)).ToArray())
        {
            tiles[index] = new TileData(TileData.EmptyId, index);
        }

        storage.RemoveAllEntries();
        storage.AddEntry(new BuildingStorageEntry("BuildingStadiumSoccer_1"));
    }));

    /// <summary>In the time of the game, of which half a minute is enough for everything.</summary>
    public static void WaitUntil(WindowHost host, Func<bool> hasCome)
    {
        for (var end = Clock.Game + 30; !hasCome();)
        {
            Assert.True(Clock.Game < end);
            host.Skip(0.02);
        }
    }

    /// <summary>Adds every line that is logged as an error, until it is disposed.</summary>
    public static IDisposable NoteErrors(List<string> errors)
    {
        EngineConsole.Written += Note;
        return new DisposableRefCounter(() => EngineConsole.Written -= Note);

        void Note(string text, string stackTrace, ConsoleEntryKind kind)
        {
            if (kind is ConsoleEntryKind.Error or ConsoleEntryKind.Exception)
            {
                errors.Add($"{text}\n{stackTrace}");
            }
        }
    }
}
