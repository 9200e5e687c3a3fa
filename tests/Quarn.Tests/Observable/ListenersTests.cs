namespace Spirefold;

public sealed class ListenersTests
{
    [Fact]
    public void WhereAChangeHasToOutlastItsListenersAllOfThemHearOfIt()
    {
        var (list, set, heard) = (new ObservableList<int>([1]), new ObservableHashSet<int>([1]), 0);
        list.CollectionModified += static (_, _) => throw new InvalidOperationException();
        list.CollectionModified += (_, _) => heard++;
        set.CollectionModified += static (_, _) => throw new InvalidOperationException();
        set.CollectionModified += (_, _) => heard++;
        using (Listeners.Outlast())
        {
            list.Clear();
            set.Clear();
        }

        Assert.Equal(2, heard);
    }
}
