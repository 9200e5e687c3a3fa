using System.Text;
using Raylib_cs;

namespace Spirefold.Engine;

/// <summary>Gathers the window's input for the frame.</summary>
internal static class WindowInput
{
    private const float WheelStep = 0.1f;

    private static readonly Key[] AllKeys = Enum.GetValues<Key>();

    public static string Clipboard
    {
        get => Raylib.GetClipboardText_();
        set => Raylib.SetClipboardText(value);
    }

    public static void Gather(InputState next)
    {
        next.Pointer = WindowHost.ToPixels(Raylib.GetMousePosition());
        next.Wheel = Raylib.GetMouseWheelMove() * WheelStep;
        next.Typed = GatherText();
        GatherFingers(next);
        foreach (var key in AllKeys)
        {
            GatherKey(next, key);
        }
    }

    private static void GatherFingers(InputState next)
    {
        next.Fingers.Clear();
        var count = Raylib.GetTouchPointCount();
        for (var i = 0; i < count; i++)
        {
            next.Pointer = next.Fingers[Raylib.GetTouchPointId(i)] = WindowHost.ToPixels(Raylib.GetTouchPosition(i));
        }

        if (count == 0 && Raylib.IsMouseButtonDown(MouseButton.Left))
        {
            next.Fingers[0] = next.Pointer;
        }
    }

    private static void GatherKey(InputState next, Key key)
    {
        var code = (KeyboardKey)key;
        if (Raylib.IsKeyPressed(code))
        {
            next.Keys.Add((key, KeyChange.Down));
        }
        else if (Raylib.IsKeyPressedRepeat(code))
        {
            next.Keys.Add((key, KeyChange.Repeat));
        }
        else if (Raylib.IsKeyReleased(code))
        {
            next.Keys.Add((key, KeyChange.Up));
        }
    }

    private static string GatherText()
    {
        var first = Raylib.GetCharPressed();
        if (first == 0)
        {
            return "";
        }

        var text = new StringBuilder();
        for (var character = first; character != 0; character = Raylib.GetCharPressed())
        {
            text.Append(new Rune(character));
        }

        return text.ToString();
    }
}
