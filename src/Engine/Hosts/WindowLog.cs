using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Spirefold.Engine;

/// <summary>Brings the drawing library's own log lines to the engine's console.</summary>
internal static unsafe class WindowLog
{
    // The numbers: OpenGL, its version or its pixel format is not to be had.
    private static readonly string[] FatalTexts = ["Failed to initialize", "Error: 65542", "Error: 65543", "Error: 65545"];

    public static void Install()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&Write);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Write(int level, sbyte* format, sbyte* arguments)
    {
        var text = Logging.GetLogMessage((nint)format, (nint)arguments);
        if (text.StartsWith("AUDIO"))
        {
            // A missing sound device is no reason to end; the sound output tells of it in its own words.
            return;
        }

        if (FatalTexts.Any(text.Contains))
        {
            // The library would go on without its window, and crash at the first call to the graphics driver.
            FatalMessage.Show("No window could be opened: there is no display, or it offers no OpenGL 3.3. A newer graphics driver may help.");
            Environment.Exit(1);
        }

        if (level >= (int)TraceLogLevel.Error)
        {
            EngineConsole.Error(text);
        }
        else
        {
            EngineConsole.Warning(text);
        }
    }
}
