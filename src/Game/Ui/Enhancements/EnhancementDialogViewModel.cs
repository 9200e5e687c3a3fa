using Spirefold.Engine;
using static Spirefold.CustomScrollRect;

namespace Spirefold;

/// <summary>The advisors' pages side by side; one of them is in view. Those who aren't there yet have no page.</summary>
public sealed class EnhancementDialogViewModel : ViewModelBase
{
    // Each page's animators know these.
    public const string FromLeft = "in_from_left";
    public const string FromRight = "in_from_right";
    public const string FromDown = "in_from_down";
    public const string Out = "out";
    public const string Cancel = "cancel_out";

    private static readonly PerHost<Action<string>?> enhancementFocused = new(static () => null);

    private EnhancementDialogController? controller;
    private CustomScrollRect? scrollRect;

    // All, and those that can be scrolled to.
    private EnhancementContentViewModel[] pages = [];
    private EnhancementContentViewModel[] openPages = [];

    /// <summary>The dialog shows that schedule now; an empty id when it closes.</summary>
    public static event Action<string>? OnEnhancementFocused
    {
        add => enhancementFocused.Value += value;
        remove => enhancementFocused.Value -= value;
    }

    /// <summary>The number of the page in view, counted with the hidden ones.</summary>
    public int CurrentFocusIndex => scrollRect is null ? controller?.StartingIndex ?? -1 : Array.IndexOf(pages, FocusedPage);

    /// <summary>The schedule in view; empty while pages move.</summary>
    public string CurrentFocus => FocusedPage?.ProjectScheduleId ?? "";

    private EnhancementContentViewModel? FocusedPage => openPages.ElementAtOrDefault(scrollRect?.CurrentFocus ?? -1);

    public void Initialize(EnhancementDialogController controller)
    {
        this.controller = controller;
        Initialize(null, null);
        pages = [.. SceneObject.GetAllBelow<EnhancementContentViewModel>(includeInactive: true)];
        Array.ForEach(pages, page => page.Initialize(this));
        openPages = Array.FindAll(pages, static page => page.SceneObject.Active);
        scrollRect = SceneObject.Get<CustomScrollRect>();
        if (scrollRect is not null)
        {
            scrollRect.SnapWhenReady = FindFocus(controller.StartingIndex);
            scrollRect.SnapToChild = child => child.SceneObject.Get<EnhancementContentViewModel>()?.ProjectScheduleId == controller.ProtoData?.id;
            scrollRect.OnFocusTargetVisible += OnFocusTargetVisible;
        }

        NotifyAllPropertiesChanged();
    }

    /// <summary>Jumps to a page, counted with the hidden ones.</summary>
    public void FocusOnEnhancement(int i) => scrollRect?.SnapToFocusPoint(FindFocus(i));

    /// <summary>The page in view goes back from the next project to its own; false when it shows that already.</summary>
    public bool StopPreview()
    {
        if (FocusedPage is not { IsPreviewing: true } page)
        {
            return false;
        }

        page.StopPreviewProject();
        return true;
    }

    public void CloseDialog() => controller?.Leave();

    protected override void OnDestroy()
    {
        if (scrollRect is not null)
        {
            scrollRect.OnFocusTargetVisible -= OnFocusTargetVisible;
            enhancementFocused.Value?.Invoke("");
        }

        base.OnDestroy();
    }

    private int FindFocus(int page) => pages.ElementAtOrDefault(page) is { } found ? Array.IndexOf(openPages, found) : -1;

    private void OnFocusTargetVisible(int index, FocusDirection direction)
    {
        var trigger = direction switch
        {
            FocusDirection.Enter => FromDown,
            FocusDirection.Exit => Out,
            FocusDirection.Cancel => Cancel,
            FocusDirection.FromLeft => FromLeft,
            FocusDirection.FromRight => FromRight,
            _ => null,
        };
        if (trigger is null || openPages.ElementAtOrDefault(index) is not { } page)
        {
            return;
        }

        page.SceneObject.GetAllBelow<Animator>(includeInactive: true).ForEach(animator => animator.SetTrigger(trigger));
        if (direction == FocusDirection.Enter)
        {
            Introduce(page.ProjectScheduleId);
        }
    }

    private static void Introduce(string scheduleId)
    {
        if (ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoProjectSchedule>(scheduleId)?.AdvisorIntroVO is { Length: > 0 } voice)
        {
            SoundSystem.RaiseAudio(voice);
        }

        ProjectMonitoringSystem.Instance.OnProjectFocused(scheduleId);
        enhancementFocused.Value?.Invoke(scheduleId);
    }
}
