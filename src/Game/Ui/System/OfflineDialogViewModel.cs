namespace Spirefold;

public sealed class OfflineDialogViewModel : ViewModelBase
{
    private OfflineDialogController? controller;

    public void Initialize(OfflineDialogController controller)
    {
        this.controller = controller;
        Initialize(null, null);
    }

    public void Close() => controller?.Close();
}
