using System.Diagnostics;
using System.Text;
using Spirefold.Engine;

namespace Spirefold;

public sealed partial class QTween
{
    public enum LogLevel
    {
        Info,
        Error,
        Warning,
    }

    /// <summary>Has every tween, sequence and group remember who made it, for the message when it fails.</summary>
    public static bool Debug { get; set; }

    /// <summary>Gets every message: a text, or an exception.</summary>
    public static Action<LogLevel, object> Logger { get; set; } = WriteToConsole;

    internal static void Log(string message) => Logger(LogLevel.Info, message);

    internal static void Warn(string message) => Logger(LogLevel.Warning, message);

    internal static void Error(string message, Exception? exception = null) =>
        Logger(LogLevel.Error, exception is null ? message : new InvalidOperationException(message, exception));

    /// <summary>Ends the tween that failed, and all that it belongs to; other tweens go on.</summary>
    internal static void HandleException(Exception exception, CollectionNode node)
    {
        var creator = node.Stack;
        if (node is Tween record)
        {
            EndTween(record);
        }

        const string message = "An exception happened while running a tween. The tween and its sequence, if exists, will be disabled.";
        Error(creator is null ? message : $"{message}\nTween Creator StackTrace:\n{ConvertStackTraceToString(creator)}\n", exception);
    }

    internal static StackTrace GetStackTrace() => new(2, true);

    /// <summary>One line for each method outside of the tweens themselves.</summary>
    internal static string ConvertStackTraceToString(StackTrace trace)
    {
        var text = new StringBuilder(255);
        foreach (var frame in trace.GetFrames())
        {
            if (frame.GetMethod() is not { DeclaringType: { } type } method || type.Name == nameof(QTween) || type.DeclaringType?.Name == nameof(QTween))
            {
                continue;
            }

            var parameters = string.Join(", ", method.GetParameters().Select(p => p.ParameterType.Name));
            text.Append(type.Namespace is { Length: > 0 } space ? $"{space}." : "").Append($"{type.Name}:{method.Name}({parameters})");
            if (frame.GetFileName() is { } file)
            {
                text.Append($" (at {file}:{frame.GetFileLineNumber()})");
            }

            text.Append('\n');
        }

        return text.ToString();
    }

    private static void WriteToConsole(LogLevel level, object message)
    {
        switch (message, level)
        {
            case (Exception exception, _):
                for (var cause = exception; cause is not null; cause = cause.InnerException)
                {
                    EngineConsole.Exception(cause);
                }

                break;
            case (_, LogLevel.Info):
                EngineConsole.Log($"{message}");
                break;
            case (_, LogLevel.Warning):
                EngineConsole.Warning($"{message}");
                break;
            default:
                EngineConsole.Error($"{message}");
                break;
        }
    }
}
