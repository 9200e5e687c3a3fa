using Quarn.Core.ErrorHandling;
using Quarn.Qdk.Services.Common;

namespace Quarn.Ferrow.PaymentsValidation;

/// <summary>The service client belongs to the common package.</summary>
public sealed class PaymentsValidationPackage(ServicesCommonPackageBase servicesCommonPackage) : PaymentsValidationPackageBase
{
    private readonly PaymentsValidationService service = new(servicesCommonPackage.Client, servicesCommonPackage.Client.Settings);
    private bool isDisposed;

    public override PaymentsValidationServiceBase? Service => Preconditions.False(isDisposed, "disposed") ? service : null;

    public override void Dispose() => isDisposed = true;
}
