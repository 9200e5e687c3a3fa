/*
 * Measures checks in the case where they pass, so the subject is never null and the name never
 * empty. The methods that return a value hand the outcome to BenchmarkDotNet, which keeps the
 * calls from being optimized away.
 */
using BenchmarkDotNet.Attributes;
using Quarn.Core.ErrorHandling;

namespace Spirefold.Benchmarks;

/// <summary>What a check costs that passes, beside the runtime's own throwing check.</summary>
[MemoryDiagnoser]
public class PassingChecks
{
    private readonly object subject = new();
    private readonly string name = "x";

    [Benchmark(Baseline = true)]
    public void ThrowIfNull() => ArgumentNullException.ThrowIfNull(subject);

    [Benchmark]
    public bool NotNull() => Preconditions.NotNull(subject, "subject");

    [Benchmark]
    public bool NotNullWithArguments() => Preconditions.NotNull(subject, "{0} of {1}", subject, name);

    [Benchmark]
    public bool FourChecksInARow()
    {
        // One collector takes all four checks and is asked once at the end. With a name of one
        // character, 1 > 0 holds and 1 > 9 doesn't, so all pass.
        var checks = new MultiPreconditions();
        checks.NotNull(subject, "subject");
        checks.NotNullOrEmpty(name, "name");
        checks.True(name.Length > 0, "name.Length > 0");
        checks.False(name.Length > 9, "name.Length > 9");
        return checks.IsSuccessful;
    }
}
