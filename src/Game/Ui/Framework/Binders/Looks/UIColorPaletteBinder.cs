using Spirefold.Engine;

namespace Spirefold;

/// <summary>Gives a graphic one colour of a building's palette.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class UIColorPaletteBinder : UIValueBinder
{
    private Graphic? target;

    [Authored] public int ColorIndexInPalette { get; set; }

    protected override void Show(object value)
    {
        target ??= SceneObject.Get<Graphic>();
        if (target != null && value is BuildingColorPalette palette && ColorIndexInPalette >= 0 && ColorIndexInPalette < palette.Colors.Length)
        {
            target.Color = palette.Colors[ColorIndexInPalette];
        }
    }
}
