using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Darkens the project cards on both sides of the one whose page is open.</summary>
public sealed class ProjectPanelScrim : Component
{
    private CanvasRect? target;

    [Authored] public CanvasRect? Left { get; set; }

    [Authored] public CanvasRect? Right { get; set; }

    /// <summary>The cards.</summary>
    [Authored] public CanvasRect[] Targets { get; set; } = [];

    public void SetTarget(int i)
    {
        if (i >= 0 && i < Targets.Length)
        {
            SetTarget(Targets[i]);
        }
    }

    /// <summary>Leaves one card bright; without one nothing is dark.</summary>
    public void SetTarget(CanvasRect? newTarget)
    {
        target = newTarget;
        UpdateScrim();
    }

    public void UpdateScrim()
    {
        var panel = (CanvasRect)Transform;
        Span<Vector3> corners = stackalloc Vector3[4];
        target?.GetWorldCorners(corners);
        var (low, high) = (panel.ToLocal(corners[0]).X, panel.ToLocal(corners[2]).X);
        Cover(Left, low - panel.Rect.X);
        Cover(Right, panel.Rect.XMax - high);
    }

    protected override void OnAwake() => EnhancementDialogViewModel.OnEnhancementFocused += OnProjectFocused;

    protected override void OnStart() => UpdateScrim();

    protected override void OnDestroy() => EnhancementDialogViewModel.OnEnhancementFocused -= OnProjectFocused;

    private void OnProjectFocused(string scheduleId) =>
        SetTarget(Array.Find(Targets, card => card.SceneObject.Get<HUDProjectCardViewModel>()?.ProjectScheduleId == scheduleId));

    private void Cover(CanvasRect? piece, float width)
    {
        if (piece is not null)
        {
            piece.SceneObject.Active = target is not null && width > 1;
            piece.Size = new Vector2(Math.Max(width, 0), piece.Height);
        }
    }
}
