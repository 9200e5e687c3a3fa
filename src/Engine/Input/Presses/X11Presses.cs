using System.Runtime.InteropServices;
using Raylib_cs;

namespace Spirefold.Engine;

/// <summary>Listens to the pointer on a connection of its own, since the window's belongs to the drawing library.</summary>
internal sealed unsafe partial class X11Presses : PressCounter
{
    private const string Library = "libX11.so.6";
    private const string InputLibrary = "libXi.so.6";

    // The protocol's own numbers.
    private const int GenericEvent = 35;
    private const int RawButtonPress = 15;
    private const int AllMasterDevices = 1;
    private const int LeftButton = 1;
    private const int RightButton = 3;

    private readonly nint display;
    private bool left;
    private bool right;

    private X11Presses(nint display) => this.display = display;

    /// <summary>Null when the display has no such events.</summary>
    public static X11Presses? Connect()
    {
        var display = XOpenDisplay(null);
        if (display == 0)
        {
            return null;
        }

        var (major, minor) = (2, 0);
        if (!XQueryExtension(display, "XInputExtension", out _, out _, out _) || XIQueryVersion(display, ref major, ref minor) != 0)
        {
            XCloseDisplay(display);
            return null;
        }

        var bits = stackalloc byte[] { 0, 1 << (RawButtonPress - 8) };
        var mask = new EventMask { Device = AllMasterDevices, Length = 2, Bits = bits };
        XISelectEvents(display, XDefaultRootWindow(display), &mask, 1);
        XFlush(display);
        return new X11Presses(display);
    }

    public override bool Take(MouseButton button)
    {
        Read();
        ref var wasPressed = ref button == MouseButton.Left ? ref left : ref right;
        (var taken, wasPressed) = (wasPressed, false);
        return taken;
    }

    private void Read()
    {
        while (XPending(display) > 0)
        {
            XNextEvent(display, out var next);
            if (next.Type == GenericEvent && XGetEventData(display, ref next))
            {
                if (next.Kind == RawButtonPress)
                {
                    var button = ((RawEvent*)next.Data)->Button;
                    left |= button == LeftButton;
                    right |= button == RightButton;
                }

                XFreeEventData(display, ref next);
            }
        }
    }

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport(Library)]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport(Library)]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool XQueryExtension(nint display, string name, out int number, out int firstEvent, out int firstError);

    [LibraryImport(Library)]
    private static partial int XFlush(nint display);

    [LibraryImport(Library)]
    private static partial int XPending(nint display);

    [LibraryImport(Library)]
    private static partial int XNextEvent(nint display, out Event next);

    [LibraryImport(Library)]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool XGetEventData(nint display, ref Event next);

    [LibraryImport(Library)]
    private static partial void XFreeEventData(nint display, ref Event next);

    [LibraryImport(InputLibrary)]
    private static partial int XIQueryVersion(nint display, ref int major, ref int minor);

    [LibraryImport(InputLibrary)]
    private static partial int XISelectEvents(nint display, nint window, EventMask* masks, int count);

    /// <summary>As large as the largest kind of event.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct Event
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(36)] public int Kind;
        [FieldOffset(48)] public nint Data;
    }

    [StructLayout(LayoutKind.Explicit)]
    private struct RawEvent
    {
        [FieldOffset(56)] public int Button;
    }

    private struct EventMask
    {
        public int Device;
        public int Length;
        public byte* Bits;
    }
}
