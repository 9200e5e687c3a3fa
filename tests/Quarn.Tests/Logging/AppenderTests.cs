/*
 * Checks where log lines end up: on standard output, in the engine's console, or in a file chosen
 * by rules. The appenders are called directly in the first two tests, and through Config and
 * Logger in the third. Console.Out, EngineConsole.Written and Config.Current are shared by the
 * whole process, so the tests put back what they replace and remove their listeners. A
 * HeadlessHost plays the part of the running game.
 */
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Quarn.Tests.Logging;

public class AppenderTests
{
    private static readonly DateTime Noon = new(2030, 1, 2, 12, 0, 0, DateTimeKind.Utc);

    [Fact]
    public void StandardOutputGetsOneLineWithItsException()
    {
        var output = Console.Out;
        // The unusual line end tells the end of an entry from the line break that the appender
        // puts before an exception.
        using var written = new StringWriter { NewLine = "|" };
        Console.SetOut(written);
        try
        {
            new ConsoleAppender().WriteMessage(LogLevel.Info, "Bank", "open", null, null, Noon);
            new ConsoleAppender().WriteMessage(LogLevel.Warn, "Bank", "shut", new IOException("why"), null, Noon);
        }
        finally
        {
            Console.SetOut(output);
        }

        Assert.Equal(
            "2030-01-02 12:00:00+00:00 [Bank] INFO: open|2030-01-02 12:00:00+00:00 [Bank] WARN: shut\n  Exception: System.IO.IOException: why\n|",
            written.ToString());
    }

    [Fact]
    public void WhileAGameRunsItsMainThreadWritesToTheEngineConsole()
    {
        using var host = new HeadlessHost();
        var entries = new List<(ConsoleEntryKind Kind, string Text)>();
        // Keeps what follows the last "] ", so the expected texts need not contain the time and
        // logger name.
        void Listen(string text, string stack, ConsoleEntryKind kind) => entries.Add((kind, text.Split("] ")[^1]));
        EngineConsole.Written += Listen;
        var appender = new EngineConsoleAppender();

        // While a host runs, a line from another thread waits for the next frame. The warning
        // written afterwards on the main thread therefore arrives first.
        WriteOnWorker("from a worker", new IOException("why"));
        appender.WriteMessage(LogLevel.Warn, "Bank", "at once", null);
        Assert.Equal([(ConsoleEntryKind.Warning, "WARN: at once")], entries);

        host.Step();
        // One message with an exception makes two console entries, the second of its own kind.
        Assert.Equal(
            [(ConsoleEntryKind.Error, "ERROR: from a worker - with exception:"), (ConsoleEntryKind.Exception, "IOException: why")],
            entries[1..]);

        WriteOnWorker("in the last frame", null);
        // Disposing the host delivers the line that was still waiting. With no host left, the next
        // line is written at once, even from a worker.
        host.Dispose();
        WriteOnWorker("without a host", null);
        EngineConsole.Written -= Listen;
        Assert.Equal([(ConsoleEntryKind.Error, "ERROR: in the last frame"), (ConsoleEntryKind.Error, "ERROR: without a host")], entries[3..]);

        // Join makes sure the message has been handed over before the test goes on, which keeps
        // the order of entries predictable.
        void WriteOnWorker(string message, Exception? e)
        {
            var worker = new Thread(() => appender.WriteMessage(LogLevel.Error, "Bank", message, e));
            worker.Start();
            worker.Join();
        }
    }

    [Fact]
    public void RulesSendLinesToTheConsoleAndToAFile()
    {
        using var host = new HeadlessHost();
        var before = Config.Current;
        var console = new List<string>();
        void Listen(string text, string stack, ConsoleEntryKind kind) => console.Add(text.Split("] ")[^1]);
        EngineConsole.Written += Listen;
        using var file = new FileAppender();
        Config.RegisterAppender("console", new EngineConsoleAppender());
        Config.RegisterAppender("file", file);
        // Enabling covers the level and those above, disabling the level and those below. For
        // City.Traffic the third rule thus removes Debug from the file but leaves Info, and
        // neither line reaches the console, which starts at Warn.
        Config.Current = Config.Load(["|enable|Warn|.*|console", "|enable|Debug|^City|file", "|disable|Debug|Traffic|file"]).Config!;

        using (var city = new Logger("City.Bank"))
        using (var traffic = new Logger("City.Traffic"))
        {
            city.Debug("counted");
            city.Error("robbed");
            traffic.Debug("moved");
            traffic.Info("jammed");
        }

        EngineConsole.Written -= Listen;
        Config.Current = before;
        Config.UnRegisterAppender("file");
        Assert.Equal(["ERROR: robbed"], console);
        Assert.Equal(["City.Bank Debug counted", "City.Bank Error robbed", "City.Traffic Info jammed"], file.ReadLines());
    }

    private sealed class FileAppender : AppenderBase, IDisposable
    {
        /// <summary>
        /// GetTempFileName creates the file, so ReadLines works even if nothing was logged.
        /// </summary>
        private readonly string path = Path.GetTempFileName();

        public string[] ReadLines() => File.ReadAllLines(path);

        /// <summary>
        /// The file is opened and closed for each message, so it can be read while the appender is
        /// still registered.
        /// </summary>
        public override void WriteMessage(LogLevel level, string name, string message, Exception? e, string? stackTrace, DateTime timeOccurred) =>
            File.AppendAllLines(path, [$"{name} {level} {message}"]);

        public void Dispose() => File.Delete(path);
    }
}
