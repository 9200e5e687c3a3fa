namespace Quarn.Core.Util.Profiling;

/// <summary>All that a profiler has recorded. A copy shares all records but the total.</summary>
public class ProfilerState
{
    public ProfilerState()
    {
    }

    public ProfilerState(ProfilerState other)
    {
        UsedScopeInfos = new(other.UsedScopeInfos);
        TransferInfos = new(other.TransferInfos);
        TotalTransferInfo = new(other.TotalTransferInfo);
    }

    /// <summary>By the uid of the scope.</summary>
    public Dictionary<string, ScopeInfo> UsedScopeInfos { get; } = [];

    /// <summary>By file or URL.</summary>
    public Dictionary<string, TransferInfo> TransferInfos { get; } = [];

    public TransferInfo TotalTransferInfo { get; private set; } = new();

    public void Reset()
    {
        UsedScopeInfos.Clear();
        TransferInfos.Clear();
        TotalTransferInfo = new TransferInfo();
    }
}
