using System.Globalization;
using Spirefold.Engine;

namespace Spirefold.Desktop;

/// <summary>Keeps what the game says, in the data folder. A player who started it with a click has no console, and nothing else to send when it fails.</summary>
internal static class LogFile
{
    private const long MaxLength = 1_000_000;

    private static readonly Lock Gate = new();

    public static void Begin()
    {
        EngineConsole.Written += static (text, stackTrace, _) => Write($"{text}\n{stackTrace}");
        AppDomain.CurrentDomain.UnhandledException += static (_, failure) => Write($"{failure.ExceptionObject}");
    }

    // Closed after each line: the game may empty its folder at any time.
    private static void Write(string text)
    {
        lock (Gate)
        {
            try
            {
                var path = DataFolder.LogFile;
                if (new FileInfo(path) is { Exists: true, Length: > MaxLength })
                {
                    File.Move(path, DataFolder.OlderLogFile, overwrite: true);
                }

                File.AppendAllText(path, string.Create(CultureInfo.InvariantCulture, $"{DateTime.UtcNow:u} {text.TrimEnd()}\n"));
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                // The game says itself that it can't write there.
            }
        }
    }
}
