using System.Numerics;
using Quarn.Content.QLocalization;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>An advisor says a few words beside the city: what a lesson is about.</summary>
public sealed class AdvisorPopViewModel : ViewModelBase
{
    private const string kAnimationTrigger = "in_from_down";
    private const float FadeSeconds = 0.15f;
    private const float BounceSeconds = 0.5f;
    private const float BounceScale = 0.12f;

    private string? leftAdvisorId;
    private string? rightAdvisorId;
    private Action? callback;
    private string? text;
    private string? prompt;
    private float bounce;

    /// <summary>The text's key.</summary>
    public string? Text => prompt ?? text;

    public LocalizerToken CityName => GameHelper.TN(PlayerNameCache.Instance.GetPlayerName(LocalPlayerInfo.Instance.Pid.Value.Value).Value);

    public string? LeftAdvisorImage => FindImage(leftAdvisorId);

    public string? RightAdvisorImage => FindImage(rightAdvisorId);

    public bool HasLeftAdvisorImage => !string.IsNullOrEmpty(LeftAdvisorImage);

    public bool HasRightAdvisorImage => !string.IsNullOrEmpty(RightAdvisorImage);

    /// <summary>The advisor waits until the player has read.</summary>
    public bool HasNextButton { get; private set; }

    public void Initialize(string? locKey, string? leftAdvisorId, string? rightAdvisorId, bool isModal, Action? callback)
    {
        (text, prompt, this.leftAdvisorId, this.rightAdvisorId, HasNextButton, this.callback) = (locKey, null, leftAdvisorId, rightAdvisorId, isModal, callback);
        Initialize(null, null);
        NotifyAllPropertiesChanged();
    }

    public void OnNextClicked() => callback?.Invoke();

    /// <summary>Says something else for a while; null for what was said first.</summary>
    public void Prompt(TextName? words)
    {
        if (prompt != words?.Key)
        {
            prompt = words?.Key;
            NotifyPropertyChanged(nameof(Text));
            Nod();
        }
    }

    /// <summary>Draws the eye to the words.</summary>
    public void Repeat()
    {
        bounce = 1;
        Nod();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Nod();
    }

    /// <summary>Words about the city don't hang over another screen, nor over what is said of the building in the hand.</summary>
    protected override void OnLateUpdate()
    {
        bounce = MathF.Max(0, bounce - (Clock.Delta / BounceSeconds));
        Transform.LocalScale = new Vector3(1 + (BounceScale * MathF.Sin(bounce * MathF.PI)));
        if (SceneObject.Get<CanvasGroup>() is { } look)
        {
            var isAside = ToDoList.OuterController is FTUEController { IsAside: true } or FTUEController { IsSilent: true }
                || (MergeHandleViewModel.activeHandle is { } handle && GuitarPick.Find(handle.SceneObject).Any(p => p.LiesOver((CanvasRect)Transform)));
            look.Alpha = Math.Clamp(look.Alpha + ((isAside ? -1 : 1) * Clock.Delta / FadeSeconds), 0, 1);
            if (look.TakesInput == isAside)
            {
                look.TakesInput = !isAside;
            }
        }
    }

    private void Nod() => SceneObject.GetAllBelow<Animator>(includeInactive: true).ForEach(static a => a.SetTrigger(kAnimationTrigger));

    private static string? FindImage(string? advisorId) => ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoAdvisor>(advisorId ?? "")?.UIVisual;
}
