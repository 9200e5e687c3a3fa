namespace Quarn.Qdk.Services.ProfanityFilter;

/// <summary>The service belongs to the container.</summary>
public sealed class ProfanityFilterContainerPackage(ProfanityFilterServiceBase service) : ProfanityFilterPackageBase
{
    public override ProfanityFilterServiceBase Service { get; } = service;
}
