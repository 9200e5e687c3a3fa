/*
 * Carries one job read back from storage to the subscribers of OnJobLoaded.
 */
namespace Quarn.Core.Util.Storage;

public sealed class JobEventArgs<T>(T job) : EventArgs
{
    public T Job { get; } = job;
}
