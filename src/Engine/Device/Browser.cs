using System.ComponentModel;
using System.Diagnostics;

namespace Spirefold.Engine;

/// <summary>Shows web pages in the user's own browser, and begins letters in the mail program.</summary>
public static class Browser
{
    private static readonly string[] Schemes = [Uri.UriSchemeHttps, Uri.UriSchemeHttp, Uri.UriSchemeMailto];

    /// <summary>Where a host without a window notes what would have been shown.</summary>
    internal static List<string>? Notebook { get; set; }

    /// <summary>Only addresses of the web and of mail are opened: the desktop would start programs for others. False when nothing was shown.</summary>
    public static bool Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || !Schemes.Contains(uri.Scheme))
        {
            EngineConsole.Warning($"Neither a web nor a mail address, so not opened: {address}");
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
