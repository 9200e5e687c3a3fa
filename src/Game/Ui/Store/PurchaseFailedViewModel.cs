using Failure = Spirefold.InAppPurchaseManager.PurchaseFailed;

namespace Spirefold;

public sealed class PurchaseFailedViewModel : ViewModelBase
{
    public PurchaseFailedController? Controller { get; set; }

    public Failure Failure { get; set; }

    public void Initialize(PurchaseFailedController controller, Failure failure)
    {
        base.Initialize(null, null);
        (Controller, Failure) = (controller, failure);
        NotifyAllPropertiesChanged();
    }

    public void Close() => Controller?.OnBackButton();
}
