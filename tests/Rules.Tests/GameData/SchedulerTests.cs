using Spirefold;

namespace Rules.Tests.GameData;

public sealed class SchedulerTests
{
    private readonly ManualScheduler scheduler = new();
    private readonly List<string> ran = [];

    [Fact]
    public void RepeatsKeepTheirPhaseAndSkipWhatWasMissed()
    {
        var every = new ScheduledAction(TimeSpan.Zero, TimeSpan.FromSeconds(60), () => ran.Add($"{scheduler.Now}"));
        Assert.Equal(ScheduleResult.ExecutedAndScheduled, scheduler.Schedule(every));
        scheduler.UpdateAt(59);
        scheduler.UpdateAt(130);
        scheduler.UpdateAt(179);
        scheduler.UpdateAt(180);
        Assert.Equal(["0", "130", "180"], ran);
    }

    [Fact]
    public void AFailingActionStaysAndTheOthersRunOnce()
    {
        var fails = true;
        Schedule(1, "first");
        scheduler.Schedule(new ScheduledAction(TimeSpan.FromSeconds(1), () =>
        {
            if (fails)
            {
                throw new InvalidOperationException("on purpose");
            }

            ran.Add("failing");
        }));
        Schedule(1, "last");

        Assert.Throws<InvalidOperationException>(() => scheduler.UpdateAt(1));
        fails = false;
        scheduler.UpdateAt(1);
        scheduler.UpdateAt(2);
        Assert.Equal(["first", "failing", "last"], ran);
    }

    [Fact]
    public void ActionsMayCancelAndScheduleOthers()
    {
        var victim = new ScheduledAction(TimeSpan.FromSeconds(1), () => ran.Add("victim"));
        scheduler.Schedule(new ScheduledAction(TimeSpan.FromSeconds(1), () =>
        {
            Assert.Equal(CancelResult.Cancelled, scheduler.Cancel(victim));
            Schedule(2, "next");
        }));
        scheduler.Schedule(victim);
        scheduler.UpdateAt(1);
        scheduler.UpdateAt(2);
        Assert.Equal(["next"], ran);
        Assert.Equal(CancelResult.WasNotScheduled, scheduler.Cancel(victim));
    }

    private void Schedule(int seconds, string name) => scheduler.Schedule(new ScheduledAction(TimeSpan.FromSeconds(seconds), () => ran.Add(name)));

    private sealed class ManualScheduler : UnsortedListScheduler
    {
        public int Now { get; private set; }

        public override TimeSpan Elapsed => TimeSpan.FromSeconds(Now);

        public void UpdateAt(int seconds)
        {
            Now = seconds;
            Update();
        }
    }
}
