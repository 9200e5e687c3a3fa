using System.Text;
using Raylib_cs;

namespace Spirefold.Engine;

/// <summary>Gathers the window's input for the frame.</summary>
internal static class WindowInput
{
    private static readonly Lazy<PressCounter?> Presses = new(PressCounter.Open);

    private static readonly Key[] AllKeys = [.. Enum.GetValues<Key>().Where(static k => k != Key.RightButton)];

    public static string Clipboard
    {
        get => Raylib.GetClipboardText_();
        set => Raylib.SetClipboardText(value);
    }

    public static void Gather(InputState next)
    {
        next.Pointer = WindowHost.ToPixels(Raylib.GetMousePosition());
        next.Wheel = Raylib.GetMouseWheelMove();
        next.Typed = GatherText();
        GatherFingers(next);
        GatherKeys(next);
        GatherRightButton(next);
    }

    private static void GatherFingers(InputState next)
    {
        next.Fingers.Clear();
        var count = Raylib.GetTouchPointCount();
        for (var i = 0; i < count; i++)
        {
            next.Pointer = next.Fingers[Raylib.GetTouchPointId(i)] = WindowHost.ToPixels(Raylib.GetTouchPosition(i));
        }

        // Who has clicked between two frames holds the button for this one.
        var wasClicked = WasClicked(MouseButton.Left);
        if (count == 0 && (wasClicked || Raylib.IsMouseButtonDown(MouseButton.Left)))
        {
            next.Fingers[0] = next.Pointer;
        }
    }

    private static void GatherKeys(InputState next)
    {
        // The queue also has strokes that were over before the frame began.
        for (var code = Raylib.GetKeyPressed(); code != 0; code = Raylib.GetKeyPressed())
        {
            next.Keys.Add(((Key)code, KeyChange.Down));
            if (!Raylib.IsKeyDown((KeyboardKey)code))
            {
                next.Keys.Add(((Key)code, KeyChange.Up));
            }
        }

        foreach (var key in AllKeys)
        {
            if (Raylib.IsKeyPressedRepeat((KeyboardKey)key))
            {
                next.Keys.Add((key, KeyChange.Repeat));
            }

            // Both can happen in a long frame.
            if (Raylib.IsKeyReleased((KeyboardKey)key))
            {
                next.Keys.Add((key, KeyChange.Up));
            }
        }
    }

    private static void GatherRightButton(InputState next)
    {
        var wasClicked = WasClicked(MouseButton.Right);
        if (wasClicked || Raylib.IsMouseButtonPressed(MouseButton.Right))
        {
            next.Keys.Add((Key.RightButton, KeyChange.Down));
        }

        if (wasClicked || Raylib.IsMouseButtonReleased(MouseButton.Right))
        {
            next.Keys.Add((Key.RightButton, KeyChange.Up));
        }
    }

    /// <summary>Down and up again since the last frame, with the pointer over the window. To be asked in each frame.</summary>
    private static bool WasClicked(MouseButton button) =>
        Presses.Value is { } presses && presses.Take(button)
        && Raylib.IsCursorOnScreen() && !Raylib.IsMouseButtonDown(button) && !Raylib.IsMouseButtonReleased(button);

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
