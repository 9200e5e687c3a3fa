namespace Spirefold;

public enum CancelResult
{
    Cancelled = 0,
    WasNotScheduled = 1,
}
