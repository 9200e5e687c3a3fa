using System.Runtime.InteropServices;

namespace Spirefold.Engine;

/// <summary>The last words of a program that can't open its window. Who started it with a click has no console to read them on.</summary>
public static class FatalMessage
{
    private const string Title = "Spirefold";
    private const uint ErrorSign = 0x10;

    public static void Show(string text)
    {
        EngineConsole.Error(text);
        if (OperatingSystem.IsWindows())
        {
            _ = MessageBox(0, text, Title, ErrorSign);
        }
        else
        {
            DesktopNotice.Show(Title, text);
        }
    }

    [DllImport("user32", EntryPoint = "MessageBoxW", CharSet = CharSet.Unicode)]
    private static extern int MessageBox(nint owner, string text, string caption, uint type);
}
