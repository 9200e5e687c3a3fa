namespace Quarn.Ferrow.PaymentsValidation;

/// <summary>The check of receipts, which only the game server has.</summary>
public abstract class PaymentsValidationPackageBase : IDisposable
{
    public abstract PaymentsValidationServiceBase? Service { get; }

    public abstract void Dispose();
}
