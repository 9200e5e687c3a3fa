using System.Collections;
using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Buttons of which one is chosen; a plate behind them slides to it.</summary>
public sealed class TabBar : Component
{
    private const float SlideSeconds = 0.22f;

    [Authored] private readonly List<Button> tabs = [];
    [Authored] private int chosen;
    private Routine? slide;

    /// <summary>Told the number of the tab whenever another one is chosen, by the player or by code.</summary>
    [Authored]
    public AuthoredEvent<int> Changed { get; } = new();

    public IReadOnlyList<Button> Tabs => tabs;

    /// <summary>Lies in the chosen button, behind its text.</summary>
    [Authored]
    public CanvasRect? Marker { get; set; }

    [Authored]
    public Color ChosenColor { get; set; } = Color.White;

    [Authored]
    public Color OtherColor { get; set; } = Color.White;

    public int Chosen
    {
        get => chosen;
        set
        {
            value = Math.Clamp(value, 0, Math.Max(tabs.Count - 1, 0));
            if (chosen != value)
            {
                chosen = value;
                Show();
                Changed.Raise(value);
            }
        }
    }

    public void Add(Button tab)
    {
        tabs.Add(tab);
        if (IsAwake)
        {
            Follow(tab);
        }

        Show();
    }

    protected override void OnAwake() => tabs.ForEach(Follow);

    protected override void OnEnable() => Show();

    // A slide that is cut short would leave the marker on its way.
    protected override void OnDisable()
    {
        if (Marker != null)
        {
            Marker.Over();
        }
    }

    private void Follow(Button tab) => tab.Clicked.Raised += () => Chosen = tabs.IndexOf(tab);

    private void Show()
    {
        for (var i = 0; i < Tabs.Count; i++)
        {
            if (Tabs[i].SceneObject.GetBelow<Label>(includeInactive: true) is { } label)
            {
                label.Color = i == Chosen ? ChosenColor : OtherColor;
            }
        }

        if (Marker != null && Chosen < Tabs.Count && Marker.Parent != Tabs[Chosen].Transform)
        {
            MoveMarker(Marker, Tabs[Chosen].RectOf());
        }
    }

    // It belongs to the new button at once, so that every layout keeps them together, and catches up with it from where it was.
    private void MoveMarker(CanvasRect marker, CanvasRect target)
    {
        var (start, width) = (marker.Position, marker.Width);
        marker.SetParent(target, keepWorldPose: false);
        marker.SiblingIndex = 0;
        marker.Over();
        if (IsActiveAndEnabled)
        {
            slide?.Stop();
            slide = StartRoutine(Slide(marker, marker.ToLocal(start).X, width - target.Width));
        }
    }

    private static IEnumerator Slide(CanvasRect marker, float offset, float excess)
    {
        for (var time = Clock.UnscaledDelta; time < SlideSeconds; time += Clock.UnscaledDelta)
        {
            var left = 1 - (time / SlideSeconds);
            var rest = left * left * left;
            (marker.AnchoredPosition, marker.SizeDelta) = (new Vector2(offset * rest, 0), new Vector2(excess * rest, 0));
            yield return null;
        }

        (marker.AnchoredPosition, marker.SizeDelta) = (Vector2.Zero, Vector2.Zero);
    }
}
