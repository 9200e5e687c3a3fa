namespace Quarn.Core.Util.Profiling;

/// <summary>What a place in code has transferred.</summary>
public class ScopeInfo(string scopeName)
{
    public string ScopeName { get; } = scopeName;

    public ulong NumberOfCalls { get; set; }

    public TransferInfo TransferInfo { get; } = new();
}
