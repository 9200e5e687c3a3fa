namespace Spirefold;

public enum AcquireResult
{
    /// <summary>The file must be loaded now.</summary>
    Success_RefCountIsOne = 0,

    Success_RefCountIsGreaterThanOne = 1,
    AlreadyAcquiredByThisBatchEntry = 2,
    AlreadyAcquiredWithADifferentHash = 3,
}
