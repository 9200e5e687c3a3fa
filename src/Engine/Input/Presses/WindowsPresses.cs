using System.Runtime.InteropServices;
using Raylib_cs;

namespace Spirefold.Engine;

internal sealed partial class WindowsPresses : PressCounter
{
    private const int LeftButton = 1;
    private const int RightButton = 2;
    private const int AreButtonsSwapped = 23;

    public WindowsPresses() => GetAsyncKeyState(LeftButton);

    public override bool Take(MouseButton button)
    {
        // The system names the mouse's own buttons, whatever a left-handed player has made of them.
        var isSwapped = GetSystemMetrics(AreButtonsSwapped) != 0;
        var own = (button == MouseButton.Left) != isSwapped ? LeftButton : RightButton;

        // The lowest bit tells of a press since the last call.
        return (GetAsyncKeyState(own) & 1) != 0;
    }

    [LibraryImport("user32")]
    private static partial short GetAsyncKeyState(int key);

    [LibraryImport("user32")]
    private static partial int GetSystemMetrics(int index);
}
