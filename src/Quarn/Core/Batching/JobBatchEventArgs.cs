namespace Quarn.Core.Util;

public class JobBatchEventArgs<TJob>(IReadOnlyList<CancelableJob<TJob>> jobs) : EventArgs
{
    public IReadOnlyList<CancelableJob<TJob>> Jobs { get; } = jobs;
}
