using System.Numerics;
using System.Runtime.InteropServices;

namespace Spirefold.Engine;

/// <summary>What fingers, mouse and keys do in this frame.</summary>
public static class Input
{
    private static readonly HashSet<Key> Held = [];
    private static readonly List<Touch> CurrentTouches = [];
    private static readonly List<(Key Key, KeyChange Change)> Changes = [];
    private static string clipboard = "";

    /// <summary>Of the mouse or the last finger, in window pixels, y upwards.</summary>
    public static Vector2 PointerPosition { get; private set; }

    /// <summary>Fingers that are down or were lifted in this frame; the mouse counts as finger 0 while its left button does.</summary>
    public static ReadOnlySpan<Touch> Touches => CollectionsMarshal.AsSpan(CurrentTouches);

    /// <summary>1 for each notch, positive away from the player; parts of that from a touch pad.</summary>
    public static float Wheel { get; private set; }

    /// <summary>What was typed, in the order of the strokes.</summary>
    public static string Typed { get; private set; } = "";

    /// <summary>The text on the system's clipboard.</summary>
    public static string Clipboard
    {
        get => Gpu.IsReady ? WindowInput.Clipboard : clipboard;
        set
        {
            clipboard = value;
            if (Gpu.IsReady)
            {
                WindowInput.Clipboard = value;
            }
        }
    }

    internal static InputState Next { get; } = new();

    public static bool IsHeld(Key key) => Held.Contains(key);

    public static bool WentDown(Key key) => Changes.Contains((key, KeyChange.Down));

    public static bool WentUp(Key key) => Changes.Contains((key, KeyChange.Up));

    /// <summary>Went down, or repeats because it is held: what editing a text goes by.</summary>
    public static bool Strikes(Key key) => WentDown(key) || Changes.Contains((key, KeyChange.Repeat));

    /// <summary>Nobody after this sees the key go down in this frame.</summary>
    public static void Swallow(Key key) => Changes.RemoveAll(c => c.Key == key && c.Change != KeyChange.Up);

    /// <summary>Makes what was gathered the input of this frame.</summary>
    internal static void Advance()
    {
        Changes.Clear();
        Changes.AddRange(Next.Keys);
        foreach (var (key, change) in Changes)
        {
            if (change == KeyChange.Up)
            {
                Held.Remove(key);
            }
            else
            {
                Held.Add(key);
            }
        }

        PointerPosition = Next.Pointer;
        Wheel = Next.Wheel;
        Typed = Next.Typed;
        AdvanceTouches();
        Next.ClearEvents();
    }

    internal static void Restart()
    {
        Held.Clear();
        CurrentTouches.Clear();
        Next.Fingers.Clear();
        Next.ClearEvents();
        Advance();
    }

    private static void AdvanceTouches()
    {
        var fingers = Next.Fingers;
        for (var i = CurrentTouches.Count - 1; i >= 0; i--)
        {
            var (finger, phase, position) = CurrentTouches[i];
            if (phase == TouchPhase.Ended)
            {
                CurrentTouches.RemoveAt(i);
            }
            else
            {
                CurrentTouches[i] = fingers.TryGetValue(finger, out var now)
                    ? new Touch(finger, TouchPhase.Held, now)
                    : new Touch(finger, TouchPhase.Ended, finger == 0 ? PointerPosition : position);
            }
        }

        for (var i = 0; i < fingers.Count; i++)
        {
            if (!IsDown(fingers.GetKeyAtIndex(i)))
            {
                CurrentTouches.Add(new Touch(fingers.GetKeyAtIndex(i), TouchPhase.Began, fingers.GetValueAtIndex(i)));
            }
        }
    }

    private static bool IsDown(int finger)
    {
        foreach (var touch in Touches)
        {
            if (touch.Finger == finger)
            {
                return true;
            }
        }

        return false;
    }
}
