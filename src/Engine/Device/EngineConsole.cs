namespace Spirefold.Engine;

/// <summary>Where the engine, and whoever logs through it, writes lines. Any thread may write.</summary>
public static class EngineConsole
{
    /// <summary>Text, stack trace and kind of each entry, on the writing thread.</summary>
    public static event Action<string, string, ConsoleEntryKind>? Written;

    /// <summary>Whatever game code threw and did not catch, or logged, on the throwing thread.</summary>
    public static event Action<Exception>? Thrown;

    public static void Log(string text) => Write(text, "", ConsoleEntryKind.Plain);

    public static void Warning(string text) => Write(text, "", ConsoleEntryKind.Warning);

    public static void Error(string text) => Write(text, "", ConsoleEntryKind.Error);

    public static void Exception(Exception exception, object? owner = null)
    {
        Write(
            owner is null ? $"{exception.GetType().Name}: {exception.Message}" : $"{exception.GetType().Name} in {owner}: {exception.Message}",
            exception.StackTrace ?? "",
            ConsoleEntryKind.Exception);
        Thrown?.Invoke(exception);
    }

    private static void Write(string text, string stackTrace, ConsoleEntryKind kind)
    {
        var output = kind is ConsoleEntryKind.Plain ? Console.Out : Console.Error;
        output.WriteLine(stackTrace.Length == 0 ? text : $"{text}\n{stackTrace}");
        Written?.Invoke(text, stackTrace, kind);
    }
}
