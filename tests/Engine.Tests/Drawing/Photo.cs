using System.Numerics;

namespace Spirefold.Engine.Tests;

/// <summary>A frame as the window showed it, to be asked for colours at places of the world.</summary>
public sealed class Photo
{
    private readonly Texture picture;

    public Photo(WindowHost host, string name)
    {
        // Where it stays, to be looked at.
        var path = Path.Combine(Path.GetTempPath(), $"spirefold-{name}.png");
        Assert.True(host.Capture(path));
        picture = PictureFile.Decode(File.ReadAllBytes(path))!;
    }

    public Color At(Camera camera, Vector3 world) => At(camera.WorldToScreen(world));

    /// <summary>The mean of the pixels around.</summary>
    public Color At(Vector3 screen)
    {
        var sum = Vector4.Zero;
        for (var i = 0; i < 25; i++)
        {
            var (x, y) = ((int)screen.X + (i % 5) - 2, (int)screen.Y + (i / 5) - 2);
            sum += (Color)picture.Pixels[(y * picture.Width) + x];
        }

        return sum / 25;
    }
}
