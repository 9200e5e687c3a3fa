/*
 * Checks the order and the clock of Timeline, with actions planned through ArriveTarget.Schedule
 * that write their names into a shared list.
 */
using Spirefold;

namespace Game.Tests.City;

public sealed class TimelineTests
{
    private readonly Timeline timeline = new();
    private readonly List<string> done = [];

    [Fact]
    public void ThingsHappenInOrderAndEqualOnesAsTheyWerePlanned()
    {
        Plan("c", 5);
        Plan("a", 2);
        Plan("b", 2);
        Plan("at once", -1);

        timeline.Update(0);
        Assert.Equal(["at once"], done);
        timeline.Update(2);
        Assert.Equal(["at once", "a", "b"], done);
        // Two of the five seconds until "c" have passed.
        Assert.Equal(3, timeline.PeekDelay());
        timeline.Finish();
        Assert.Equal(["at once", "a", "b", "c"], done);
    }

    [Fact]
    public void WhatAnActionPlansCountsFromItsOwnMoment()
    {
        ArriveTarget.Schedule(timeline, () => Plan("soon", 0.2f), 1);
        ArriveTarget.Schedule(timeline, () => Plan("later", 1), 1);

        // Both actions run at 1, inside a single update. "soon" is then due at 1.2 and still runs;
        // "later" is due at 2, which leaves 0.5.
        timeline.Update(1.5f);

        Assert.Equal(["soon"], done);
        Assert.Equal(0.5f, timeline.PeekDelay(), 0.001f);
    }

    private void Plan(string what, float time) => ArriveTarget.Schedule(timeline, () => done.Add(what), time);
}
