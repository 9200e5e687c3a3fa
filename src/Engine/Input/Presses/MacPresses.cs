using System.Runtime.InteropServices;
using Raylib_cs;

namespace Spirefold.Engine;

internal sealed partial class MacPresses : PressCounter
{
    // The system's own numbers.
    private const int Hardware = 1;
    private const uint LeftDown = 1;
    private const uint RightDown = 3;

    private uint left = CGEventSourceCounterForEventType(Hardware, LeftDown);
    private uint right = CGEventSourceCounterForEventType(Hardware, RightDown);

    public override bool Take(MouseButton button) => button == MouseButton.Left ? Take(LeftDown, ref left) : Take(RightDown, ref right);

    private static bool Take(uint type, ref uint known)
    {
        var before = known;
        known = CGEventSourceCounterForEventType(Hardware, type);
        return known != before;
    }

    [LibraryImport("/System/Library/Frameworks/ApplicationServices.framework/ApplicationServices")]
    private static partial uint CGEventSourceCounterForEventType(int source, uint type);
}
