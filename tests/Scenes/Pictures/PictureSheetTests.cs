using Spirefold.Authoring;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Shows every sprite at the sizes at which it must be recognised: 24, 48 and 96 pixels.</summary>
[Trait("Needs", "Window")]
public sealed class PictureSheetTests
{
    [Fact]
    public void EverySpriteIsOnTheSheet()
    {
        const int Columns = 10;
        const int Cell = 128;
        var pictures = Pictures.All.DistinctBy(static p => p.Name.Replace("_large", "").ToLowerInvariant().Replace("icon_", "")).ToArray();
        using var host = new WindowHost("Pictures", 1900, 1060);
        var canvas = Canvas.Create();
        canvas.Rect.Plate(Color.Rgb(0xF4F7F9), 0);
        var unit = Canvas.UnitsPerPixel;
        foreach (var (i, picture) in pictures.Index())
        {
            var cell = CanvasRect.New(picture.Name, canvas.Rect).Sized(Cell, Cell).At(Align.TopLeft, (i % Columns * 246) + 20, (i / Columns * 128) + 6);
            var x = 0f;
            foreach (var size in (ReadOnlySpan<float>)[96, 48, 24])
            {
                cell.Picture(picture, size * unit).At(Align.Left, x, 0);
                x += (size + 2) * unit;
            }
        }

        host.Run(2);
        Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "pictures"));
        Assert.True(host.Capture(Path.Combine(AppContext.BaseDirectory, "pictures", "sprites.png")));
    }
}
