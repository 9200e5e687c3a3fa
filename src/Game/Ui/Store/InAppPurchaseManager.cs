using Quarn.Payments.IAP;

namespace Spirefold;

/// <summary>What the game does about purchases for real money.</summary>
public sealed class InAppPurchaseManager
{
    public InAppPurchaseManager(InAppPurchaserBase inAppPurchaser)
    {
        ArgumentNullException.ThrowIfNull(inAppPurchaser);
        InAppPurchaser = inAppPurchaser;
    }

    public InAppPurchaserBase InAppPurchaser { get; }

    public ITimeContext? TimeContext { get; private set; }

    public ClientTransactionProcessor? ClientTransactionProcessor { get; private set; }

    public LocalPlayerInfo? LocalPlayerInfo { get; private set; }

    public void Initialize(ITimeContext timeContext, ClientTransactionProcessor transactionProcessor, LocalPlayerInfo localPlayerInfo)
    {
        ArgumentNullException.ThrowIfNull(timeContext);
        ArgumentNullException.ThrowIfNull(transactionProcessor);
        ArgumentNullException.ThrowIfNull(localPlayerInfo);
        (TimeContext, ClientTransactionProcessor, LocalPlayerInfo) = (timeContext, transactionProcessor, localPlayerInfo);
    }
}
