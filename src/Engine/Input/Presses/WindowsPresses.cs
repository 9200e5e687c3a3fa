using System.Runtime.InteropServices;
using Raylib_cs;

namespace Spirefold.Engine;

internal sealed partial class WindowsPresses : PressCounter
{
    private const int LeftButton = 1;
    private const int RightButton = 2;

    public WindowsPresses() => GetAsyncKeyState(LeftButton);

    // The lowest bit tells of a press since the last call.
    public override bool Take(MouseButton button) => (GetAsyncKeyState(button == MouseButton.Left ? LeftButton : RightButton) & 1) != 0;

    [LibraryImport("user32")]
    private static partial short GetAsyncKeyState(int key);
}
