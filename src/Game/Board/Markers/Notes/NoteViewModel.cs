namespace Spirefold;

/// <summary>Shows a note on its pin. The player closes it there, or with Escape.</summary>
public abstract class NoteViewModel : ViewModelBase, IBackButtonHandler
{
    private NoteDataController? note;

    public bool IsExpanded => note?.Expanded.Value == true;

    public virtual void Close() => note?.OnClose();

    public bool OnBackButton()
    {
        if (!IsExpanded)
        {
            return false;
        }

        Close();
        return true;
    }

    protected void Show(NoteDataController shown)
    {
        Unbind();
        note = shown;
        Initialize(null, null);
        note.Expanded.Changed += HandleChanged;
        HandleChanged(null, null);
    }

    protected override void OnDestroy()
    {
        Unbind();
        base.OnDestroy();
    }

    private void Unbind() => note?.Expanded.Changed -= HandleChanged;

    private void HandleChanged(object? sender, EventArgs? change)
    {
        SceneObject.Get<GuitarPick>()?.IsOpen = IsExpanded;
        NotifyAllPropertiesChanged();
    }
}
