using Spirefold.Engine;

namespace Spirefold;

/// <summary>What a button of the game does when it is pressed: another tint and picture, its sounds, and its listeners.</summary>
public class BasicButton : Component, IPointerClickHandler, IPointerDownHandler, IPointerUpHandler
{
    private static readonly PerHost<Action?> tapped = new(static () => null);

    private Graphic? graphic;
    private Image? image;

    /// <summary>After a tap on any button.</summary>
    public static event Action? Tapped
    {
        add => tapped.Value += value;
        remove => tapped.Value -= value;
    }

    [Authored]
    public AuthoredEvent OnTap { get; } = new();

    [Authored] public Color normalColor = Color.White;

    /// <summary>Null keeps the picture.</summary>
    [Authored] public Sprite? pressedImage;

    [Authored] public Color pressedColor = new(0.5f, 0.5f, 0.5f, 1);

    /// <summary>Seconds from one tint to the other.</summary>
    [Authored] public float fadeDuration = 0.15f;

    /// <summary>Played with every tap, in this order.</summary>
    [Authored] public string[]? soundIds;

    /// <summary>The image's own, unless set.</summary>
    [Authored] public Sprite? normalImage;

    /// <summary>Counts the taps; the object's own, unless set.</summary>
    [Authored] public UITrackingBinder? touchTrackingBinder;

    public void OnPointerClick(PointerEvent data)
    {
        foreach (var sound in soundIds ?? [])
        {
            SoundSystem.RaiseAudio(sound);
        }

        OnTap.Raise();
        if (touchTrackingBinder != null)
        {
            touchTrackingBinder.OnGesture();
        }

        tapped.Value?.Invoke();
    }

    public void OnPointerDown(PointerEvent data)
    {
        Fade(pressedColor);
        SwapGraphic(pressedImage);
    }

    public void OnPointerUp(PointerEvent data)
    {
        Fade(normalColor);
        SwapGraphic(normalImage);
    }

    protected override void OnAwake()
    {
        touchTrackingBinder ??= SceneObject.Get<UITouchTrackingBinder>();
        image = SceneObject.Get<Image>();
        normalImage ??= image?.Sprite;
    }

    private void Fade(Color color)
    {
        graphic ??= SceneObject.Get<Graphic>();
        graphic?.FadeTint(color, fadeDuration);
    }

    private void SwapGraphic(Sprite? sprite)
    {
        if (sprite is not null && image is not null)
        {
            image.Sprite = sprite;
        }
    }
}
