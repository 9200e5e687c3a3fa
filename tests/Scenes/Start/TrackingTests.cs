using Spirefold.Engine;

namespace Scenes.Start;

/// <summary>What the whole game tells the services about its player.</summary>
public sealed class TrackingTests : IDisposable
{
    private const string AttributionToken = "SPIREFOLD_ATTRIBUTION_TOKEN";

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly List<TrackedRecord> records = [];
    private HeadlessHost host = null!;

    public TrackingTests() => Environment.SetEnvironmentVariable(AttributionToken, "spirefold");

    public void Dispose()
    {
        Environment.SetEnvironmentVariable(AttributionToken, null);
        host.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void OnlyAfterTheTermsAreAcceptedAndFromThenOnAtOnce()
    {
        Start();
        Play();
        Assert.Empty(records);
        Assert.DoesNotContain(ClientPackages.TrackedFolders, Directory.Exists);
        Assert.DoesNotContain("finish_boot_sequence", ModelRoot.Instance.LocalPlayerInfo.Blob.Flags.Keys);

        ModelRoot.Instance.LocalPlayerInfo.Blob.SetFlag(PlayerBlob.TermsOfServiceVersion, 1);
        host.Run(static () => ModelRoot.Instance.TransactionProcessor.CommitAsync(new ChangePlayerName("Ada", "en")));
        Play();
        Assert.Contains(records, static r => r.Kind == "count" && Equals(r.Data["counter"], "test"));
        Assert.Contains(records, static r => r.Kind == "count.cold_app_load_id.1.0.0");
        Assert.Contains(records, static r => r.Kind.EndsWith("/metrics", StringComparison.Ordinal) && r.Data.GetValueOrDefault("category") is "fps_p50");
        Assert.Single(records, static r => r.Data.GetValueOrDefault("attribute") is "adjust_device_tracking");

        // Of a fault the services hear what it was, not what it says.
        GameComponent.Instance.After(0, static () => throw new InvalidOperationException("Ada's secret"));
        Play();
        Assert.Single(records, static r => Equals(r.Data.GetValueOrDefault("counter"), "exception"));
        var fault = Assert.Single(records, static r => r.Data.GetValueOrDefault("errorType") is nameof(InvalidOperationException)).Data;
        Assert.All(["AppId", "AppVersion", "BuildInfo.Config", "BuildInfo.Id"], fact => Assert.NotEqual("", fault[fact]));
        Assert.All(["BuildInfo.Timestamp", "BuildInfo.GitBranch", "BuildInfo.GitCommit"], fact => Assert.Contains(fact, fault));
        Assert.DoesNotContain(records, static r => r.Data.Values.Any(static v => v is string text && text.Contains("secret", StringComparison.Ordinal)));
        host.Pause(true);
        host.StepSeconds(1);
        host.Pause(false);
        Assert.Equal(["started", "backgrounded"], Sessions());
        var first = records.Count;

        // The next start knows it before the game is loaded, and the end of the last one has sent the rest.
        StatManager.TrackCount("last", "word", 1);
        host.Dispose();
        Assert.Contains(records.Skip(first), static r => r.Data.GetValueOrDefault("counter") is "last");
        Assert.Equal(["started", "backgrounded", "foregrounded", "ended"], Sessions());
        Assert.Single(records, static r => r.Kind == "install");
        Start();
        Play();
        Assert.Equal(2, records.Count(static r => r.Kind == "count.cold_app_load_id.1.0.0"));
        Assert.Contains(records, static r => r.Data.GetValueOrDefault("reportSegment") is "BrevickLogin");
        Assert.Single(records, static r => r.Kind == "install");
        var events = records.Where(static r => r.BatchUuid is not null).ToList();
        Assert.Equal(events.Count, events.Select(static r => (r.BatchUuid, r.Index)).Distinct().Count());
        Assert.DoesNotContain(records, static r => r.Data.Values.Contains(Environment.MachineName));

        // Who is deleted leaves nothing behind.
        Assert.Contains(ClientPackages.TrackedFolders, Directory.Exists);
        ModelRoot.Instance.ComplianceHelper.DeleteAllUserData();
        StatManager.TrackCount("after", "all", 1);
        host.StepSeconds(1);
        Assert.DoesNotContain(ClientPackages.TrackedFolders, Directory.Exists);
    }

    private IEnumerable<object?> Sessions() => records.Where(static r => r.Data.GetValueOrDefault("counter") is "session").Select(static r => r.Data["kingdom"]);

    private void Start()
    {
        host = new HeadlessHost(new DateTimeOffset(2030, 1, 7, 9, 0, 0, TimeSpan.Zero), Path.Combine(folder, "data"));
        FTUESystem.IsFTUEDisabled = true;
        GameStart.Begin();
        LocalHome.Instance.Services.Tracking.Received += records.Add;
        host.StepUntil(static () => GameComponent.InstanceOrNull?.DLCStartupComplete.Value == true);
    }

    private void Play()
    {
        StatManager.TrackCount("test", "play", 1);
        host.StepSeconds(130);
    }
}
