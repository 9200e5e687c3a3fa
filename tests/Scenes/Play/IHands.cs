using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>A player's, on the mouse: the real one, or that of a game without a window.</summary>
internal interface IHands
{
    void Wait(double seconds);

    void Press(Vector2 pixel);

    void Move(Vector2 pixel);

    void Lift();

    void Strike(Key key);

    void Write(TextField field, string text);
}
