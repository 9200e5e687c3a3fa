using System.Collections;

namespace Spirefold;

public class ObservableDictionaryTests
{
    private readonly List<string> log = [];

    [Fact]
    public void EachEffectiveChangeIsAnnouncedOnce()
    {
        var map = Watch(new ObservableDictionary<string, int>(new Dictionary<string, int> { ["a"] = 1 }));

        map["a"] = 1;
        Assert.False(map.Remove("x"));
        map.AddRange(Pairs(("a", 1)));
        Assert.Throws<ArgumentException>(() => map.Add("a", 2));
        Assert.Empty(log);

        map["a"] = 2;
        map["b"] = 3;
        map.AddRange(Pairs(("a", 2), ("b", 4), ("c", 5)));
        map.RaiseKeyModified("c");
        map.RaiseValueModified("c");
        ((ICollection<KeyValuePair<string, int>>)map).Remove(new("c", 0));
        map.ReplaceWith(Pairs(("d", 6)));
        map.Clear();
        map.Clear();
        map.ReplaceWith([]);

        Assert.Equal(
            [
                "Set a 1>2 []", "Add b 0>3 []", "AddRange  0>0 [b=3,c=0]", "KeyModified c 0>5 []", "ValueModified c 0>5 []",
                "Remove c 0>5 []", "ReplaceRange  0>0 [a=2,b=4]", "Clear  0>0 [d=6]", "ReplaceRange  0>0 []",
            ],
            log);
    }

    [Fact]
    public void TheValueComparerDecidesKeyedWritesOnly()
    {
        var map = Watch(new ObservableDictionary<string, int>(null, EqualityComparer<int>.Create((_, _) => false)) { ["a"] = 1 });
        log.Clear();

        map["a"] = 1;
        map.AddRange(Pairs(("a", 1)));

        Assert.Equal(["Set a 1>1 []"], log);
        Assert.False(map.ContainsValue(1));
        Assert.Contains(new KeyValuePair<string, int>("a", 1), (ICollection<KeyValuePair<string, int>>)map);
    }

    [Fact]
    public void AMissingKeyFailsExceptInASafeMap()
    {
        var safe = new SafeObservableDictionary<string, int>();

        Assert.Equal(0, safe["x"]);
        Assert.Empty(safe);
        Assert.Throws<KeyNotFoundException>(() => ((ObservableDictionary<string, int>)safe)["x"]);
        Assert.Throws<KeyNotFoundException>(() => ((IDictionary)safe)["x"]);
        Assert.Throws<KeyNotFoundException>(() => safe.RaiseKeyModified("x"));
    }

    [Fact]
    public void AnUntypedCallerSeesTheSameMap()
    {
        var map = new ObservableDictionary<string, int>();
        IDictionary untyped = map;

        Watch(map);
        untyped["a"] = 1;

        Assert.Equal(["Add a 0>1 []"], log);
        Assert.False(untyped.Contains(1));
        Assert.Throws<InvalidCastException>(() => untyped["a"] = "text");
        Assert.Equal(1, map["a"]);
    }

    private static KeyValuePair<string, int>[] Pairs(params (string Key, int Value)[] pairs) =>
        [.. pairs.Select(pair => KeyValuePair.Create(pair.Key, pair.Value))];

    private ObservableDictionary<string, int> Watch(ObservableDictionary<string, int> map)
    {
        map.CollectionModified += (_, change) => log.Add(
            $"{change.Modification} {change.Key} {change.OldValue}>{change.SingleValue} "
            + $"[{string.Join(',', (change.MultipleItems ?? []).Select(pair => $"{pair.Key}={pair.Value}"))}]");
        return map;
    }
}
