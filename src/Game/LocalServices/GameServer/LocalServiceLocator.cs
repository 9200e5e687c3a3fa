using Quarn.Core.Util;
using Quarn.Ferrow.PaymentsValidation;
using Quarn.Qdk.Services.ProfanityFilter;
using Quarn.Qdk.Services.Storage;

namespace Spirefold;

/// <summary>What transactions reach from the local game server.</summary>
internal sealed class LocalServiceLocator(LocalStorage storage, PurchaseLedger ledger) : IServiceLocator
{
    public StoragePackageBase Storage { get; } = new StorageContainerPackage(storage);

    public ProfanityFilterPackageBase ProfanityFilter { get; } = new ProfanityFilterContainerPackage(new NoFilter());

    public PaymentsValidationPackageBase PaymentsValidation { get; } = new LocalPaymentsValidation(ledger);

    /// <summary>Nobody else reads the names of a player without a network.</summary>
    private sealed class NoFilter : ProfanityFilterServiceBase
    {
        public override Task<Result<bool, ProfanityFilterError>> ContainsProfanity(string? text, string? languageCode) =>
            Task.FromResult(Result<bool, ProfanityFilterError>.Success(false));
    }
}
