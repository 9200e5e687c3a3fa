namespace Quarn.Core.Util;

/// <summary>What a batch that has ended asks for.</summary>
public enum BatchRetryType
{
    None = 0,
    CountedRetry = 1,
    UncountedRetry = 2,
}
