/*
 * Checks two caches. The asynchronous one has a size limit and is driven through a subclass whose
 * fetches the test answers by hand: Update stores values, GetDirect reads without fetching, and
 * Get asks for absent keys. The memo table computes a value on a miss.
 */
using Quarn.Core.Tasks;
using Quarn.Core.Util;

namespace Quarn.Tests.Core;

public sealed class CacheTests
{
    [Fact]
    public void DropsTheLeastRecentlyUsed()
    {
        var cache = new Profiles(2);
        cache.Update("a", 1);
        cache.Update("b", 1);
        // This read makes "b" the least recently used of the two entries, so adding "c" pushes out
        // "b" and not "a".
        cache.GetDirect("a");
        cache.Update("c", 1);

        Assert.True(cache.GetDirect("b").IsEmpty);
        Assert.True(cache.GetDirect("a").IsSet);
        // Under IsNewer 0 does not beat 1, so Update returns false and the stored value stays.
        Assert.False(cache.Update("a", 0));
        Assert.Equal(1, cache.GetDirect("a").Value);
    }

    [Fact]
    public async Task FetchesOnlyWhatIsMissingAndKeepsTheNewerValue()
    {
        var cache = new Profiles(4);
        cache.Update("a", 1);
        var one = cache.Get("b");
        // A pending fetch does not count as cached: this request names "b" again and leaves out
        // only "a".
        var all = cache.Get(new HashSet<string> { "a", "b", "nobody" });
        // The 9 is stored before the fetched 5 arrives. As 5 is not newer, both waiters must get
        // 9.
        cache.Update("b", 9);

        cache.Fetched.SetResult(new Dictionary<string, int> { ["b"] = 5 });

        Assert.Equal(["b", "b nobody"], cache.Requests);
        Assert.Equal(9, (await one).Value);
        Assert.Equal(new Dictionary<string, int> { ["a"] = 1, ["b"] = 9 }, await all);
        Assert.True(cache.Get(new HashSet<string> { "a", "b" }).IsCompleted);
        Assert.Equal(2, cache.Requests.Count);
    }

    [Fact]
    public void ManyUpdatesMakeRoomForAll()
    {
        var cache = new Profiles(4);
        cache.Update(new Dictionary<string, int> { ["a"] = 1, ["b"] = 1, ["c"] = 1, ["d"] = 1 });
        cache.Update(new Dictionary<string, int> { ["a"] = 2, ["e"] = 1, ["f"] = 1 });

        Assert.Equal(4, cache.Count);
        Assert.True(cache.GetDirect("d").IsSet);
        Assert.Equal(2, cache.GetDirect("a").Value);
    }

    [Fact]
    public void AMemoTableKeepsTheFirstValues()
    {
        var loads = 0;
        var cache = new AutoCache<string, int>(_ => ++loads, 1);

        // With room for one entry "a" keeps its place, so "b" is computed at each read (2, then
        // 3). After the flush "b" is first and stays at 4.
        Assert.Equal([1, 1, 2, 3], new[] { cache["a"], cache["a"], cache["b"], cache["b"] });
        cache.Flush();
        Assert.Equal([4, 4], new[] { cache["b"], cache["b"] });
    }

    private sealed class Profiles(int max) : AsyncCacheBase<string, int>(max)
    {
        /// <summary>
        /// One source answers all fetches, so a single SetResult completes every pending request.
        /// </summary>
        public TaskCompletionSource<IReadOnlyDictionary<string, int>> Fetched { get; } = new();

        public List<string> Requests { get; } = [];

        protected override Task<Option<int>> Fetch(string key) =>
            Fetch(new HashSet<string> { key }).CallbackOrForwardErrors(fetched => Option<string>.Some(key).FlatLookup((IDictionary<string, int>)fetched.Result));

        protected override Task<IReadOnlyDictionary<string, int>> Fetch(ISet<string> keys)
        {
            Requests.Add(string.Join(' ', keys));
            return Fetched.Task;
        }

        protected override bool IsNewer(int original, int other) => other > original;
    }
}
