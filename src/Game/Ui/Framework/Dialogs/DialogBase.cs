using Spirefold.Engine;

namespace Spirefold;

/// <summary>On the root of a dialog: how it comes and goes.</summary>
public abstract class DialogBase : Component
{
    private IDialogController? controller;

    /// <summary>Whether it belongs to a mode of play, where what the hand does is heard and nothing is announced.</summary>
    public bool IsMode => controller is PlanningController;

    public void Bind(IDialogController controller) => this.controller = controller;

    public abstract void HideImmediate();

    public abstract void Show(Action? callbackWhenVisible);

    public abstract void Hide(Action? callbackWhenHidden);

    /// <summary>Hides it, and then lets its controller end.</summary>
    public void Close() => Hide(() => controller?.FinishDialog());

    /// <summary>Closes the dialog that an object belongs to.</summary>
    public static void Close(SceneObject? part)
    {
        if (part != null)
        {
            part.GetAbove<DialogBase>()?.Close();
        }
    }
}
