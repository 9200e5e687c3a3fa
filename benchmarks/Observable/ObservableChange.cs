/*
 * Compares setting an observable with invoking a plain delegate, where three listeners on either
 * side add to the same sum.
 */
using BenchmarkDotNet.Attributes;

namespace Spirefold.Benchmarks;

/// <summary>One change with three listeners, beside the bare multicast call.</summary>
[MemoryDiagnoser]
public class ObservableChange
{
    private readonly Observable<int> observable = new(0);
    private Action<int>? bare;
    private long sum;

    [GlobalSetup]
    public void Listen()
    {
        for (var i = 0; i < 3; i++)
        {
            observable.ChangedValue += (_, change) => sum += change.NewValue;
            bare += value => sum += value;
        }
    }

    [Benchmark(Baseline = true)]
    public void MulticastDelegate() => bare!(1);

    /// <summary>
    /// The increment makes the new value differ from the old, so there is a change to announce
    /// every time.
    /// </summary>
    [Benchmark]
    public void Set() => observable.Value++;
}
