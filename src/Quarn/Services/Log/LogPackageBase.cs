using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Log;

/// <summary>The remote log, as the rest of the program reaches it.</summary>
public abstract class LogPackageBase : DisposableBase
{
    public abstract LogServiceBase Service { get; }

    public abstract BatcherSettings LogBatcherSettings { get; }

    public abstract BatcherSettings PerformanceBatcherSettings { get; }
}
