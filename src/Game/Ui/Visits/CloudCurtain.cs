using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Clouds that close over one city and open over another. When they have opened, they are gone.</summary>
public sealed class CloudCurtain : Component
{
    private const float InSeconds = 0.4f;
    private const float OutSeconds = 0.55f;

    // A frame that took longer doesn't skip their way.
    private const float LongestStep = 0.04f;

    // How much later each bank is on its way than the one behind it.
    private const float Lag = 0.1f;

    /// <summary>How far a bank reaches beyond the middle of the screen.</summary>
    private const float Overhang = 700;

    private float closed;
    private bool opens;

    /// <summary>From the one behind to the one in front. Each covers its half of the screen where it stands.</summary>
    [Authored] public CanvasRect[] Left { get; set; } = [];

    [Authored] public CanvasRect[] Right { get; set; } = [];

    /// <summary>What is said before them.</summary>
    [Authored] public CanvasGroup? Words { get; set; }

    public bool IsClosed => closed >= 1;

    /// <summary>Takes the place of clouds that are there already.</summary>
    public void TakeOver(CloudCurtain others)
    {
        closed = others.closed;
        others.SceneObject.Destroy();
        Place();
    }

    public void Open() => opens = true;

    protected override void OnAwake() => Place();

    protected override void OnUpdate()
    {
        var step = MathF.Min(Clock.Delta, LongestStep);
        closed = Math.Clamp(closed + (opens ? -step / OutSeconds : step / InSeconds), 0, 1);
        Place();
        if (opens && closed <= 0)
        {
            SceneObject.Destroy();
        }
    }

    private void Place()
    {
        var way = (((CanvasRect)Transform).Canvas?.Rect.Width ?? 0) * 0.5f;
        for (var bank = 0; bank < Left.Length; bank++)
        {
            var late = bank * Lag;
            var share = Math.Clamp((closed - late) / (1 - ((Left.Length - 1) * Lag)), 0, 1);
            var distance = (1 - (share * (2 - share))) * (way + Overhang);
            Left[bank].AnchoredPosition = new Vector2(-distance, 0);
            Right[bank].AnchoredPosition = new Vector2(distance, 0);
        }

        Words?.Alpha = Math.Clamp((closed * 3) - 2, 0, 1);
    }
}
