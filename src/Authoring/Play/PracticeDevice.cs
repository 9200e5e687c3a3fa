using Quarn.Core.Util;
using Quarn.Game.CrashReporting;
using Quarn.Qdk.Services.Common;
using TransactionSystem.Hooks;

namespace Spirefold.Authoring.Play;

/// <summary>A device without screen, disk and network, on which a month passes in seconds. Its clock stands still until somebody moves it.</summary>
internal sealed class PracticeDevice : ICityHost, IServiceLocator, IEndpointCaller
{
    private readonly ClientTransactionProcessor processor;
    private readonly FixedTimeContext clock;

    /// <param name="database">The game data.</param>
    /// <param name="start">What the clock shows.</param>
    /// <param name="save">The game that is on the device; none for a new player.</param>
    public PracticeDevice(IProtoDatabase database, DateTimeOffset start, string? save = null)
    {
        clock = new FixedTimeContext { Now = start };
        var files = new SaveFiles("/practice", new FileSystemInMemory(), new PlayerBlob(database, null));
        var context = new TransactionContext(
            new Observable<Pid>(new Pid(1)),
            new Observable<long>(1),
            "1",
            database,
            null,
            new ProtoExpressionBaseEvalContext(null, null, database),
            this,
            ClientServerType.Client,
            clock);
        processor = new ClientTransactionProcessor(context, this, new TransactionBatcher(null, null), files, null, null, new CrashReporterNoOp());
        processor.RegisterProcessHook(new TransactionProcessorHookStats());
        processor.RegisterProcessHook(new TransactionProcessorHookQuestCurrency());
        LocalBlob.Deserialize(save, throwIfBadJson: true);
        LocalBlob.LoadState.Value = save is null ? BlobLoadState.CreatedNew : BlobLoadState.LoadedExisting;
        processor.InitializeLastProcessedChecksum();

        // Nothing is to be saved on the way.
        processor.SuspendAsync().GetAwaiter().GetResult();
    }

    public PlayerBlob LocalBlob => processor.PrimaryPlayerBlob;

    public ITimeContext Time => clock;

    public DateTimeOffset Now
    {
        get => clock.Now;
        set => clock.Now = value;
    }

    /// <summary>Whatever is to be committed, the rules say no.</summary>
    public bool Refuses { get; set; }

    public Task<CommitResult> CommitAsync(Transaction transaction) => Refuses
        ? Task.FromResult(new CommitResult(CommitResultType.TransactionFailed, transaction, new TransactionResult(TransactionResultType.InvalidCityModification)))
        : processor.CommitAsync(transaction);

    /// <summary>Without a disk to wait for, a commit is over when the call returns.</summary>
    public bool Do(Transaction transaction) => CommitAsync(transaction).GetAwaiter().GetResult().ResultType == CommitResultType.Success;

    public Task<InitEndpointResponse> CallInitEndpointAsync(Pid playerId, long deviceId, string? initLabel) => throw new NotSupportedException();

    public Task<BatchEndpointResponse> CallBatchEndpointAsync(Pid playerId, BatchEndpointArgs args) => throw new NotSupportedException();
}
