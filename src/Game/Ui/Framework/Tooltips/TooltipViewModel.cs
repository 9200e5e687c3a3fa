using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A text bubble that keeps beside its target.</summary>
public class TooltipViewModel : ViewModelBase
{
    private ViewportFollower? follower;
    private string? headerKey;
    private string? bodyKey;

    /// <summary>1 without a title, 0 with one.</summary>
    public int GetState => string.IsNullOrEmpty(headerKey) ? 1 : 0;

    public string? GetHeaderLocKey => headerKey;

    public string? GetBodyLocKey => bodyKey;

    public Transform? TargetTransform => follower?.target is { } target && target != null ? target.Transform : null;

    public void Initialize(Transform target, Vector3 arrowOffset, string? headerKey, string bodyKey)
    {
        (this.headerKey, this.bodyKey) = (headerKey, bodyKey);
        follower = SceneObject.Get<ViewportFollower>();
        if (follower is not null)
        {
            follower.target = target.SceneObject;
            follower.myOffset = arrowOffset;
        }

        Initialize(null, null);
        Follow();
        NotifyAllPropertiesChanged();
    }

    public virtual bool Compare(Transform target, string? headerKey, string? bodyKey) =>
        TargetTransform == target && this.headerKey == headerKey && this.bodyKey == bodyKey;

    protected override void OnLateUpdate() => Follow();

    private void Follow()
    {
        if (follower is not null && !follower.UpdatePosition())
        {
            SceneObject.Active = false;
        }
    }
}
