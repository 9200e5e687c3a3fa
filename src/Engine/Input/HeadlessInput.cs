using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Fingers and keys of a game without a window. Each call steps the frames that a player would need.</summary>
public sealed class HeadlessInput(HeadlessHost host)
{
    private const int PressFrames = 2;

    /// <summary>Where something on a canvas or in the scene is to be seen, in window pixels.</summary>
    public static Vector2 Find(SceneObject target)
    {
        var rect = target.Transform as CanvasRect;
        var point = rect?.ToWorld(new Vector3(rect.Rect.Center, 0)) ?? target.Transform.Position;
        var camera = rect?.Canvas?.Camera ?? Camera.All.First(c => c.Sees(target.Layer));
        var screen = camera.WorldToScreen(point);
        return new Vector2(screen.X, screen.Y);
    }

    public void Tap(SceneObject target) => Tap(Find(target));

    public void Tap(Vector2 position)
    {
        Press(position);
        Lift();
    }

    public void Press(Vector2 position, int finger = 0)
    {
        Input.Next.Pointer = Input.Next.Fingers[finger] = position;
        host.Step(PressFrames);
    }

    public void Lift(int finger = 0)
    {
        Input.Next.Fingers.Remove(finger);
        host.Step();
    }

    public void Drag(Vector2 from, Vector2 to, int frames = 10)
    {
        Press(from);
        for (var i = 1; i <= frames; i++)
        {
            Move(Vector2.Lerp(from, to, i / (float)frames));
        }

        Lift();
    }

    public void Move(Vector2 position, int finger = 0)
    {
        Input.Next.Pointer = Input.Next.Fingers[finger] = position;
        host.Step();
    }

    /// <summary>Holds the right button from one point to another.</summary>
    public void Turn(Vector2 from, Vector2 to, int frames = 10)
    {
        Input.Next.Pointer = from;
        Input.Next.Keys.Add((Key.RightButton, KeyChange.Down));
        host.Step();
        for (var i = 1; i <= frames; i++)
        {
            Input.Next.Pointer = Vector2.Lerp(from, to, i / (float)frames);
            host.Step();
        }

        Input.Next.Keys.Add((Key.RightButton, KeyChange.Up));
        host.Step();
    }

    public void Scroll(Vector2 position, float notches)
    {
        Input.Next.Pointer = position;
        Input.Next.Wheel = notches;
        host.Step();
    }

    public void Strike(Key key, Key? with = null)
    {
        if (with is { } held)
        {
            Input.Next.Keys.Add((held, KeyChange.Down));
        }

        Input.Next.Keys.Add((key, KeyChange.Down));
        host.Step();
        Input.Next.Keys.Add((key, KeyChange.Up));
        if (with is { } released)
        {
            Input.Next.Keys.Add((released, KeyChange.Up));
        }

        host.Step();
    }

    public void Hold(Key key, int frames)
    {
        Input.Next.Keys.Add((key, KeyChange.Down));
        host.Step(frames);
        Input.Next.Keys.Add((key, KeyChange.Up));
        host.Step();
    }

    public void Type(string text)
    {
        Input.Next.Typed = text;
        host.Step();
    }
}
