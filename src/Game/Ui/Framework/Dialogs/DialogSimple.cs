using Spirefold.Engine;

namespace Spirefold;

/// <summary>A dialog that is there and gone at once.</summary>
public sealed class DialogSimple : DialogBase
{
    private static readonly PerHost<Action<DialogBase>?> opening = new(static () => null);

    public static event Action<DialogBase>? Opening
    {
        add => opening.Value += value;
        remove => opening.Value -= value;
    }

    public override void HideImmediate() => SceneObject.Active = false;

    public override void Show(Action? callbackWhenVisible)
    {
        opening.Value?.Invoke(this);
        SceneObject.Active = true;
        callbackWhenVisible?.Invoke();
    }

    public override void Hide(Action? callbackWhenHidden)
    {
        SceneObject.Active = false;
        callbackWhenHidden?.Invoke();
    }
}
