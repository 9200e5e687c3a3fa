using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Shows the picture that the host names, or fills the one there is by a fraction. Tint and size may come from the host too.</summary>
public class UISpriteBinder : UIBinderBase
{
    private Image? target;
    private Vector2 originalSize;
    private Sprite? defaultSprite;
    private string? previousSpriteName;

    /// <summary>The member that yields the sprite's name, or how much of the image is filled.</summary>
    [Authored]
    [BindableProperty]
    public string BindProperty { get; set; } = "";

    [Authored]
    [BindableProperty]
    public string BindColorTint { get; set; } = "";

    [Authored]
    [BindableProperty]
    public string SizeProperty { get; set; } = "";

    [Authored] public int BindIndex { get; set; } = -1;

    /// <summary>The picture keeps the size that the template gave it.</summary>
    [Authored] public bool ScaleToFit { get; set; }

    /// <summary>Shows the template's own picture when there is no other.</summary>
    [Authored] public bool FallbackToDefault { get; set; }

    protected override bool Reads(string member) => member == BindProperty || member == BindColorTint || member == SizeProperty;

    protected override void OnBind()
    {
        if (!FindTarget(out var image))
        {
            return;
        }

        var value = GetPropertyValue<object>(BindProperty, BindIndex);
        ShowSprite(image, GetSpriteName(value));
        if (value is float amount)
        {
            image.FillAmount = amount;
        }

        if (BoundColor.Of(GetPropertyValue<object>(BindColorTint, BindIndex)) is { } tint)
        {
            image.Color = tint;
        }

        if (Invoke(HostViewModel, SizeProperty) is Vector2 size)
        {
            Resize(image.Rect, size);
        }
    }

    protected virtual string? GetSpriteName(object? value) => value as string;

    private bool FindTarget([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out Image? image)
    {
        if (target == null && SceneObject.Get<Image>() is { } found)
        {
            (target, originalSize, defaultSprite) = (found, found.Rect.SizeDelta, found.Sprite);
        }

        image = target;
        return image != null;
    }

    private void ShowSprite(Image image, string? name)
    {
        var wanted = string.IsNullOrEmpty(name) && FallbackToDefault ? defaultSprite?.Name : name;
        if (string.IsNullOrEmpty(wanted) || wanted == previousSpriteName)
        {
            return;
        }

        previousSpriteName = wanted;
        image.Sprite = (string.IsNullOrEmpty(name) ? null : FindSprite(name)) ?? (FallbackToDefault ? defaultSprite : image.Sprite);
        if (ScaleToFit)
        {
            Resize(image.Rect, originalSize);
        }
    }

    // Some pictures are content of their own, some are part of a template, and the program brings a few along.
    private static Sprite? FindSprite(string name) =>
        KvAssetManager.Load<Sprite>(name) ?? SpriteOf(KvAssetManager.Load<SceneObject>(name)) ?? TextSprites.Find(name);

    private static Sprite? SpriteOf(SceneObject? template) =>
        template?.Get<Image>()?.Sprite ?? template?.GetBelow<SpriteRenderer>(includeInactive: true)?.Sprite;

    private static void Resize(CanvasRect rect, Vector2 size)
    {
        rect.AnchorMax = rect.AnchorMin;
        rect.SizeDelta = size;
    }
}
