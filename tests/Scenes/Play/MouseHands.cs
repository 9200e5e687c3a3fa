using System.Numerics;
using Spirefold.Engine;
using Spirefold.Engine.Tests;

namespace Spirefold.Scenes;

/// <summary>Hands on the real mouse. While they wait, nothing is drawn.</summary>
internal sealed class MouseHands(WindowHost host, RealHands mouse) : IHands
{
    public void Wait(double seconds) => host.Skip(seconds);

    public void Press(Vector2 pixel)
    {
        mouse.MoveTo(pixel);
        mouse.Press();
    }

    public void Move(Vector2 pixel) => mouse.MoveTo(pixel);

    public void Lift() => mouse.Lift();

    public void Strike(Key key) => mouse.Strike($"{key}");

    public void Write(TextField field, string text)
    {
        mouse.Click(field.SceneObject);
        mouse.Type(text);
    }
}
