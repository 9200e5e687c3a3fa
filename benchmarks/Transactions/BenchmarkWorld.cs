using Quarn.Core.Util;
using Quarn.Game.CrashReporting;
using Quarn.Qdk.Services.Common;
using TransactionSystem;

namespace Spirefold.Benchmarks.Transactions;

/// <summary>A processor over a saved game, without services. What it writes goes to memory.</summary>
internal sealed class BenchmarkWorld
{
    private readonly SaveFiles files;

    public BenchmarkWorld(PlayerBlob blob, IFileSystem fileSystem, bool writesFiles = true)
    {
        Blob = blob;
        files = new SaveFiles("/saves", fileSystem, blob);
        var context = new TransactionContext(
            new(new Pid(42)),
            new(7),
            "1",
            blob.ProtoDB,
            null,
            new ProtoExpressionBaseEvalContext(null, blob, blob.ProtoDB),
            new NoServices(),
            ClientServerType.Client,
            new DefaultTimeContext());
        Processor = new MeasuredProcessor(context, new TransactionBatcher(files.Batches, null) { MaxTransactionsPerBatch = 5 }, files, writesFiles);
    }

    public PlayerBlob Blob { get; }

    public ClientTransactionProcessor Processor { get; }

    /// <summary>Accepts what is in memory as the saved game.</summary>
    public void Begin()
    {
        Blob.LoadState.Value = BlobLoadState.LoadedExisting;
        Processor.InitializeLastProcessedChecksum();
    }

    /// <summary>Leaves the files to others when only the main thread's part counts.</summary>
    private sealed class MeasuredProcessor(TransactionContext context, TransactionBatcher batcher, SaveFiles files, bool writesFiles)
        : ClientTransactionProcessor(context, null!, batcher, files, "", null, new CrashReporterNoOp())
    {
        protected override Task StageAndCommit(OperationLog log) => writesFiles ? base.StageAndCommit(log) : Task.CompletedTask;
    }

    private sealed class NoServices : IServiceLocator;
}
