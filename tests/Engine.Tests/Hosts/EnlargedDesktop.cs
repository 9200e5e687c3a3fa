using System.Runtime.InteropServices;
using System.Text;

namespace Spirefold.Engine.Tests;

/// <summary>An X desktop whose user has enlarged everything, for windows that are opened before it is disposed.</summary>
internal sealed class EnlargedDesktop : IDisposable
{
    // The names of a root window's resources, and of their type.
    private const nint ResourceManager = 23;
    private const nint Text = 31;

    public EnlargedDesktop(int percent) => Set($"Xft.dpi:\t{96 * percent / 100}\n");

    public void Dispose() => Set("");

    private static void Set(string resources)
    {
        var display = XOpenDisplay(0);
        var text = Encoding.ASCII.GetBytes(resources);
        _ = XChangeProperty(display, XDefaultRootWindow(display), ResourceManager, Text, 8, 0, text, text.Length);
        _ = XCloseDisplay(display);
    }

    [DllImport("libX11.so.6")]
    private static extern nint XOpenDisplay(nint name);

    [DllImport("libX11.so.6")]
    private static extern nint XDefaultRootWindow(nint display);

    [DllImport("libX11.so.6")]
    private static extern int XChangeProperty(nint display, nint window, nint property, nint type, int format, int mode, byte[] data, int elements);

    [DllImport("libX11.so.6")]
    private static extern int XCloseDisplay(nint display);
}
