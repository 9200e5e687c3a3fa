namespace Spirefold;

/// <summary>One number for everything that is saved. The game server computes the same over its copy.</summary>
public partial class PlayerBlob
{
    public int ComputeChecksum() => ComputeChecksum(null);

    public int ComputeChecksum(OperationLog? operationLog) => GetSavedChecksum(operationLog);
}
