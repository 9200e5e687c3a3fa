using Quarn.Core.Util;
using Quarn.Metrics.UserAcquisition;
using Quarn.Metrics.UserAcquisition.Adjust;
using Quarn.Metrics.UserAcquisition.ExternalFacades;
using Quarn.Payments.IAP;
using Quarn.Payments.IAP.Impl;
using Quarn.Qdk.Services.Common;
using Spirefold.Engine;

namespace Quarn.Tests.Metrics;

/// <summary>What the attribution service hears of a player.</summary>
public sealed class UserAcquisitionTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly InMemoryPreferences preferences = new();
    private readonly RecordingTrackService track = new();
    private readonly TrackingConsent consent = new() { IsGiven = true };
    private MockAdjustWrapper wrapper = new();

    private IEnumerable<string> Told => wrapper.AdjustEvents.Select(static e => e.Token);

    public void Dispose() => host.Dispose();

    [Fact]
    public void EventsWaitForTheSessionAndAnUpdateIsNoticed()
    {
        using (var tracker = Create(CreateSettings()))
        {
            Assert.True(tracker.OnFTUECompleted());
            Assert.Empty(Told);
            tracker.StartTrackingSession(Session("1.0"));
            Assert.Equal(["ftu", "dev", "app"], Told);
            Assert.False(tracker.OnLeveledUp("5"));
            tracker.OnApplicationResumed();
            Assert.Equal("app", Told.Last());
        }

        using var next = Create(CreateSettings());
        next.StartTrackingSession(Session("1.1"));
        Assert.Equal(["dev", "app", "upd"], Told);
    }

    [Fact]
    public void WithoutConsentOrTokenNothingIsToldAndNothingWaits()
    {
        consent.IsGiven = false;
        using (var tracker = Create(CreateSettings()))
        {
            tracker.OnFTUECompleted();
            consent.IsGiven = true;
            tracker.StartTrackingSession(Session("1.0"));
            Assert.Equal(["dev", "app"], Told);
        }

        using var unknown = Create(new AdjustSettings { AppToken = "spirefold" });
        unknown.StartTrackingSession(Session("1.0"));
        Assert.False(wrapper.TestAdjustStarted);
    }

    [Fact]
    public void OutcomesBelongToTheirEvents()
    {
        using var tracker = Create(CreateSettings());
        tracker.StartTrackingSession(Session("1.0"));
        var (begun, ended) = (new List<UATrackEventInfo>(), new List<UATrackEventInfo>());
        tracker.UATrackEventStarted += (_, info) => begun.Add(info);
        tracker.UATrackEventEnded += (_, info) => ended.Add(info);
        tracker.OnFTUECompleted();
        tracker.OnFTUECompleted();
        wrapper.TestAdjustConfig!.EventFailure!(new AdjustEventFailure("no network", "ftu"));
        wrapper.TestAdjustConfig.EventSuccess!(new AdjustEventSuccess("", "ftu", "device 5"));
        wrapper.TestAdjustConfig.EventSuccess(new AdjustEventSuccess("", "ftu", "device 5"));

        Assert.Equal([(begun[0].Guid, false), (begun[1].Guid, true)], ended.Select(static e => (e.Guid, e.Success)));
        Assert.Equal("device 5", Assert.Single(track.Records, static r => r.Kind == "associate").Data["value4"]);
    }

    [Fact]
    public void APurchaseInNoKnownCurrencyCountsInDollars()
    {
        using var tracker = Create(CreateSettings());
        tracker.StartTrackingSession(Session("1.0"));
        foreach (var currency in (string[])["EUR", "xxx"])
        {
            var item = new PurchasableItem("gems") { Currency = currency, PriceAmount = 5, CatalogInfo = new CatalogProduct { UsdAmount = 4 } };
            PurchaseReport.Send(tracker, new PurchaseCompleteEventArgs("gems", new PurchaseRequestInfo("1", null, item), "t1", "receipt", null, null));
        }

        Assert.Equal([("EUR", 5.0), ("USD", 4.0)], wrapper.AdjustEvents.Where(static e => e.Token == "buy").Select(static e => (e.Currency!, e.Revenue!.Value)));
        Assert.False(tracker.TrackPurchase("", 0, null));
    }

    [Fact]
    public void TheStandInAnswersInALaterFrame()
    {
        var answers = new List<string?>();
        var standIn = new AdjustWrapper();
        standIn.CreateAdjustSceneObject();
        standIn.Initialize(new AdjustConfig("spirefold", TrackerEnvironment.Sandbox) { EventSuccess = success => answers.Add(success!.EventToken) });
        standIn.TrackEvent(new AdjustEvent("app", []));
        Assert.Empty(answers);
        host.Step();
        host.Step();
        Assert.Equal(["app"], answers);
    }

    [Fact]
    public void AProgramsOneTrackerKnowsPlacesOfRegistrationByTheirNames()
    {
        Assert.False(Tracker.OnFTUECompleted());
        wrapper = new MockAdjustWrapper();
        var options = new InitializationOptions("70000000001", "7", TrackerEnvironment.Production, "1.0", preferences, consent);
        Assert.True(Tracker.Initialize(options, new AdjustTrackerStrategy(new TrackService(track), CreateSettings(), wrapper)));

        Assert.Equal([true, true, false, false], new[] { "Facebook", "Email", "email", "18" }.Select(Tracker.OnRegistration));
        Assert.Equal(["Facebook", "Email"], wrapper.AdjustEvents.Where(static e => e.Token == "reg").Select(static e => e.Parameters[^1].Value));
        Assert.True(Tracker.TearDown());
        Assert.False(Tracker.IsInitialized);
    }

    [Fact]
    public void OlderOptionsKeepTheirFirstTokens()
    {
        var options = new AdjustOptions("spirefold", new TrackService(track)).AddCustomEvent("Flood", "flo").AddCustomEvent("Purchase", "mine").AddCustomEvent("Flood", "new");
        foreach (var (name, token) in CreateSettings().Tokens)
        {
            options.Add(Enum.Parse<TrackerEvent>(name), token);
        }

        var told = new List<string?>();
        AdjustTracker.OnEventSuccess += success => told.Add(success?.EventToken);
        using var tracker = new UATracker(preferences, consent, [new AdjustTracker(options.DeepClone())]);
        tracker.StartTrackingSession(Session("1.0"));
        tracker.TrackPurchase("t1");
        tracker.TrackCustomEvent("Flood", null);
        host.Step(2);

        Assert.Equal(["dev", "app", "buy", "flo"], told);
    }

    [Theory]
    [InlineData("19999999999", false)]
    [InlineData("20000000000", true)]
    [InlineData("59999999999", false)]
    [InlineData("99999999999999", true)]
    [InlineData("100000000000000", false)]
    [InlineData("Ada", false)]
    public void AccountsLieInKnownRanges(string id, bool isValid) => Assert.Equal(isValid, SessionStartSettings.IsValidQID(id));

    private static SessionStartSettings Session(string version) => new("70000000001", "7", TrackerEnvironment.Production, version);

    private static AdjustSettings CreateSettings() => new AdjustSettings { AppToken = "spirefold" }
        .Add(TrackerEvent.AppOpen, "app")
        .Add(TrackerEvent.Registration, "reg")
        .Add(TrackerEvent.FTUEComplete, "ftu")
        .Add(TrackerEvent.GameUpdated, "upd")
        .Add(TrackerEvent.Purchase, "buy")
        .Add(TrackerEvent.AdjustDeviceTracking, "dev");

    private UATracker Create(AdjustSettings settings)
    {
        wrapper = new MockAdjustWrapper();
        return new UATracker(preferences, consent, [new AdjustTrackerStrategy(new TrackService(track), settings, wrapper)]);
    }
}
