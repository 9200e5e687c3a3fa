using System.Collections;
using System.Numerics;
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// A part of the HUD that comes and goes by its id. Any screen shows and hides ids; each part follows by sliding or fading,
/// and stays away while its feature is locked.
/// </summary>
public sealed class HUDTween : Component
{
    // Shown by code. Only parts that begin off the screen ask for it.
    private static readonly PerHost<HashSet<string>> showing = new(static () => []);
    private static readonly PerHost<ObservableHashSet<string>> hiding = new(static () => []);

    private Vector3 onScreenPosition;
    private Vector3 offScreenPosition;
    private float onScreenAlpha;
    private CanvasGroup? canvasGroup;
    private QTween.Sequence? _tweenSequence;
    private bool initialized;
    private bool? isHidden;

    /// <summary>Parts with the same id move together.</summary>
    [Authored] public string id = "";

    [Authored] public ProtoFeature? feature;

    /// <summary>From its place to where it is off the screen; that way takes the full time.</summary>
    [Authored]
    public Vector3 OffScreenDelta { get; set; } = new(0, -1000, 0);

    [Authored]
    public bool UseFade { get; set; }

    /// <summary>Hidden until its id is shown.</summary>
    [Authored]
    public bool StartOffscreen { get; set; }

    /// <summary>Stays active while it is hidden.</summary>
    [Authored]
    public bool IsVisibleWhileOffscreen { get; set; }

    [Authored]
    public QTween.Ease EaseInType { get; set; } = QTween.Ease.EaseOutQuad;

    [Authored]
    public float InSeconds { get; set; } = 0.5f;

    [Authored]
    public QTween.Ease EaseOutType { get; set; } = QTween.Ease.EaseInQuad;

    [Authored]
    public float OutSeconds { get; set; } = 0.5f;

    private Vector3 Position
    {
        get => Transform is CanvasRect rect ? rect.AnchoredPosition3 : Transform.LocalPosition;
        set
        {
            if (Transform is CanvasRect rect)
            {
                rect.AnchoredPosition3 = value;
            }
            else
            {
                Transform.LocalPosition = value;
            }
        }
    }

    /// <summary>A game that begins anew has nothing of the one before on its screen.</summary>
    public static void ForgetAll() => (showing.Value, hiding.Value) = ([], []);

    public static void Show(string? id)
    {
        Log<HUDTween>.Trace("HudTween.Show({0})", id);
        showing.Value.Add(id ?? "");
        hiding.Value.Remove(id ?? "");
    }

    public static void Hide(string? id)
    {
        Log<HUDTween>.Trace("HudTween.Hide({0})", id);
        showing.Value.Remove(id ?? "");
        hiding.Value.Add(id ?? "");
    }

    public static bool Showing(string? id) => !hiding.Value.Contains(id ?? "");

    protected override void OnAwake()
    {
        canvasGroup = SceneObject.Get<CanvasGroup>();

        // Also a part whose object is inactive by then has to begin.
        GameComponent.Instance.StartRoutine(DelayedInit());
    }

    protected override void OnLateUpdate()
    {
        Initialize();
        Enabled = false;
    }

    protected override void OnDestroy()
    {
        hiding.Value.CollectionModified -= OnHideModified;
        if (feature is not null)
        {
            FeatureMonitoringSystem.Instance.Features.CollectionModified -= OnFeaturesModified;
        }
    }

    private IEnumerator DelayedInit()
    {
        yield return null;
        if (this != null)
        {
            Initialize();
        }
    }

    private void Initialize()
    {
        if (initialized)
        {
            return;
        }

        initialized = true;
        onScreenPosition = Position;
        offScreenPosition = onScreenPosition + OffScreenDelta;
        if (canvasGroup is { Alpha: <= 0 })
        {
            canvasGroup.Alpha = 1;
        }

        onScreenAlpha = canvasGroup?.Alpha ?? 1;
        if (StartOffscreen)
        {
            HideImmediate();
            if (!showing.Value.Contains(id))
            {
                hiding.Value.Add(id);
            }
        }
        else if (!hiding.Value.Contains(id))
        {
            showing.Value.Add(id);
        }

        hiding.Value.CollectionModified += OnHideModified;
        if (feature is not null)
        {
            FeatureMonitoringSystem.Instance.Features.CollectionModified += OnFeaturesModified;
        }

        CheckHideShow();
    }

    private void OnHideModified(object? sender, EventArgs change) => CheckHideShow();

    private void OnFeaturesModified(object? sender, EventArgs change) => CheckHideShow();

    // Every part hears of every id.
    private void CheckHideShow()
    {
        var hides = hiding.Value.Contains(id) || (feature is { } needed && !FeatureMonitoringSystem.Instance.IsFeatureUnlocked(needed));
        if (hides == isHidden && (hides || SceneObject.Active))
        {
            return;
        }

        isHidden = hides;
        if (hides)
        {
            Hide();
        }
        else
        {
            Show();
        }
    }

    private void Show()
    {
        var tween = ResetTween();
        SceneObject.Active = true;
        if (!UseFade)
        {
            tween.LocalMoveTo(SceneObject, onScreenPosition, GetDuration(onScreenPosition, InSeconds), EaseInType);
        }
        else if (canvasGroup is not null)
        {
            tween.AlphaTo(canvasGroup, onScreenAlpha, GetDuration(onScreenAlpha, InSeconds), EaseInType);
        }
    }

    private void Hide()
    {
        var tween = ResetTween();
        if (!UseFade)
        {
            tween.LocalMoveTo(SceneObject, offScreenPosition, GetDuration(offScreenPosition, OutSeconds), EaseOutType, 0, FinishHide);
        }
        else if (canvasGroup is not null)
        {
            tween.AlphaTo(canvasGroup, 0, GetDuration(0f, OutSeconds), EaseOutType, 0, FinishHide);
        }
    }

    private void HideImmediate()
    {
        if (!UseFade)
        {
            Position = offScreenPosition;
        }
        else if (canvasGroup is not null)
        {
            canvasGroup.Alpha = 0;
        }

        FinishHide(null);
    }

    private void FinishHide(object? param) => SceneObject.Active &= IsVisibleWhileOffscreen;

    private QTween.Sequence ResetTween()
    {
        _tweenSequence ??= QTween.CreateSequence();
        _tweenSequence.Reset();
        return _tweenSequence;
    }

    // What is halfway there needs half the time.
    private float GetDuration(Vector3 target, float seconds)
    {
        var full = OffScreenDelta.Length();
        return full > 0 ? Vector3.Distance(target, Position) / full * seconds : 0;
    }

    private float GetDuration(float target, float seconds) => MathF.Abs(target - canvasGroup!.Alpha) / onScreenAlpha * seconds;
}
