using Rules.Tests.LocalServices;
using Spirefold.Engine;

namespace Game.Tests.LocalServices;

public sealed class CommitsInAGameTests
{
    [Fact]
    public void AWorkerWritesTheFilesAndTheRestStaysOnTheMainThread()
    {
        using var host = new HeadlessHost();
        host.Run(async () =>
        {
            var main = Environment.CurrentManagedThreadId;
            var world = new OnlineWorld(false, ("ctp_disable_background_thread", new ProtoSetting("ctp_disable_background_thread", "0")));
            await world.Load();
            var frame = Clock.Frame;
            var commits = Enumerable.Range(0, 20).Select(i => world.Processor.CommitAsync(new SetBlobFlag("f", i))).ToList();
            await commits[^1];
            Assert.Equal(main, Environment.CurrentManagedThreadId);

            // Each file write takes one frame at most, however busy the machine is.
            Assert.InRange(Clock.Frame - frame, 1, 20);
            Assert.All(commits, static c => Assert.Equal(CommitResultType.Success, c.Result.ResultType));
            Assert.Contains("\"f\":19", world.DeviceDisk.File.ReadAllText(OnlineWorld.DeviceFolder + "/PlayerBlob.json"));
        });
    }
}
