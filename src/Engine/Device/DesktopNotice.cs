using System.ComponentModel;
using System.Diagnostics;

namespace Spirefold.Engine;

/// <summary>Short notes that the desktop itself shows, beside the clock, whatever window is in front.</summary>
public static class DesktopNotice
{
    // The texts are arguments, never part of the script.
    private const string MacScript = "on run argv\ndisplay notification (item 2 of argv) with title (item 1 of argv)\nend run";

    /// <summary>Where a host without a window notes what would have been shown.</summary>
    internal static List<string>? Notebook { get; set; }

    /// <summary>False, and nothing else, where the system offers no way.</summary>
    public static bool Show(string title, string text)
    {
        if (Notebook is not null)
        {
            Notebook.Add($"{title}: {text}");
            return true;
        }

        return OperatingSystem.IsWindows() ? WindowsNotice.Show(title, text)
            : OperatingSystem.IsLinux() ? Run("notify-send", "--", title, text)
            : OperatingSystem.IsMacOS() && Run("osascript", "-e", MacScript, title, text);
    }

    private static bool Run(string program, params string[] arguments)
    {
        try
        {
            using var process = Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardError = true, RedirectStandardOutput = true });
            return process is not null;
        }
        catch (Win32Exception)
        {
            return false;
        }
    }
}
