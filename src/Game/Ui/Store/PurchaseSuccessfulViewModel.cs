using PaymentSuccessful = Spirefold.InAppPurchaseManager.PaymentSuccessful;

namespace Spirefold;

public sealed class PurchaseSuccessfulViewModel : ViewModelBase
{
    public PurchaseSuccessfulController? Controller { get; set; }

    public PaymentSuccessful? Success { get; set; }

    /// <summary>What was bought.</summary>
    public string Title => GameHelper.NameOf(Entry?.Name);

    public string Icon => Entry?.Icon ?? "";

    private ProtoStoreEntry? Entry => ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoStoreEntry>(Success?.StoreEntryId ?? "");

    public void Initialize(PurchaseSuccessfulController controller, PaymentSuccessful success)
    {
        base.Initialize(null, null);
        (Controller, Success) = (controller, success);
        NotifyAllPropertiesChanged();
    }

    public void Close() => Controller?.OnBackButton();
}
