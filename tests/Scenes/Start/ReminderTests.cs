using Spirefold.Engine;

namespace Scenes.Start;

using Item = NotificationItem<NotificationHelper.NotificationType>;

/// <summary>What the desktop shows of the city while its window is minimised.</summary>
public sealed class ReminderTests : IDisposable
{
    private static readonly DateTimeOffset Noon = new(2030, 1, 7, 12, 0, 0, TimeSpan.Zero);

    private readonly HeadlessHost host = new(Noon);

    public ReminderTests()
    {
        GameStart.Begin();
        host.StepUntil(static () => GameComponent.InstanceOrNull?.DLCStartupComplete.Value == true);
    }

    private static NotificationManager<NotificationHelper.NotificationType> Manager => ModelRoot.Instance.NotificationManager;

    public void Dispose() => host.Dispose();

    [Fact]
    public void TheCityCallsAfterADayUnlessThePlayerIsBack()
    {
        host.Pause(true);
        Assert.Equal([1, 2, 5], Manager.Items.Where(static i => i.StatCategory == "retention").Select(i => Math.Round(DaysUntil(i), 2)));
        host.Pause(false);
        Away(days: 1.5);
        Assert.Empty(host.ShownNotices);

        host.Pause(true);
        Away(days: 1.5);
        Assert.Contains("Good morning, Mayor: Your people ask where you are.", host.ShownNotices);
        Assert.DoesNotContain(host.ShownNotices, static n => n.StartsWith("Your city misses you", StringComparison.Ordinal));

        host.Pause(false);
        Assert.Empty(DesktopNotifications.Scheduled);
        host.Pause(true);
        Assert.Equal(3, Manager.Items.Count(static i => i is { StatCategory: "retention", State: ENotificationItemState.Queued }));
    }

    [Fact]
    public void ADayHasTenRemindersWithSomeSecondsBetweenThem()
    {
        var due = host.Now.ToUnixTimeSeconds() + 60;
        for (var i = 0; i < 12; i++)
        {
            Manager.ActivateLocalNotification(new Item(NotificationHelper.NotificationType.Other, $"test{i:00}", "test", due, $"{i}"), forceShow: true);
        }

        host.Pause(true);

        var items = Manager.Items.Where(static i => i.TrackData == "test").ToList();
        Assert.Equal(Enumerable.Range(0, 10).Select(i => due + (i * 5)), items.Where(static i => i.State == ENotificationItemState.Queued).Select(static i => i.TriggerTimeSeconds).Order());
        Assert.Equal(2, items.Count(static i => i.State == ENotificationItemState.Skipped));
        Assert.All(Manager.Items.Where(static i => i.StatCategory == "retention"), static i => Assert.Equal(ENotificationItemState.Queued, i.State));
    }

    private double DaysUntil(Item item) => (item.TriggerTimeSeconds - host.Now.ToUnixTimeSeconds()) / 86_400.0;

    private void Away(double days)
    {
        host.FrameSeconds = 600;
        host.StepSeconds(days * 86_400);
        host.FrameSeconds = 1 / 60.0;
    }
}
