/*
 * These tests check that stored jobs and tracked events outlive the object that stored them. Both
 * open one storage after another on the same in-memory preferences, which stands in for a restart.
 * Jobs are stored through one instance and come back through the load callback while the next
 * instance runs Init, so callbacks must be attached before that call.
 */
using Quarn.Core.Util;
using Quarn.Core.Util.Storage;
using Quarn.Qdk.Services.Track;

namespace Quarn.Tests.Services;

public sealed class PreferencesJobStorageTests
{
    private readonly InMemoryPreferences prefs = new();

    [Fact]
    public void KeepsTheNewestJobsOverARestartAlsoWhenTheyAreStoredAgain()
    {
        var first = Open(_ => { });
        foreach (var job in new[] { "a,1", "b,2", "c,3" })
        {
            first.Store(job);
        }

        // Three jobs were stored but only the newest two remain in the text, while the counter
        // beside it still says 3.
        Assert.Equal(("b,2\nc,3", 3), (prefs.GetString("p0"), prefs.GetInt("p0-cnt")));
        first.BeginBatch();
        first.Store("d,4");

        // Every job is stored again while it is being loaded. The next Open must then find c and d
        // once each, with b pushed out.
        Open(storage => storage.OnJobLoaded += (_, args) => storage.Store(args.Job));
        var loaded = new List<string>();
        Open(storage => storage.OnJobLoaded += (_, args) => loaded.Add(args.Job));

        Assert.Equal(["c,3", "d,4"], loaded);
    }

    [Fact]
    public void TrackedEventsWaitInThePreferencesUntilTheyAreSent()
    {
        TrackEvent[] events = [.. Enumerable.Range(0, 120).Select(static i => new TrackEvent($"e{i}", "1", "{}", false))];
        using (var journal = OpenJournal(static _ => { }))
        {
            Array.ForEach(events, journal.Store);
            // This removes the 108 events whose index is not a multiple of ten, so 12 of the 120
            // stay.
            journal.Remove(events.Where(static (_, i) => i % 10 > 0));
        }

        var loaded = new List<string?>();
        using var next = OpenJournal(e => loaded.Add(e.EventName));
        // Ordinal order compares character by character, which puts e100 and e110 between e10 and
        // e20.
        Assert.Equal(["e0", "e10", "e100", "e110", "e20", "e30", "e40", "e50", "e60", "e70", "e80", "e90"], loaded.Order(StringComparer.Ordinal));

        JobJournal<TrackEventBase> OpenJournal(Action<TrackEventBase> load)
        {
            var opened = new JobJournal<TrackEventBase>(new PreferencesTrackStorage(prefs, new JsonTrackCallFactory(), "Game-", new BatcherSettings(1000, 1, 100, 1, 0)));
            opened.Init(load);
            return opened;
        }
    }

    private PreferencesJobStorage<string> Open(Action<PreferencesJobStorage<string>> prepare)
    {
        var storage = new PreferencesJobStorage<string>(prefs, new BatcherSettings(5, 2, 10, 1, 0), "p", new TextSerializer()) { MaxCallsPerBatch = 2 };
        storage.OnJobLoaded += (_, _) => { };
        prepare(storage);
        // Init raises OnJobLoaded, so it has to follow prepare or the test's handler would miss
        // the jobs.
        storage.Init();
        return storage;
    }
}
