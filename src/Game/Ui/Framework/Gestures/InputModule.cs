using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Brings each frame's fingers, mouse and keys to the <see cref="InputSystem"/>.</summary>
public sealed class InputModule : PointerModule
{
    /// <summary>In pixels. A mouse on a rough table never lies quite still.</summary>
    private const float Tremble = 3;

    private static readonly (Key Key, float Notches)[] ZoomKeys =
    [
        (Key.Equal, 0.5f), (Key.KeypadPlus, 0.5f), (Key.Minus, -0.5f), (Key.KeypadMinus, -0.5f),
    ];

    private static readonly (Key Key, Vector2 Way)[] MoveKeys =
    [
        (Key.Right, Vector2.UnitX), (Key.Left, -Vector2.UnitX), (Key.Up, Vector2.UnitY), (Key.Down, -Vector2.UnitY),
        (Key.D, Vector2.UnitX), (Key.A, -Vector2.UnitX), (Key.W, Vector2.UnitY), (Key.S, -Vector2.UnitY),
    ];

    private static readonly Key[] PageKeys = [Key.Up, Key.Down, Key.Left, Key.Right, Key.PageUp, Key.PageDown, Key.Home, Key.End];

    // Held keys that move a list, and not the view as well.
    private readonly HashSet<Key> listKeys = [];

    private Vector2 lastPosition;

    /// <summary>Nothing is heard without one.</summary>
    public InputSystem? InputSystem { get; set; }

    protected override void Process()
    {
        if (InputSystem is { } system)
        {
            if (Input.Touches.Length > 0 || Input.IsHeld(Key.RightButton))
            {
                system.NoteHand();
            }

            if (Vector2.Distance(Input.PointerPosition, lastPosition) > Tremble)
            {
                lastPosition = Input.PointerPosition;
                system.NoteReach();
            }

            system.ProcessMouseWheel(Input.Wheel);
            ProcessKeys(system);
            ProcessRightButton(system);
            ProcessTouches(system);
            system.UpdateSelected();
        }
    }

    private void ProcessKeys(InputSystem system)
    {
        // They write and move about in a text.
        if (TextField.Current is not null)
        {
            system.ProcessMoveKeys(default);
            return;
        }

        foreach (var (key, notches) in ZoomKeys)
        {
            if (Input.Strikes(key))
            {
                system.ProcessMouseWheel(notches);
            }
        }

        foreach (var key in PageKeys)
        {
            if (Input.Strikes(key) && system.ProcessKey(key))
            {
                listKeys.Add(key);
            }
        }

        system.ProcessMoveKeys(FindWay());
    }

    private Vector2 FindWay()
    {
        listKeys.RemoveWhere(static k => !Input.IsHeld(k));
        var way = Vector2.Zero;
        foreach (var (key, step) in MoveKeys)
        {
            way += Input.IsHeld(key) && !listKeys.Contains(key) ? step : default;
        }

        way = Vector2.Clamp(way, -Vector2.One, Vector2.One);
        return way == default ? way : Vector2.Normalize(way);
    }

    private static void ProcessRightButton(InputSystem system)
    {
        if (Input.WentDown(Key.RightButton))
        {
            system.BeginTurn(Input.PointerPosition);
        }

        system.Turn(Input.PointerPosition);
        if (Input.WentUp(Key.RightButton))
        {
            system.EndTurn();
        }
    }

    // The left button is among the touches, as finger 0.
    private static void ProcessTouches(InputSystem system)
    {
        foreach (var touch in Input.Touches)
        {
            if (touch.Phase == TouchPhase.Began)
            {
                system.CreateTouch(touch.Finger, touch.Position);
            }
        }

        system.PreprocessTouches();
        foreach (var touch in Input.Touches)
        {
            system.ProcessTouch(touch.Finger, touch.Position, touch.Phase == TouchPhase.Ended);
        }

        system.ReleaseTouches();
    }
}
