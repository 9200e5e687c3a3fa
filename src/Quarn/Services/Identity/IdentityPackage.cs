using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Identity;

/// <summary>An identity client for a program without a container.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class IdentityPackage(ServicesCommonPackageBase servicesCommon) : IdentityPackageBase
{
    public override IdentityServiceBase Service { get; } = new IdentityService(servicesCommon.Client);
}
