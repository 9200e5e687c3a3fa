using Spirefold.Engine;

namespace Spirefold;

/// <summary>A button of the HUD pales while a lesson wants something else first.</summary>
public sealed class PaleWhileDeaf : Component
{
    private const float Pale = 0.55f;

    private CanvasGroup? look;
    private bool isPale;

    protected override void OnAwake() => look = SceneObject.Get<CanvasGroup>();

    /// <summary>The part may be coming or going meanwhile: it is only kept from being seen better.</summary>
    protected override void OnLateUpdate()
    {
        var wasPale = isPale;
        isPale = ToDoList.OuterController is FTUEController && !InputGate.IsOpenFor(SceneObject);
        if (look is not null && (isPale ? look.Alpha > Pale : wasPale))
        {
            look.Alpha = isPale ? Pale : 1;
        }
    }
}
