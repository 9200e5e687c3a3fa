using Spirefold.Engine;

namespace Spirefold;

/// <summary>A dialog. The city behind it is dark until it is hidden.</summary>
public abstract class DialogController : ModalController
{
    private IDisposable? scrimHandle;

    protected override SceneObject? Root => UIContext.Instance.DialogRoot1;

    public override void Exit()
    {
        ReleaseScrim();
        base.Exit();
    }

    protected override void Initialize(SceneObject go) => scrimHandle = DialogScrimSystem.GetHandle();

    protected override void WhenDialogIsHidden(Action? callbackWhenHidden)
    {
        ReleaseScrim();
        base.WhenDialogIsHidden(callbackWhenHidden);
    }

    private void ReleaseScrim()
    {
        scrimHandle?.Dispose();
        scrimHandle = null;
    }
}
