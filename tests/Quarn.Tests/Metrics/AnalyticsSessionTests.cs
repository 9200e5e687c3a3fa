using Quarn.Qdk.Services.Common;

namespace Quarn.Tests.Metrics;

/// <summary>Which sessions the tracking service hears of, whatever happens to the program.</summary>
public sealed class AnalyticsSessionTests
{
    private readonly AnalyticsWorld world = new();

    [Fact]
    public void AKilledProgramGoesOnWithItsSessionOrReportsItsEnd()
    {
        world.Start();
        var first = world.Service.SessionId;
        world.Pass(TimeSpan.FromMinutes(10.5));

        world.PassAway(TimeSpan.FromMinutes(5));
        world.Start();
        Assert.Equal(first, world.Service.SessionId);
        world.Pass(TimeSpan.FromMinutes(4.5));

        world.PassAway(TimeSpan.FromMinutes(20));
        world.Start();
        Assert.NotEqual(first, world.Service.SessionId);
        Assert.Equal(["started/cold_start=1", $"ended/background={19 * 60 + 30}", "started/cold_start=1"], world.Track.Counts("session"));
        Assert.Equal(first, Assert.Single(world.Track.Records, static r => r.Kind == "session").Data["attribute1"]);

        world.Pass(TimeSpan.FromSeconds(30));
        world.End();
        Assert.Equal("ended/cold_close=30", world.Track.Counts("session").Last());
        world.Start();
        Assert.Equal("started/cold_start=1", world.Track.Counts("session").Last());
    }

    [Theory]
    [InlineData(899, false)]
    [InlineData(900, true)]
    public void AQuarterOfAnHourInTheBackgroundEndsASession(int seconds, bool isNew)
    {
        world.Start();
        world.Pass(TimeSpan.FromMinutes(2));
        world.Pause(true);
        Assert.Equal(1, world.Track.Sent);

        // A minimised window goes on with its frames.
        world.Pass(TimeSpan.FromSeconds(seconds));
        world.Pause(false);

        string[] expected = ["started/cold_start=1", "backgrounded/background=120", $"foregrounded/warm_start={seconds}"];
        Assert.Equal(isNew ? [.. expected, "ended/background=120", "started/warm_start=1"] : expected, world.Track.Counts("session"));
    }

    [Fact]
    public void ACityThatOpensWhileTheWindowIsMinimisedIsTimedOnce()
    {
        world.Start();
        world.PassAway(TimeSpan.FromSeconds(2));
        world.Pause(true);
        world.PassAway(TimeSpan.FromSeconds(3));
        world.Service.OnStartInteractive();
        world.PassAway(TimeSpan.FromSeconds(4));
        world.Pause(false);
        Assert.Equal(["load_time/load_screen/total_time/cold_boot/1.0=5"], world.Track.Counts("performance"));
        Assert.Equal("foregrounded/warm_start=7", world.Track.Counts("session").Last());

        // The next run goes on with the session, but its player waits again.
        world.Start();
        world.Service.OnUserAuthenticated(Snid.QisGameAccount);
        Assert.Equal([true, false], world.Track.Records.Where(static r => r.Kind == "visit").Select(static r => r.Data["isActive"]));
    }

    [Fact]
    public void BeforeTheTermsAreAcceptedNothingIsKeptAndAfterwardsNothingIsMissing()
    {
        var resumed = 0;
        world.Start(hasConsent: false);
        world.Hooks.AppResumed += (_, _) => resumed++;
        world.Service.OnUserAuthenticated(Snid.QisGameAccount);
        world.Pause(true);
        world.Pause(false);
        world.Pass(TimeSpan.FromMinutes(5));
        Assert.Equal(1, resumed);
        Assert.False(world.Preferences.IsChanged);
        Assert.Null(world.Service.SessionId);

        // The service behind the gate drops what came so far.
        world.Track.Records.Clear();
        world.Consent.IsGiven = true;
        Assert.Equal(["started/cold_start=1"], world.Track.Counts("session"));
        string[] identity = ["install", "visit", "language", "demographic"];
        Assert.Equal(identity, world.Track.Records.Select(static r => r.Kind).Where(identity.Contains));
        Assert.DoesNotContain(world.Track.Records, static r => r.Data.ContainsValue(Environment.MachineName));

        // The install was taken, and the rest waits a week.
        world.Track.Records.Clear();
        world.Start();
        world.Service.OnUserAuthenticated(Snid.QisGameAccount);
        Assert.Equal(["visit"], world.Track.Records.Select(static r => r.Kind).Where(identity.Contains));
    }
}
