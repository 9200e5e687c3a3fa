using Quarn.Core.QLogger;
using static TransactionSystem.TransactionResultType;

namespace Rules.Tests.Transactions;

public sealed class TransactionModelTests
{
    private static readonly DateTimeOffset Noon = new(2030, 6, 1, 12, 0, 0, TimeSpan.Zero);

    [Fact]
    public void LogsShowTransactionsAndResultsInOneForm()
    {
        var text = new TransactionStringBuilder(this)
            .Append(1, "A").Append((List<int>?)null).Append<string?>(null, "B").Append(new[] { "x", null }).Append(true).Append(1.5f)
            .Append(TimestampCheckingMode.DisableUpdateMRT).Append(Noon).Append((DateTimeOffset?)null);
        const string expected = "TransactionModelTests(A: 1, null, B: null, [x, null], True, 1.5, "
            + "TimestampCheckingMode.DisableUpdateMRT, 2030-06-01T12:00:00.0000000+00:00, null)";
        Assert.Equal(expected, text.ToString());
        Assert.Equal(expected, text.ToString());
        Assert.Throws<InvalidOperationException>(() => text.Append(2));

        var result = new CompositeTransactionResult(OneOrMoreTransactionsFailed, [new(Success), new(NotEnoughCurrency, "poor")]);
        Assert.Equal(
            "CompositeTransactionResult([TransactionResult(TransactionResultType.Success), "
            + "TransactionResult(TransactionResultType.NotEnoughCurrency, Message: poor)], TransactionResultType.OneOrMoreTransactionsFailed, null)",
            result.ToString());

        // The server's answer holds a token.
        var composite = new CompositeTransaction { Transactions = [new CheatImpersonate()] };
        Assert.Equal(
            "CompositeTransactionResult([Success], TransactionResultType.Success, null)",
            composite.GetLogText(new CompositeTransactionResult(Success, [new(Success, "token")])));
    }

    [Fact]
    public void AnOperationWritesItsLogInPartsThatBelongTogether()
    {
        var log = new OperationLog();
        log.AppendLineFormat(LogLevel.Info, "{0} of {1}", 1);
        for (var i = 0; i < 100; i++)
        {
            log.AppendLine(LogLevel.Debug, new string('a', 97));
        }

        log.AppendFormat(LogLevel.Warn, "{0}", "end");
        log.AppendLine(LogLevel.Info, " of it");
        var logger = new Lines(LogLevel.Warn);
        log.MakeLogCall(logger);

        Assert.Equal(2, logger.Texts.Count);
        Assert.StartsWith("I !! {0} of {1}\nE !! ", logger.Texts[0]);
        var (start, end) = (logger.Texts[0].LastIndexOf("...", StringComparison.Ordinal) + 3, logger.Texts[0].Length - 2);
        Assert.StartsWith($"Log {logger.Texts[0][start..end]}, Part 2\nD aaa", logger.Texts[1]);
        Assert.EndsWith("\nW end of it\n", logger.Texts[1]);
        Assert.Equal(100, logger.Texts.Sum(static t => t.Split("D a").Length - 1));

        var quiet = new Lines(LogLevel.Error);
        log.MakeLogCall(quiet);
        Assert.Empty(quiet.Texts);
    }

    [Fact]
    public void OnlyWhatIsRefusedForGoodIsLost()
    {
        var results = new Dictionary<Transaction, TransactionResult>
        {
            [new SetCityCurrencyPerHour("city_1", null, Noon)] = new(Success),
            [new SetCityCurrencyPerHour("city_1", null, Noon.AddHours(9))] = new(ServiceNotResponding),
        };
        Assert.Equal(ProgressLossInfo.None, ProgressLossInfo.FromTransactionResults(results));

        results[new SetCityCurrencyPerHour("city_1", null, Noon.AddHours(1))] = new(UnknownCity);
        results[new SetCityCurrencyPerHour("city_1", null, Noon.AddHours(2))] = new(UnknownCity);
        results[new SetBlobFlag("f", 1)] = new(UnknownCity);
        Assert.Equal(
            new ProgressLossInfo(ProgressLossSeverity.Major, Noon.AddHours(1), Noon.AddHours(2)), ProgressLossInfo.FromTransactionResults(results));
    }

    private sealed class Lines(LogLevel lowest) : LoggerBase
    {
        public List<string> Texts { get; } = [];

        public override bool IsEnabled(LogLevel logLevel) => logLevel >= lowest;

        public override void Log(LogLevel level, Exception? e, string? message, object?[]? substitutions) => Texts.Add((string)substitutions![0]!);
    }
}
