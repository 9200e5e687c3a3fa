using System.ComponentModel;
using System.Diagnostics;

namespace Spirefold.Engine;

/// <summary>Shows web pages in the user's own browser.</summary>
public static class Browser
{
    /// <summary>Where a host without a window notes what would have been shown.</summary>
    internal static List<string>? Notebook { get; set; }

    /// <summary>Only web addresses are opened: the desktop would start programs for others. False when nothing was shown.</summary>
    public static bool Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || (uri.Scheme != Uri.UriSchemeHttps && uri.Scheme != Uri.UriSchemeHttp))
        {
            EngineConsole.Warning($"Not a web address, so not opened: {address}");
            return false;
        }

        if (Notebook is not null)
        {
            Notebook.Add(uri.AbsoluteUri);
            return true;
        }

        try
        {
            Process.Start(new ProcessStartInfo(uri.AbsoluteUri) { UseShellExecute = true })?.Dispose();
            return true;
        }
        catch (Win32Exception exception)
        {
            EngineConsole.Warning($"No browser could be opened for {uri.AbsoluteUri}: {exception.Message}");
            return false;
        }
    }
}
