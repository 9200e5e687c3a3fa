using Quarn.Core.Util;
using Quarn.Core.Util.Storage;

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

        Assert.Equal(("b,2\nc,3", 3), (prefs.GetString("p0"), prefs.GetInt("p0-cnt")));
        first.BeginBatch();
        first.Store("d,4");

        Open(storage => storage.OnJobLoaded += (_, args) => storage.Store(args.Job));
        var loaded = new List<string>();
        Open(storage => storage.OnJobLoaded += (_, args) => loaded.Add(args.Job));

        Assert.Equal(["c,3", "d,4"], loaded);
    }

    private PreferencesJobStorage<string> Open(Action<PreferencesJobStorage<string>> prepare)
    {
        var storage = new PreferencesJobStorage<string>(prefs, new BatcherSettings(5, 2, 10, 1, 0), "p", new TextSerializer()) { MaxCallsPerBatch = 2 };
        storage.OnJobLoaded += (_, _) => { };
        prepare(storage);
        storage.Init();
        return storage;
    }
}
