using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Shows one object while it is on top: a dialog or a panel, made from the template of its <see cref="ID"/>.
/// However it ends, the object goes with it.
/// </summary>
public abstract class ModalController : GameController, IDialogController
{
    private Transform[] enabledUI = [];
    private DialogBase? dialog;
    /// <summary>It slides away, or is about to.</summary>
    protected bool IsClosing { get; private set; }

    public abstract RecordName<ProtoPrefab> ID { get; }

    public override string Name => ID;

    /// <summary>While it is on top only the dialog takes input, and none while that closes.</summary>
    public override IEnumerable<Transform>? EnabledUI => enabledUI;

    /// <summary>The object that it is put under. A dialog that waits in front of that makes it go there.</summary>
    protected abstract SceneObject? Root { get; }

    /// <summary>Whether the object comes from the pool, and goes back there.</summary>
    protected virtual bool Reuse => false;

    /// <summary>It isn't seen while another one is on top.</summary>
    protected virtual bool GivesWay => false;

    protected virtual string? PrefabPath => UIHelper.GetDialogData(ID)?.prefabPath;

    public override void Enter()
    {
        if (PrefabPath is not { Length: > 0 } path)
        {
            Exit();
            return;
        }

        if (MakeObject(path) is not { } go)
        {
            Log<ModalController>.Error("The template {0} of {1} is missing.", path, Name);
            Exit();
            return;
        }

        AllowInput(go.Transform);
        dialog = go.Get<DialogBase>() ?? go.Add<DialogSimple>();
        dialog.HideImmediate();
        dialog.Bind(this);
        Initialize(go);

        // Without its view model it has ended already.
        dialog?.Show(null);
    }

    public override void Suspend() => Reveal(false);

    public override void Resume() => Reveal(true);

    /// <summary>Hides the dialog and ends. Only the first call counts: a second tap on a card that slides away finds nothing left to do.</summary>
    /// <param name="callbackWhenHidden">Runs before the object goes.</param>
    public void Close(Action? callbackWhenHidden = null)
    {
        if (dialog == null)
        {
            WhenDialogIsHidden(callbackWhenHidden);
        }
        else if (!IsClosing)
        {
            IsClosing = true;
            enabledUI = [];
            dialog.Hide(() => WhenDialogIsHidden(callbackWhenHidden));
        }
    }

    public virtual void FinishDialog()
    {
        ReleaseDialog();
        Exit();
    }

    /// <summary>The dialog may handle the press itself. Otherwise it closes.</summary>
    public override bool OnBackButton()
    {
        if (dialog == null)
        {
            return false;
        }

        if (!IsClosing && dialog.SceneObject.Get<IBackButtonHandler>()?.OnBackButton() != true)
        {
            Close();
        }

        return true;
    }

    public override void Cleanup()
    {
        base.Cleanup();
        ReleaseDialog();
    }

    /// <summary>For a <see cref="GameController.CheckState"/> that drops the controller.</summary>
    protected virtual void Failed() { }

    /// <summary>The object is there, and not shown yet.</summary>
    protected virtual void Initialize(SceneObject go) { }

    protected virtual void WhenDialogIsHidden(Action? callbackWhenHidden)
    {
        try
        {
            callbackWhenHidden?.Invoke();
        }
        finally
        {
            // It takes no input any more, and would keep all others from theirs.
            FinishDialog();
        }
    }

    /// <summary>Hands the controller to the object's view model. Without one there is nothing to show.</summary>
    protected void InitializeOrExit<T>(SceneObject go, Action<T> initialize)
        where T : ViewModelBase
    {
        if (go.GetBelow<T>(includeInactive: true) is { } viewModel)
        {
            initialize(viewModel);
        }
        else
        {
            Log<ModalController>.Error("The template of {0} has no {1}.", Name, typeof(T).Name);
            Exit();
        }
    }

    protected void AllowInput(params Transform[] parts) => enabledUI = parts;

    private void Reveal(bool isOnTop)
    {
        if (GivesWay && dialog != null && !IsClosing)
        {
            dialog.SceneObject.Active = isOnTop;
        }
    }

    private SceneObject? MakeObject(string path)
    {
        var place = UIContext.Instance.FindPlaceInFront(Root);
        if (!Reuse)
        {
            return GameHelper.AddChild(place, KvAssetManager.Load<SceneObject>(path));
        }

        var pooled = ModelRoot.Instance.PrefabPoolPath.Get(path);
        GameHelper.SetParentAndReset(pooled, place);
        return pooled;
    }

    private void ReleaseDialog()
    {
        var go = dialog == null ? null : dialog.SceneObject;
        dialog = null;
        if (go is null)
        {
            return;
        }

        if (Reuse)
        {
            ModelRoot.Instance.PrefabPool.Return(go);
        }
        else
        {
            go.Destroy();
        }
    }
}
