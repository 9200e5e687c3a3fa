using Spirefold.Engine;

namespace Spirefold;

/// <summary>Hides its object on one platform. The services know this game by the name of a mobile one.</summary>
public sealed class SceneObjectPlatformController : Component
{
    public enum PlatformType
    {
        iOS = 0,
        Android = 1,
        Web = 2,
        Mobile = 3,
        AndroidNotKindle = 4,
    }

    [Authored] public PlatformType PlatformToDisableOn { get; set; }

    protected override void OnEnable()
    {
        var platform = Enum.Parse<PlatformType>(QuarnConstants.Platform, ignoreCase: true);
        if (PlatformToDisableOn == platform || (PlatformToDisableOn == PlatformType.Mobile && platform is (PlatformType.iOS or PlatformType.Android)))
        {
            SceneObject.Active = false;
        }
    }
}
