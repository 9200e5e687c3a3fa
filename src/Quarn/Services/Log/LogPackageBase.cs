namespace Quarn.Qdk.Services.Log;

/// <summary>The remote log, as the rest of the program reaches it.</summary>
public abstract class LogPackageBase
{
    public abstract LogServiceBase Service { get; }
}
