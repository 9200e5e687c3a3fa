using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Brings each frame's fingers, mouse and keys to the <see cref="InputSystem"/>.</summary>
public sealed class InputModule : PointerModule
{
    private static readonly (Key Key, float Notches)[] ZoomKeys =
    [
        (Key.Equal, 0.5f), (Key.KeypadPlus, 0.5f), (Key.Minus, -0.5f), (Key.KeypadMinus, -0.5f),
    ];

    private static readonly (Vector2 Way, Key[] Keys)[] MoveKeys =
    [
        (Vector2.UnitX, [Key.Right, Key.D]), (-Vector2.UnitX, [Key.Left, Key.A]), (Vector2.UnitY, [Key.Up, Key.W]), (-Vector2.UnitY, [Key.Down, Key.S]),
    ];

    private static readonly Key[] PageKeys = [Key.Up, Key.Down, Key.Left, Key.Right, Key.PageUp, Key.PageDown, Key.Home, Key.End];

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

            system.ProcessMouseWheel(Input.Wheel);
            ProcessKeys(system);
            ProcessRightButton(system);
            ProcessTouches(system);
            system.UpdateSelected();
        }
    }

    private static void ProcessKeys(InputSystem system)
    {
        // They write and move about in a text.
        var isWriting = TextField.Current is not null;
        system.ProcessMoveKeys(isWriting ? default : FindWay());
        if (isWriting)
        {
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
            if (Input.Strikes(key))
            {
                system.ProcessKey(key);
            }
        }
    }

    private static Vector2 FindWay()
    {
        var way = Vector2.Zero;
        foreach (var (step, keys) in MoveKeys)
        {
            way += Array.Exists(keys, Input.IsHeld) ? step : default;
        }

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
