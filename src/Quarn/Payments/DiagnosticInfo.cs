namespace Quarn.Payments.IAP;

/// <summary>How the purchaser is doing.</summary>
/// <param name="PendingSave">Receipts that the purchase service has not accepted yet.</param>
/// <param name="PendingComplete">Purchases that the game has not finished yet.</param>
public readonly record struct DiagnosticInfo(
    string ActiveStoreName, bool IsActiveStoreMobile, bool IsStoreInitialized, int PendingSave, int PendingComplete)
{
    public override string ToString() =>
        $"ActiveStoreName: {ActiveStoreName}, IsActiveStoreMobile: {IsActiveStoreMobile}, IsStoreInitialized: {IsStoreInitialized}, "
        + $"PendingSave: {PendingSave}, PendingComplete: {PendingComplete}";
}
