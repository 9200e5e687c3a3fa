using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Hands in a game without a window.</summary>
/// <param name="host">The game that is played; it may be another one after a while.</param>
/// <param name="beforeFrame">Called before each frame that they wait.</param>
internal sealed class HeadlessHands(Func<HeadlessHost> host, Action? beforeFrame = null) : IHands
{
    private HeadlessInput Player => host().Player;

    public void Wait(double seconds)
    {
        for (var end = Clock.Game + seconds; ;)
        {
            beforeFrame?.Invoke();
            if (Clock.Game >= end)
            {
                return;
            }

            host().Step();
        }
    }

    public void Press(Vector2 pixel)
    {
        Player.Press(pixel);
        Wait(0);
    }

    public void Move(Vector2 pixel)
    {
        Player.Move(pixel);
        Wait(0);
    }

    public void Lift()
    {
        Player.Lift();
        Wait(0);
    }

    public void Strike(Key key) => Player.Strike(key);

    public void Write(TextField field, string text)
    {
        Player.Tap(field.SceneObject);
        Player.Type(text);
    }
}
