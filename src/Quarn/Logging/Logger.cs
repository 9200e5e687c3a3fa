using System.Globalization;
using System.Numerics;
using System.Text;

namespace Quarn.Core.QLogger;

/// <summary>Writes its lines to the appenders that the log rules choose for its name.</summary>
public class Logger : LoggerBase
{
    private const int LevelCount = 5;
    private const string StrayException = "Detected exception in incorrectly formatted log:";

    /// <summary>A line logged while another one is written on the same thread is dropped, so that no appender can call itself.</summary>
    [ThreadStatic]
    private static bool reentrancyGuard;

    private readonly string name;
    private Routes routes = Routes.None;

    public Logger(string logName)
    {
        name = logName;
        Config.OnConfigChanged += HandleOnConfigChanged;
        ConfigureAppenders();
    }

    public Logger(Type type)
        : this(type.FullName ?? type.Name)
    {
    }

    /// <summary>Makes appenders that buffer their lines write them out.</summary>
    public static void ProcessLoggedMessages()
    {
        List<IAppender> appenders = [];
        Config.CompileAppenders(appenders);
        foreach (var appender in appenders.OfType<AppenderBase>())
        {
            appender.ProcessLoggedMessages();
        }
    }

    public override bool IsEnabled(LogLevel logLevel) => GetAppenders(logLevel) != 0;

    public override void Log(LogLevel level, Exception? e, string? message, object?[]? substitutions)
    {
        if (reentrancyGuard || !IsEnabled(level) || string.IsNullOrEmpty(message))
        {
            return;
        }

        reentrancyGuard = true;
        try
        {
            var text = substitutions is { Length: > 0 } ? Format(message, substitutions, ref e) : message;
            var stackTrace = (routes.TracedLevels & (1 << (int)level)) != 0 ? Environment.StackTrace : null;
            WriteMessageToAppenders(level, text, e, stackTrace, DateTime.UtcNow);
        }
        finally
        {
            reentrancyGuard = false;
        }
    }

    protected override void Dispose(bool disposing) => Config.OnConfigChanged -= HandleOnConfigChanged;

    /// <summary>An exception among the values that the message does not mention becomes the line's own, or is appended when there is one.</summary>
    private static string Format(string message, object?[] substitutions, ref Exception? e)
    {
        // The caller's array stays as it is.
        var texts = new object[substitutions.Length];
        StringBuilder? strays = null;
        for (var i = 0; i < substitutions.Length; i++)
        {
            var value = substitutions[i];
            if (value is Func<string?> deferred)
            {
                value = deferred();
            }
            else if (value is Exception exception && !Mentions(message, i))
            {
                if (e is null)
                {
                    e = exception;
                }
                else
                {
                    (strays ??= new()).AppendLine(StrayException).AppendLine(exception.ToString());
                }
            }

            texts[i] = PrintUtil.ConvertToString(value);
        }

        var text = TryFormat(message, texts);
        return strays is null ? text : $"{text}{Environment.NewLine}{strays}";
    }

    private static bool Mentions(string message, int index) =>
        message.Replace("{{", "").Replace("}}", "").Contains($"{{{index}}}");

    private static string TryFormat(string message, object[] texts)
    {
        try
        {
            return string.Format(CultureInfo.InvariantCulture, message, texts);
        }
        catch (FormatException)
        {
            return message;
        }
    }

    private void HandleOnConfigChanged() => ConfigureAppenders();

    private uint GetAppenders(LogLevel level)
    {
        var masks = routes.Masks;
        return (uint)level < (uint)masks.Length ? masks[(int)level] : 0;
    }

    private void WriteMessageToAppenders(LogLevel level, string text, Exception? e, string? stackTrace, DateTime timeOccurred)
    {
        for (var left = GetAppenders(level); left != 0; left &= left - 1)
        {
            try
            {
                switch (Config.GetAppender(BitOperations.TrailingZeroCount(left)))
                {
                    case AppenderBase appender:
                        appender.WriteMessage(level, name, text, e, stackTrace, timeOccurred);
                        break;
                    case { } appender:
                        appender.WriteMessage(level, name, text, e);
                        break;
                }
            }
            catch (Exception)
            {
                // A failing output has nowhere to report to, and must not keep the line from the others.
            }
        }
    }

    // Under the configuration's lock, so that of two changes at once the later one counts.
    private void ConfigureAppenders()
    {
        lock (Config.LockObj)
        {
            var config = Config.Current;
            var masks = new uint[LevelCount];
            for (var level = 0; level < LevelCount; level++)
            {
                masks[level] = config.GetAppenders(name, (LogLevel)level);
            }

            routes = new Routes(masks, FindTracedLevels(masks));
        }
    }

    private static int FindTracedLevels(uint[] masks)
    {
        var traced = 0;
        for (var level = 0; level < LevelCount; level++)
        {
            for (var left = masks[level]; left != 0; left &= left - 1)
            {
                if (Config.GetAppender(BitOperations.TrailingZeroCount(left)) is AppenderBase { UsesStackTrace: true } appender
                    && appender.UsesStackTraceForLevel((LogLevel)level))
                {
                    traced |= 1 << level;
                }
            }
        }

        return traced;
    }

    /// <summary>Bit i of a level's mask: the appender at index i gets its lines. Bit l of the traced levels: level l wants stack traces.</summary>
    private sealed record Routes(uint[] Masks, int TracedLevels)
    {
        public static readonly Routes None = new(new uint[LevelCount], 0);
    }
}
