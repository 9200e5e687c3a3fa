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

    // How much later each bank is on its way than the one before it.
    private const float Lag = 0.12f;

    // Beyond the edge of the screen nothing is seen of a bank.
    private const float Beyond = 420;

    private float closed;
    private bool opens;

    /// <summary>From the one in front to the one behind, which closes the last gap.</summary>
    [Authored] public CanvasRect[] Left { get; set; } = [];

    [Authored] public CanvasRect[] Right { get; set; } = [];

    /// <summary>How far from the middle of the screen each of them comes to rest.</summary>
    [Authored] public float[] Rests { get; set; } = [];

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
        var outside = ((((CanvasRect)Transform).Canvas?.Rect.Width ?? 0) / 2) + Beyond;
        for (var bank = 0; bank < Rests.Length; bank++)
        {
            var share = Math.Clamp((closed - (bank * Lag)) / (1 - ((Rests.Length - 1) * Lag)), 0, 1);
            var place = float.Lerp(outside, Rests[bank], share * (2 - share));
            Left[bank].AnchoredPosition = new Vector2(-place, 0);
            Right[bank].AnchoredPosition = new Vector2(place, 0);
        }

        Words?.Alpha = Math.Clamp((closed * 3) - 2, 0, 1);
    }
}
