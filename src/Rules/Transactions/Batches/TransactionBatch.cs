using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Transactions that go to the game server in one call.</summary>
[ProtoContract]
[ProtoSkipOverrideCodeGen]
public sealed partial class TransactionBatch
{
    public TransactionBatch()
    {
    }

    public TransactionBatch(List<Transaction?> transactions, string? variantHash)
    {
        Transactions = transactions;
        VariantHash = variantHash;
        Guid = Guid.NewGuid();
    }

    /// <summary>An entry is null where the reader did not know the transaction.</summary>
    [ProtoMember(1)] public List<Transaction?> Transactions { get; set; } = [];

    /// <summary>The experiment variants that the transactions were run under.</summary>
    [ProtoMember(2)] public string? VariantHash { get; set; }

    [ProtoMember(3)] public string? ServerLabel { get; set; }
    [ProtoMember(5)] public Guid Guid { get; set; }
    [ProtoMember(6)] public int PushCount { get; set; }

    /// <summary>As it was saved last.</summary>
    internal EncodedBatch? Encoded { get; set; }
}
