using Quarn.Core.QLogger;

namespace Quarn.Tests.Logging;

public class LoggerTests
{
    public static TheoryData<string, object?[], string> Messages => new()
    {
        { "{0} {{x}}", [], "{0} {{x}}" },
        { "{0} {{x}}", ["a"], "a {x}" },
        { "{1}", ["a"], "{1}" },
        { "{0,4}|{0,-4}|{0:N2}", [5], "   5|5   |5" },
        { "{0} {1}", [null, 15], "(null) 15" },
        { "{0}", [(Func<string>)(() => "late")], "late" },
        { "{0} {1}", [new List<object?> { 1, null }, Array.Empty<int>()], "[ { 1 } { (null) } ] [ ]" },
        { "{0} {1}", [new Dictionary<string, int> { ["a"] = 1, ["b"] = 2 }, new Dictionary<int, int>()], "[ { a=1 }, { b=2 } ] [  ]" },
        { "{0}", [new Dictionary<int, int[]> { [7] = [8] }], "[ { 7=[ { 8 } ] } ]" },
        { "{0}", [new Unprintable()], "(exceptionThrown)" },
    };

    [Theory]
    [MemberData(nameof(Messages))]
    public void FormatsMessages(string message, object?[] values, string expected)
    {
        using var capture = new LogCapture();

        Log<LoggerTests>.InfoParams(message, values);

        var line = Assert.Single(capture.Lines);
        Assert.Equal((LogLevel.Info, "Quarn.Tests.Logging.LoggerTests", expected), (line.Level, line.Name, line.Message));
    }

    [Fact]
    public void ExceptionsAmongTheValuesAreNeverLost()
    {
        using var capture = new LogCapture();
        var first = new IOException("first");
        var second = new IOException("second");

        Log<LoggerTests>.Error("Lost", first, second);
        Log<LoggerTests>.Error("Lost: {0}", first);

        Assert.Same(first, capture.Lines[0].Exception);
        Assert.StartsWith($"Lost{Environment.NewLine}Detected exception in incorrectly formatted log:{Environment.NewLine}System.IO.IOException: second", capture.Lines[0].Message);
        Assert.Null(capture.Lines[1].Exception);
        Assert.Equal("Lost: System.IO.IOException: first", capture.Lines[1].Message);
    }

    [Fact]
    public void UnwantedLevelsComputeNothing()
    {
        using var capture = new LogCapture(LogLevel.Warn, "^Wanted$");
        using var logger = new Logger("Wanted");
        using var other = new Logger("Unwanted");

        logger.Debug("{0}", (Func<string>)(() => throw new InvalidOperationException()));
        other.Warn("not for this appender");
        logger.Warn("heard");

        Assert.Equal(["heard"], capture.Texts);
    }

    [Fact]
    public void AppendersCanNeitherRecurseNorSilenceEachOther()
    {
        Config.RegisterAppender("failing", new FailingAppender());
        var rule = new Config.LogConfig(true, LogLevel.Trace, ".*", ["Failing "], null);
        Config.Current.AddLogConfig(rule);
        using var capture = new LogCapture();

        Log<LoggerTests>.Warn("one");
        Log<LoggerTests>.Warn("two");

        Config.Current.RemoveLogConfig(rule);
        Config.UnRegisterAppender("failing");
        Assert.Equal(["one", "two"], capture.Texts);
    }

    private sealed class Unprintable
    {
        public override string ToString() => throw new InvalidOperationException();
    }

    private sealed class FailingAppender : IAppender
    {
        public void WriteMessage(LogLevel level, string name, string message, Exception? e)
        {
            Log<FailingAppender>.Error("again");
            throw new IOException("disk full");
        }
    }
}
