namespace Spirefold;

public class ObservableHashSetTests
{
    [Fact]
    public void EachEffectiveChangeIsAnnouncedOnce()
    {
        var log = new List<string>();
        var set = new[] { 1, 2, 2 }.ToObservableHashSet();
        set.CollectionModified += (_, change) =>
            log.Add($"{change.Modification} {change.SingleItem} [{string.Join(',', (change.MultipleItems ?? []).Order())}] of {set.Count}");

        Assert.False(set.Add(1));
        Assert.False(set.Remove(9));
        set.UnionWith([1, 2]);
        set.IntersectWith([1, 2, 3]);
        set.ExceptWith([3]);
        Assert.Throws<KeyNotFoundException>(() => set.RaiseItemModified(9));
        Assert.Empty(log);

        Assert.True(set.Add(3));
        Assert.True(set.Remove(3));
        set.UnionWith([2, 4, 4, 5]);
        set.ExceptWith([5, 6]);
        set.RaiseItemModified(4);
        set.IntersectWith([4]);
        set.Clear();
        set.Clear();

        Assert.Equal(
            [
                "Add 3 [] of 3", "Remove 3 [] of 2", "AddRange 0 [4,5] of 4", "RemoveRange 0 [5] of 3",
                "ItemModified 4 [] of 3", "RemoveRange 0 [1,2] of 1", "Clear 0 [4] of 0",
            ],
            log);
    }
}
