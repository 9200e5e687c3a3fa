namespace Quarn.Qdk.Services.Log;

/// <summary>The remote log, as the rest of the program reaches it.</summary>
public abstract class LogPackageBase
{
    public abstract LogServiceBase Service { get; }
}

public sealed class LogContainerPackage(LogServiceBase service) : LogPackageBase
{
    public override LogServiceBase Service { get; } = service;
}
