using Quarn.Core.Util;
using Quarn.Payments.IAP.Impl;

namespace Quarn.Tests.Payments;

public sealed class RetryHelperTests
{
    private readonly List<double> delays = [];
    private int attempts;

    [Theory]
    [InlineData(100, 60, 2, 300, 6, new double[] { 60, 120, 240, 300, 300 })]
    [InlineData(2, 20, 2, 1, 9, new double[] { 20, 1 })]
    [InlineData(0, 1, 2, 1, 9, new double[0])]
    public async Task DelaysGrowUntilItSucceedsOrTheTriesAreUsed(
        int maxRetries, double initialDelay, double multiplier, double maxDelay, int succeedsAt, double[] expected)
    {
        var helper = Create(maxRetries, initialDelay, multiplier, maxDelay, () => Task.FromResult(attempts == succeedsAt ? Result.Success() : Result.Error(attempts)));
        Assert.Equal(succeedsAt <= maxRetries, (await helper.RunTask()).IsSuccessful);
        Assert.Equal(expected, delays);
    }

    [Fact]
    public async Task AFaultIsRetriedACancellationIsNot()
    {
        var helper = Create(5, 1, 2, 60, () => attempts < 3 ? Task.FromException<Result>(new IOException()) : Task.FromCanceled<Result>(new(true)));
        await Assert.ThrowsAnyAsync<OperationCanceledException>(helper.RunTask);
        Assert.Equal(3, attempts);
    }

    [Fact]
    public async Task ADelayCanBeCutShortAndTheNextTryBeTheLast()
    {
        var helper = Create(100, 1, 2, 9, static () => Task.FromResult(Result.Error("no")), static token => Task.Delay(Timeout.Infinite, token));
        var run = helper.RunTask();
        helper.ForceRetryNow();
        while (delays.Count < 2)
        {
            await Task.Yield();
        }

        helper.Stop();
        helper.ForceRetryNow();
        Assert.False((await run).IsSuccessful);
        Assert.Equal(3, attempts);
    }

    private RetryHelper<Result> Create(
        int maxRetries, double initialDelay, double multiplier, double maxDelay, Func<Task<Result>> attempt, Func<CancellationToken, Task>? wait = null) => new(
        () =>
        {
            attempts++;
            return attempt();
        },
        maxRetries,
        TimeSpan.FromSeconds(initialDelay),
        multiplier,
        TimeSpan.FromSeconds(maxDelay),
        taskDelayer: (delay, token, _) =>
        {
            delays.Add(delay.TotalSeconds);
            return wait?.Invoke(token) ?? Task.CompletedTask;
        });
}
