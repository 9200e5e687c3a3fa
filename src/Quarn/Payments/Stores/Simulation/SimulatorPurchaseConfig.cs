namespace Quarn.Payments.IAP;

public enum SimulatorPurchaseStatus
{
    Success = 0,
    Failed = 1,
    Cancelled = 2,
}

/// <param name="DropMetadata">The purchase comes back without its request, as after the program's data was deleted.</param>
/// <param name="DelayDuration">How long the purchase service holds the purchase back.</param>
public sealed record SimulatorPurchaseConfig(SimulatorPurchaseStatus Status, bool DropMetadata = false, TimeSpan? DelayDuration = null);
