using Spirefold.Engine;

namespace Spirefold;

/// <summary>A question or a message with a title, some words and up to two buttons.</summary>
public abstract class GenericDialogController : DialogController
{
    private static readonly RecordName<ProtoPrefab> GenericDialog = new("GenericDialog");

    public override RecordName<ProtoPrefab> ID => GenericDialog;

    /// <summary>In front of every other card, also of one that waits below.</summary>
    protected override SceneObject? Root => UIContext.Instance.DialogRoot2;

    /// <summary>Fills it in.</summary>
    protected abstract void Initialize(GenericDialogViewModel dialog);

    protected sealed override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<GenericDialogViewModel>(go, Initialize);
    }
}
