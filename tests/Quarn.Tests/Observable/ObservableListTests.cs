namespace Spirefold;

public class ObservableListTests
{
    private readonly List<string> log = [];

    [Fact]
    public void AMirrorCanRepeatEveryChange()
    {
        var random = new Random(3);
        var list = new ObservableList<int>([1, 2, 3]);
        var mirror = list.ToList();
        list.CollectionModified += (_, change) => Repeat(change, mirror);

        for (var i = 0; i < 3_000; i++)
        {
            ChangeSomething(list, random);
            Assert.Equal(list, mirror);
        }
    }

    [Fact]
    public void OnlyEffectiveChangesAreAnnounced()
    {
        var list = Watch(new ObservableList<int>([1, 2]));

        list[0] = 1;
        Assert.False(list.Remove(9));
        list.RemoveAll(n => n == 9);
        Assert.Empty(log);

        list[0] = 4;
        list.AddRange([]);
        list.AddRange([2, 3]);
        Assert.Equal(2, list.RemoveAll(n => n == 2));
        list.RaiseItemModified(1);
        list.Clear();
        list.Clear();

        Assert.Equal(
            ["Set 1>4 [] 0", "AddRange 0>0 [] 2", "AddRange 0>0 [2,3] 2", "Remove 0>2 [] 1", "Remove 0>2 [] 1", "ItemModified 0>3 [] 1", "Clear 0>0 [4,3] -1"],
            log);
    }

    [Fact]
    public void ABadIndexFailsWhetherOrNotSomebodyListens()
    {
        var list = new ObservableList<int>();

        Assert.Throws<ArgumentOutOfRangeException>(() => list.RaiseItemModified(0));
        Assert.Throws<ArgumentOutOfRangeException>(() => Watch(list).Insert(1, 1));
        Assert.Empty(log);
    }

    private static void ChangeSomething(ObservableList<int> list, Random random)
    {
        var (value, index) = (random.Next(10), random.Next(list.Count + 1));
        switch (random.Next(8))
        {
            case 0 when index < list.Count:
                list[index] = value;
                break;
            case 1 when index < list.Count:
                list.RemoveAt(index);
                break;
            case 2:
                list.AddRange(list.Select(n => n + 1).Take(5).ToArray());
                break;
            case 3:
                list.Insert(index, value);
                break;
            case 4:
                list.Remove(value);
                break;
            case 5:
                list.RemoveAll(n => n % 5 == value % 5);
                break;
            case 6 when value == 0:
                list.Clear();
                break;
            default:
                list.Add(value);
                break;
        }
    }

    private static void Repeat(ObservableList<int>.ModifiedEventArgs change, List<int> mirror)
    {
        switch (change.Modification)
        {
            case ListModification.Set:
                Assert.Equal(mirror[change.Index], change.OldItem);
                mirror[change.Index] = change.SingleItem;
                break;
            case ListModification.Add or ListModification.Insert:
                mirror.Insert(change.Index, change.SingleItem);
                break;
            case ListModification.AddRange:
                mirror.InsertRange(change.Index, change.MultipleItems!);
                break;
            case ListModification.Remove:
                Assert.Equal(mirror[change.Index], change.SingleItem);
                mirror.RemoveAt(change.Index);
                break;
            case ListModification.Clear:
                Assert.Equal(mirror, change.MultipleItems);
                mirror.Clear();
                break;
        }
    }

    private ObservableList<int> Watch(ObservableList<int> list)
    {
        list.CollectionModified += (_, change) => log.Add(
            FormattableString.Invariant($"{change.Modification} {change.OldItem}>{change.SingleItem} [{string.Join(',', change.MultipleItems ?? [])}] {change.Index}"));
        return list;
    }
}
