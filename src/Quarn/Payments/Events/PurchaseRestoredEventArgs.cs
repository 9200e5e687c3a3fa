namespace Quarn.Payments.IAP;

public sealed class PurchaseRestoredEventArgs(bool restored) : EventArgs
{
    public bool Restored { get; } = restored;
}
