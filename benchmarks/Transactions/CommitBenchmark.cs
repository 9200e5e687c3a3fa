/*
 * Measures one commit through the transaction processor, on a world whose file writing is switched
 * off. Setup accepts the city as loaded and queues the wanted transactions; the benchmark then
 * commits a small change to one tile and waits for the result. When the batcher's current batch is
 * full it is thrown away, so that repeated runs don't lengthen the queue.
 */
using BenchmarkDotNet.Attributes;
using Quarn.Core.Util;
using Spirefold.Benchmarks.Player;
using TransactionSystem;

namespace Spirefold.Benchmarks.Transactions;

/// <summary>
/// A commit on a city of 3,600 tiles, as far as it keeps the main thread busy: backup, checksums and snapshots, but not the writing of
/// files. Budget: 3 ms, and 10 % more with 10,000 transactions queued.
/// </summary>
[MemoryDiagnoser]
public class CommitBenchmark
{
    private BenchmarkWorld world = null!;
    private int number;

    [Params(0, 10_000)]
    public int Queued { get; set; }

    [GlobalSetup]
    public void SetUp()
    {
        world = new BenchmarkWorld(FullCity.Create(), new FileSystemInMemory(), writesFiles: false);
        world.Begin();
        for (var i = 0; i < Queued; i++)
        {
            world.Processor.Batcher.AddTransaction(new PaintBuilding { CityId = "city_1", PaletteId = "Palette", ClientProcessLog = "I Painted\n" }, "0", "", false);
        }

        world.Processor.Batcher.Save();
    }

    [Benchmark]
    public CommitResult Commit()
    {
        var batcher = world.Processor.Batcher;
        var result = world.Processor.CommitAsync(new Paint(number++)).GetAwaiter().GetResult();
        if (batcher.CurrentBatch!.Transactions.Count == batcher.MaxTransactionsPerBatch)
        {
            // The queue keeps its length.
            batcher.RemoveBatch(batcher.CurrentBatch, saveToStorage: false);
            batcher.EndCurrentBatch();
        }

        // A refused commit could look fast, so it ends the run instead of counting.
        return result.ResultType == CommitResultType.Success ? result : throw new InvalidOperationException(result.ToString());
    }

    /// <summary>
    /// Takes a new number for each commit, so the palette, and with it the saved game, differs from
    /// the time before.
    /// </summary>
    private sealed class Paint(int number) : TimeBasedTransaction(DateTimeOffset.UtcNow)
    {
        public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => ProgressLossInfo.None;

        protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
        {
            var blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
            VerifyAboveModifyBelowCheckpoint(context);
            var tiles = blob.Cities["city_1"].TileDict;
            // Works on a clone and stores it back, so the tile object that was in the dictionary
            // keeps its old palette.
            var tile = tiles[0x8080].Clone();
            tile.PaletteId = $"Palette_{number}";
            tiles[0x8080] = tile;
            blob.IsDirty = true;
            return TaskifyResult(TransactionResultType.Success);
        }
    }
}
