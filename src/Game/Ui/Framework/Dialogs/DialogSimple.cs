namespace Spirefold;

/// <summary>A dialog that is there and gone at once.</summary>
public sealed class DialogSimple : DialogBase
{
    public static event Action<DialogBase>? Opening;

    public override void HideImmediate() => SceneObject.Active = false;

    public override void Show(Action? callbackWhenVisible)
    {
        Opening?.Invoke(this);
        SceneObject.Active = true;
        callbackWhenVisible?.Invoke();
    }

    public override void Hide(Action? callbackWhenHidden)
    {
        SceneObject.Active = false;
        callbackWhenHidden?.Invoke();
    }
}
