/*
 * Checks that static state does not pass from one host to the next. The same steps run in two
 * hosts in turn, each leaving values, a cached size, an unfinished exclusive task and a pending
 * delay behind. The second round succeeds only if it starts fresh.
 */
using Quarn.Core.Platform;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;
using Spirefold.Engine;

namespace Quarn.Tests.Core;

public sealed class PerHostTests
{
    /// <summary>
    /// The field is static and outlives both hosts, but the factory makes a new list for each.
    /// </summary>
    private static readonly PerHost<List<string>> Names = new(static () => []);

    [Fact]
    public void TheSecondGameKnowsNothingOfTheFirst()
    {
        var written = new List<string>();
        // Keeps only the text after the last "] ", so the log prefix plays no part in the
        // comparison.
        void Listen(string text, string stack, ConsoleEntryKind kind) => written.Add(text.Split("] ")[^1]);
        EngineConsole.Written += Listen;
        var neverEnds = new TaskCompletionSource();
        for (var game = 1; game <= 2; game++)
        {
            using var host = new HeadlessHost();
            Assert.Empty(Names.Value);
            Names.Value.Add("a");
            Assert.Equal(["a"], Names.Value);

            Assert.Equal(1280, DeviceInfo.ScreenWidth);
            host.Resize(800, 600);
            DeviceInfo.ClearCache();
            Assert.Equal(800, DeviceInfo.ScreenWidth);

            Assert.Null(Config.PlayerId);
            Config.PlayerId = "7";
            Log<PerHostTests>.Warn("game {0}", game);

            // The first one's turn never ends.
            var isRun = false;
            // If the turn were shared between hosts, the second game's function would wait for the
            // first one's task and never run.
            TaskUtil.RunExclusively(
                () =>
                {
                    isRun = true;
                    return neverEnds.Task;
                },
                "turn");
            Assert.True(isRun);

            MainThread.Post(() => written.Add("posted"));
            // Still pending when its host is disposed; it must never reach the list.
            _ = TaskUtil.Delay(TimeSpan.FromSeconds(1)).Callback(_ => written.Add("a delay of an earlier game"));
        }

        EngineConsole.Written -= Listen;
        Assert.Equal(["WARN: game 1", "posted", "WARN: game 2", "posted"], written);
    }
}
