namespace Spirefold;

public interface IDialogController
{
    /// <summary>The dialog closed itself, and is hidden.</summary>
    void FinishDialog();
}
