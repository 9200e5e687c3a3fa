namespace Quarn.Core.Util.Profiling;

/// <summary>Bytes and transfers in both directions, and who caused them.</summary>
public class TransferInfo
{
    private readonly HashSet<string> transferCallers = [];

    public TransferInfo()
    {
    }

    public TransferInfo(TransferInfo? other)
    {
        if (other is not null)
        {
            (InputBytes, OutputBytes) = (other.InputBytes, other.OutputBytes);
            (InputTransfers, OutputTransfers) = (other.InputTransfers, other.OutputTransfers);
            transferCallers.UnionWith(other.transferCallers);
        }
    }

    public ulong InputBytes { get; private set; }

    public ulong OutputBytes { get; private set; }

    public ulong InputTransfers { get; private set; }

    public ulong OutputTransfers { get; private set; }

    public string[] TransferCallers => [.. transferCallers];

    public bool IsTransferDetected => (InputBytes | OutputBytes | InputTransfers | OutputTransfers) != 0;

    public void AddTransferCaller(string caller) => transferCallers.Add(caller);

    public void AddInput(ulong dataSize)
    {
        InputBytes += dataSize;
        InputTransfers++;
    }

    public void AddOutput(ulong dataSize)
    {
        OutputBytes += dataSize;
        OutputTransfers++;
    }
}
