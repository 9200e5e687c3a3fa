namespace Spirefold;

public class ObservableTests
{
    private readonly List<string> log = [];

    [Fact]
    public void OnlyANewValueIsAnnounced()
    {
        var number = Watch(new Observable<int>(5));

        number.Value = 5;
        Assert.Empty(log);

        number.Value = 6;
        Assert.Equal(["Changed 5>6 at 6", "ChangedValue 5>6 at 6"], log);

        var instant = DateTimeOffset.UnixEpoch;
        var time = Watch(new Observable<DateTimeOffset>(instant));
        log.Clear();
        time.Value = instant.ToOffset(TimeSpan.FromHours(2));
        Assert.Empty(log);
        Assert.Equal(TimeSpan.Zero, time.Value.Offset);
    }

    [Fact]
    public void EverySetCountsWithoutAComparerAndARaiseNeedsNoSet()
    {
        var number = Watch(new Observable<int>(5, null)).Value = 5;
        Assert.Equal(["Changed 5>5 at 5", "ChangedValue 5>5 at 5"], log);

        log.Clear();
        Watch(new Observable<int>(number)).RaiseChanged();
        Assert.Equal(["Changed null at 5", "ChangedValue 5>5 at 5"], log);
    }

    [Fact]
    public void AHandlerMaySetTheValueAndChangeTheHandlers()
    {
        var number = new Observable<int>(1);
        number.Changed += OnFirstChange;
        Watch(number);

        number.Value = 2;

        Assert.Equal(["Changed 2>3 at 3", "late", "ChangedValue 2>3 at 3", "Changed 1>2 at 3", "ChangedValue 1>2 at 3"], log);

        void OnFirstChange(object? sender, EventArgs? e)
        {
            number.Changed -= OnFirstChange;
            number.Changed += (_, _) => log.Add("late");
            number.Value = 3;
        }
    }

    [Fact]
    public void AFailingHandlerEndsTheRoundButTheValueStays()
    {
        var number = new Observable<int>(1);
        number.Changed += (_, _) => throw new InvalidOperationException();
        Watch(number);

        Assert.Throws<InvalidOperationException>(() => number.Value = 2);

        Assert.Equal(2, number.Value);
        Assert.Empty(log);
    }

    [Fact]
    public void ObservablesEqualByValueButASetKeepsEach()
    {
        var (one, other) = (new Observable<int>(5), new Observable<int>(5));

        Assert.True(one.Equals(other));
        Assert.True(one.Equals(5));
        Assert.Equal(2, new HashSet<Observable<int>> { one, other }.Count);
        Assert.True(new Observable<string?>().Equals(new Observable<string?>()));
        Assert.False(new Observable<string?>(null, null).Equals(new Observable<string?>(null, null)));
        Assert.Equal("null", $"{new Observable<string?>()}{new Observable<int?>()}"[4..]);
    }

    [Fact]
    public void AReferenceFollowsTheObservableItPointsAt()
    {
        var (first, second) = (new Observable<int>(1), new Observable<int>(2));
        var reference = new ObservableRef<int>();
        reference.Changed += (sender, e) => log.Add($"{e is null && sender == reference} {reference.Value}");
        Assert.False(reference.TryGetValue(out _));

        reference.Observable = first;
        first.Value = 3;
        reference.Observable = second;
        first.Value = 4;
        second.Value = 5;
        Assert.Equal(["True 1", "True 3", "True 2", "True 5"], log);

        reference.Dispose();
        reference.Dispose();
        second.Value = 6;
        Assert.Equal(5, log.Count);
    }

    [Fact]
    public async Task AValueCanBeAwaitedOrCalledBackForOnce()
    {
        var number = new Observable<int>(1);
        using var now = new OneShotCallbackWhenAssigned<int>(number, n => n == 1, () => log.Add("now"));
        using var later = new OneShotCallbackWhenAssigned<int>(number, n => n > 2, () => log.Add("later"));
        var never = new OneShotCallbackWhenAssigned<int>(number, n => n > 2, () => log.Add("never"));
        var awaited = number.WhenValueIsAsync(n => n > 2);
        Assert.Equal(["now"], log);
        Assert.True(number.WhenValueIsAsync(n => n == 1).IsCompleted);

        never.Dispose();
        number.Value = 2;
        Assert.False(awaited.IsCompleted);
        number.Value = 3;
        number.Value = 4;

        Assert.Equal(3, await awaited);
        Assert.Equal(["now", "later"], log);
    }

    private Observable<int> Watch(Observable<int> number) => Watch<int>(number);

    private Observable<T> Watch<T>(Observable<T> observable)
    {
        observable.Changed += (_, e) =>
            log.Add($"Changed {(e is Observable<T>.ModifiedEventArgs change ? $"{change.OldValue}>{change.NewValue}" : "null")} at {observable.Value}");
        observable.ChangedValue += (_, change) => log.Add($"ChangedValue {change.OldValue}>{change.NewValue} at {observable.Value}");
        return observable;
    }
}
