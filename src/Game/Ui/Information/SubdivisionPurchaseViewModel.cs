namespace Spirefold;

public sealed class SubdivisionPurchaseViewModel : ViewModelBase
{
    private SubdivisionPurchaseDialogController? controller;
    private ProtoSubdivision? parcel;

    public string TitleKey => parcel?.id + "_name";

    public string DescKey => parcel?.id + "_desc";

    public void Initialize(SubdivisionPurchaseDialogController controller, ProtoSubdivision parcel)
    {
        (this.controller, this.parcel) = (controller, parcel);
        base.Initialize(null, null);
        NotifyAllPropertiesChanged();
    }

    public void Confirm() => controller?.UnlockSubdivision();

    public void CloseDialog() => controller?.OnBackButton();
}
