using Quarn.Content.QLocalization;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>An advisor says a few words beside the city: what a lesson is about.</summary>
public sealed class AdvisorPopViewModel : ViewModelBase
{
    private const string kAnimationTrigger = "in_from_down";
    private const float FadeSeconds = 0.15f;

    private string? leftAdvisorId;
    private string? rightAdvisorId;
    private Action? callback;

    /// <summary>The text's key.</summary>
    public string? Text { get; private set; }

    public LocalizerToken CityName => GameHelper.TN(PlayerNameCache.Instance.GetPlayerName(LocalPlayerInfo.Instance.Pid.Value.Value).Value);

    public string? LeftAdvisorImage => FindImage(leftAdvisorId);

    public string? RightAdvisorImage => FindImage(rightAdvisorId);

    public bool HasLeftAdvisorImage => !string.IsNullOrEmpty(LeftAdvisorImage);

    public bool HasRightAdvisorImage => !string.IsNullOrEmpty(RightAdvisorImage);

    /// <summary>The advisor waits until the player has read.</summary>
    public bool HasNextButton { get; private set; }

    public void Initialize(string? locKey, string? leftAdvisorId, string? rightAdvisorId, bool isModal, Action? callback)
    {
        (Text, this.leftAdvisorId, this.rightAdvisorId, HasNextButton, this.callback) = (locKey, leftAdvisorId, rightAdvisorId, isModal, callback);
        Initialize(null, null);
        NotifyAllPropertiesChanged();
    }

    public void OnNextClicked() => callback?.Invoke();

    protected override void OnEnable()
    {
        base.OnEnable();
        SceneObject.GetAllBelow<Animator>(includeInactive: true).ForEach(static a => a.SetTrigger(kAnimationTrigger));
    }

    /// <summary>Words about the city don't hang over another screen.</summary>
    protected override void OnLateUpdate()
    {
        if (SceneObject.Get<CanvasGroup>() is { } look)
        {
            var isAside = ToDoList.OuterController is FTUEController { IsAside: true };
            look.Alpha = Math.Clamp(look.Alpha + ((isAside ? -1 : 1) * Clock.Delta / FadeSeconds), 0, 1);
            if (look.TakesInput == isAside)
            {
                look.TakesInput = !isAside;
            }
        }
    }

    private static string? FindImage(string? advisorId) => ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoAdvisor>(advisorId ?? "")?.UIVisual;
}
