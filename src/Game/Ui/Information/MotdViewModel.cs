namespace Spirefold;

public sealed class MotdViewModel : ViewModelBase
{
    private MotdDialogController? controller;

    public string? HeaderText => controller?.MotdOxa?.HeaderText;

    public string? BodyText => controller?.MotdOxa?.BodyText;

    public string? ButtonText => controller?.MotdOxa?.ButtonText;

    public void Initialize(MotdDialogController controller)
    {
        Initialize(null, null);
        this.controller = controller;
        NotifyAllPropertiesChanged();
    }

    public void CloseDialog() => controller?.OnBackButton();
}
