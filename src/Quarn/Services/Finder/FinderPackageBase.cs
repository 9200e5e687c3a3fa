namespace Quarn.Qdk.Services.Finder;

/// <summary>The finder service, as the rest of the program reaches it.</summary>
public abstract class FinderPackageBase
{
    public abstract FinderServiceBase Service { get; }
}
