using Quarn.Ferrow.PaymentsValidation;
using Quarn.Qdk.Services.ProfanityFilter;
using Quarn.Qdk.Services.Storage;

namespace Spirefold;

/// <summary>What transactions reach from the local game server.</summary>
internal sealed class LocalServiceLocator(LocalStorage storage, PurchaseLedger ledger) : IServiceLocator
{
    public StoragePackageBase Storage { get; } = new StorageContainerPackage(storage);

    public ProfanityFilterPackageBase ProfanityFilter { get; } = new ProfanityFilterContainerPackage(new LocalProfanityFilter());

    public PaymentsValidationPackageBase PaymentsValidation { get; } = new LocalPaymentsValidation(ledger);
}
