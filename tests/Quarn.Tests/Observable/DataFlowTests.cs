namespace Spirefold;

public class DataFlowTests
{
    private readonly Observable<int> a = new(1);
    private readonly Observable<int> b = new(2);
    private readonly List<string> log = [];

    [Fact]
    public void ADerivedValueAnnouncesNewResultsUntilDisposed()
    {
        var sum = new DataFlowFunc<int>(() => a.Value + b.Value, a, b);
        sum.Changed += (sender, e) => log.Add($"{e is null && sender == sum} {sum.Value}");

        Assert.Equal(3, sum.Value);
        a.RaiseChanged();
        a.Value = 5;
        sum.Dispose();
        b.Value = 9;

        Assert.Equal(["True 7"], log);
    }

    [Fact]
    public void AListenerMovesToTheSourceThatItsFunctionYields()
    {
        var current = new Observable<Observable<int>?>(a);
        using var action = new DataFlowAction(() => log.Add($"{current.Value?.Value}"), true, () => current, () => current.Value);

        a.Value = 8;
        current.Value = b;
        a.Value = 3;
        b.Value = 4;
        current.Value = null;

        Assert.Equal(["1", "8", "2", "4", ""], log);
    }

    [Fact]
    public void AListenerThatAChangeDisposesDoesNotHearOfIt()
    {
        DataFlowAction? listener = null;
        a.Changed += (_, _) => listener!.Dispose();
        listener = new DataFlowAction(() => log.Add("heard"), false, () => a.Value == 1 ? a : b);

        a.Value = 2;
        b.Value = 3;

        Assert.Empty(log);
    }

    [Fact]
    public void AListenerNeedsSources()
    {
        Assert.Throws<ArgumentNullException>(() => new DataFlowAction(() => { }, false, a, null!));
        Assert.Throws<ArgumentException>(() => new DataFlowFunc<int>(() => 0, () => null));
    }

    [Fact]
    public void ACallbackRunsOnceWhenAllConditionsHold()
    {
        var (isReady, isLoaded) = (new Observable<bool>(true), new Observable<bool>());
        using var conditions = new WhenAll(isReady, isLoaded).Call(() => log.Add("go"));
        using var disposed = new WhenAll(isReady, isLoaded).Call(() => log.Add("never"));
        using var lacking = new WhenAll(() => isReady, () => null).Call(() => log.Add("never"));
        Assert.Throws<InvalidOperationException>(() => conditions.Call(() => { }));
        disposed.Dispose();
        Assert.Empty(log);

        isLoaded.Value = true;
        isReady.Value = false;
        isReady.Value = true;
        Assert.Equal(["go"], log);

        new WhenAll(isReady, isLoaded).Call(() => log.Add("at once")).Dispose();
        Assert.Equal(["go", "at once"], log);
    }
}
