using Spirefold.Engine;

namespace Spirefold;

/// <summary>A size of the screen in pixels, and its pictures in a second.</summary>
public readonly record struct Resolution(int Width, int Height, int RefreshRate)
{
    public static Resolution Current => new(Screen.Width, Screen.Height, Screen.TargetFrameRate);

    public float Diagonal => MathF.Sqrt(((float)Width * Width) + ((float)Height * Height));
}
