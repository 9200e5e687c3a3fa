/*
 * Checks how rule lines become appender masks and how loggers react when rules, appenders or the
 * player change. Config keeps its appenders, PlayerId and Current in static members, so the
 * constructor sets up two known appenders, a and b, before each case and Dispose puts the
 * configuration back. An appender's bit in a mask is its position in the list, which is why the
 * list is cleared first.
 */
using Quarn.Core.QLogger;

namespace Quarn.Tests.Logging;

public sealed class ConfigTests : IDisposable
{
    /// <summary>
    /// Field initializers run before the constructor's body, so this holds the configuration from
    /// before the test.
    /// </summary>
    private readonly Config before = Config.Current;

    public ConfigTests()
    {
        Config.ClearAppenders();
        // The name is trimmed and its case ignored: rules below reach this appender as both "a"
        // and "A".
        Config.RegisterAppender(" A ", new StringAppender());
        Config.RegisterAppender("b", new StringAppender());
    }

    public void Dispose()
    {
        Config.ClearAppenders();
        Config.PlayerId = null;
        Config.Current = before;
    }

    // The mask of each level, from Trace to Error; bit 0 is appender a, bit 1 appender b.
    [Theory]
    [InlineData("00111", "|ENABLE|info|.*|A")]
    [InlineData("00001", "|enable|Info|.*|a", ";disable;Warn;.*;a")]
    [InlineData("22233", "|enable|0|.*|a,b", "|disable|Info|Bank|a", "|disable|Error|Other|b")]
    [InlineData("00000", "|enable|Info|^Bank|a", "|enable|Info|.*|unknown", "", "x", "|enable|Info|.*")]
    [InlineData("11111", "|enable|Trace|.*|a| 7 ,8", "|enable|Trace|.*|b|9")]
    [InlineData("00000", "|enable|Trace|.*|a|")]
    public void LaterRulesWin(string masks, params string[] lines)
    {
        Config.PlayerId = "7";

        // A line's first character is its separator. In the case 22233, the first rule gives 3 at
        // all levels, and the second takes bit 0 from Trace, Debug and Info, leaving 2; the third
        // does not match the logger's name. Lines with too few parts are skipped without an error,
        // and an empty player list matches nobody.
        var result = Config.Load(lines);

        Assert.True(result.IsSuccessful);
        // With two appenders a mask is at most 3, so each level adds exactly one digit.
        Assert.Equal(masks, string.Concat(Enum.GetValues<LogLevel>().Select(level => result.Config!.GetAppenders("City.Bank", level))));
    }

    [Fact]
    public void LoggersFollowEveryChange()
    {
        using var logger = new Logger("City.Bank");
        Config.Current = Config.Load(["|enable|Info|.*|b|7"]).Config!;
        // The rule is limited to player 7 and no player is set yet.
        Assert.False(logger.IsEnabled(LogLevel.Error));

        Config.PlayerId = "7";
        Assert.True(logger.IsEnabled(LogLevel.Info));

        var b = (StringAppender)Config.GetAppender(1)!;
        // Removing a moves b from bit 1 to bit 0. A logger that kept its old mask would miss b.
        Config.UnRegisterAppender("a");
        logger.Info("moved down");
        Assert.Equal("moved down", b.Text);

        Config.UnRegisterAppender("b");
        Assert.False(logger.IsEnabled(LogLevel.Error));
    }

    [Fact]
    public void RefusesWhatItCannotHold()
    {
        // With the two from the constructor this makes 31 appenders, at positions 0 to 30, which
        // is the limit.
        for (var i = 2; i < 31; i++)
        {
            Assert.True(Config.RegisterAppender($"{i}", new StringAppender()));
        }

        Assert.False(Config.RegisterAppender("one too many", new StringAppender()));
        Assert.Null(Config.GetAppender(31));
        // An unknown level or a broken pattern fails the whole load, even when another line is
        // good.
        Assert.Equal(QLoggerLoadError.InvalidFormat, Config.Load(["|enable|Info|.*|a", "|enable|Loud|.*|a"]).Error);
        Assert.Equal(QLoggerLoadError.InvalidFormat, Config.Load(["|enable|Info|[|a"]).Error);
        Assert.Equal(QLoggerLoadError.NotFound, Config.LoadFromFile("no such file").Error);
        // In safe mode the broken pattern does not throw, and the rule matches nothing.
        Assert.Equal(0u, new Config([new Config.LogConfig(true, LogLevel.Trace, "[", ["a"], null, safeMode: true)]).GetAppenders("x", LogLevel.Error));
    }

    /// <summary>
    /// Keeps just the latest message.
    /// </summary>
    private sealed class StringAppender : IAppender
    {
        public string? Text { get; private set; }

        public void WriteMessage(LogLevel level, string name, string message, Exception? e) => Text = message;
    }
}
