using Quarn.Core.Util;
using Quarn.Payments.IAP;
using Spirefold.Engine;

namespace Spirefold;

public sealed class SimulatorStoreViewModel : ViewModelBase
{
    private SimulatorStoreController? controller;

    [Authored] public Toggle? PurchaseSuccess { get; set; }

    [Authored] public Toggle? PurchaseFail { get; set; }

    [Authored] public Toggle? PurchaseCancel { get; set; }

    /// <summary>The purchase comes back without what the game had noted about it.</summary>
    [Authored] public Toggle? DropMetaData { get; set; }

    [Authored] public TextField? DelaySeconds { get; set; }

    public void Initialize(SimulatorStoreController dialog)
    {
        controller = dialog;
        Initialize(null, null);
        DelaySeconds?.Text = "0";
    }

    /// <summary>Nothing happens while the delay is no number.</summary>
    public void Execute()
    {
        if (!StringUtil.TryParseInvariant(DelaySeconds?.Text, out double seconds) || seconds is not (>= 0 and < 1e6))
        {
            return;
        }

        var status = IsOn(PurchaseSuccess) ? SimulatorPurchaseStatus.Success
            : !IsOn(PurchaseFail) && IsOn(PurchaseCancel) ? SimulatorPurchaseStatus.Cancelled
            : SimulatorPurchaseStatus.Failed;
        controller!.Decide(new SimulatorPurchaseConfig(status, IsOn(DropMetaData)), TimeSpan.FromSeconds(seconds));
    }

    public void Close() => controller!.OnBackButton();

    private static bool IsOn(Toggle? toggle) => toggle?.IsOn == true;
}
