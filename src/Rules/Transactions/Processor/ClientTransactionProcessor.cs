using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Game.CrashReporting;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Storage;
using TransactionSystem.Hooks;

namespace TransactionSystem;

/// <summary>
/// The device's one way to change the saved game, to save it, and to bring it into line with the game server's copy. Operations take
/// turns: each holds the lock from its first step to its last, so nothing that runs inside of one (a transaction, a hook, a handler, a
/// task that was passed in) may wait for another. Only while a server is asked the lock is free, since it may never answer.
/// </summary>
public partial class ClientTransactionProcessor : ITransactionProcessor
{
    private readonly PortableMutex mutex = new();

    /// <summary>Whoever talks to the server takes this one first: one conversation at a time.</summary>
    private readonly PortableMutex conversation = new();

    private readonly List<ITransactionProcessorHook> processorHooks = [];
    private readonly SaveFiles files;
    private readonly IOperationCompleteHandler? operationCompleteHandler;
    private readonly CrashReporter crashReporter;
    private bool isSuspended;

    public ClientTransactionProcessor(
        TransactionContext context,
        IEndpointCaller endpointCaller,
        TransactionBatcher batcher,
        SaveFiles files,
        string? initLabel,
        IOperationCompleteHandler? operationCompleteHandler,
        CrashReporter crashReporter)
    {
        if (context.ClientServer != ClientServerType.Client)
        {
            throw new ArgumentException("Incorrect context");
        }

        Context = context;
        EndpointCaller = endpointCaller;
        Batcher = batcher;
        this.files = files;
        this.operationCompleteHandler = operationCompleteHandler;
        this.crashReporter = crashReporter;
        backup = new PlayerBlobBackup(context.ProtoDB);
        InitLabel = BatchLabel = initLabel;
        Variants.Value = files.Variants.Load();
        VariantHash = Variants.Value is { } variants ? MD5Util.HashString(variants) : "0";
        LastSyncedChecksum = files.LastSyncedChecksum.Load();
        LastSyncedCas = files.LastSyncedCas.Load();
        Owner = files.Owner.Load() is { Length: > 0 } owner ? new Pid(owner) : default;
    }

    /// <summary>A commit succeeds even so.</summary>
    public event EventHandler<SaveFailedEventArgs>? SaveFailed;

    public TransactionContext Context { get; }

    public IEndpointCaller EndpointCaller { get; }

    public TransactionBatcher Batcher { get; }

    /// <summary>The player's saved game. It is never replaced: what comes from the server is copied into it.</summary>
    public PlayerBlob PrimaryPlayerBlob => files.Blob.Blob;

    /// <summary>The server version that is asked for the player's state.</summary>
    public string? InitLabel { get; private set; }

    /// <summary>The server version that new transactions are meant for.</summary>
    public string? BatchLabel { get; private set; }

    /// <summary>The player's experiment variants, as the server sent them.</summary>
    public Observable<string?> Variants { get; } = new();

    public string VariantHash { get; private set; }

    /// <summary>Of the last state that both sides agreed on.</summary>
    public int? LastSyncedChecksum { get; private set; }

    /// <summary>The version of the server's copy at that time.</summary>
    public Cas? LastSyncedCas { get; private set; }

    /// <summary>Whose saved game this is: the player under whom it began, or with whose copy on the server it last agreed. 0 while nobody was signed in.</summary>
    public Pid Owner { get; private set; }

    /// <summary>
    /// Somebody else is signed in than whose saved game this is: after a change of account that was stopped, or when the account was lost.
    /// Until the next pull has settled it, nothing is sent.
    /// </summary>
    public bool IsOfAnotherPlayer => Owner != default && Context.PrimaryPid.Value != default && Owner != Context.PrimaryPid.Value;

    /// <summary>Tells whether this device can still sign in as that player. Who can't goes on with the same city under a new account.</summary>
    public Func<Pid, bool> HasAccount { get; set; } = static _ => true;

    /// <summary>Between operations it is the checksum of the saved game. Otherwise something changed that without a transaction.</summary>
    public int LastProcessedChecksum { get; private set; }

    /// <summary>The saved game as text while it is offered to a server that answered that it has none.</summary>
    public string? OfferedGame { get; private set; }

    /// <summary>Writes whole saved games into the log.</summary>
    public bool LogBlobContents { get; set; }

    /// <summary>False since a save has failed: what was committed last is only in memory.</summary>
    public bool IsSaved { get; private set; } = true;

    /// <summary>Writes refused calls of the game server into the log.</summary>
    public bool LogFailedResponses { get; set; }

    public IRecentResults? RecentResults { get; set; }

    public bool HasEnded { get; private set; }

    internal ClientTransactionMetrics.Collected SinceLastSend { get; } = new();

    /// <summary>Hooks run in the order in which they came.</summary>
    public void RegisterProcessHook(ITransactionProcessorHook hook) => processorHooks.Add(hook);

    /// <summary>An operation holds the lock: what is committed now waits for its end.</summary>
    public bool IsBusy => mutex.IsTaken;

    /// <summary>Accepts the saved game as it is now.</summary>
    public void InitializeLastProcessedChecksum()
    {
        Trace(nameof(InitializeLastProcessedChecksum));
        if (PrimaryPlayerBlob.LoadState.Value == BlobLoadState.NotLoaded)
        {
            throw new InvalidOperationException("PrimaryPlayerBlob must be loaded first!");
        }

        LastProcessedChecksum = PrimaryPlayerBlob.ComputeChecksum();
    }

    /// <summary>
    /// The saved game as text, for a server that has none of the player who is signed in. Null while that server still has to hear of
    /// something in it, and when the game belongs to another account that this device still has.
    /// </summary>
    public string? GetSettledGame() =>
        !isSuspended
        && (IsOfAnotherPlayer ? !HasAccount(Owner) : Batcher.GetFirstTransaction() is null)
        && PrimaryPlayerBlob is { Initialized: true, LoadState.Value: not BlobLoadState.Corrupted }
            ? PrimaryPlayerBlob.SerializeAsLatestSupportedVersion()
            : null;

    protected virtual T StoreResult<T>(T result)
        where T : notnull
    {
        RecentResults?.AddResult(result);
        return result;
    }

    /// <summary>Writes every changed save file, unless the processor is suspended. A failure is reported, and doesn't fail the operation.</summary>
    protected virtual async Task StageAndCommit(OperationLog log)
    {
        if (isSuspended)
        {
            return;
        }

        try
        {
            if (Context.ProtoDB.GetSetting(Settings.CtpDisableBackgroundThread))
            {
                files.Group.StageAndCommit(log);
            }
            else
            {
                await TaskUtil.RunOnWorker(() => files.Group.StageAndCommit(log));
            }

            (IsSaved, unsavedBatches) = (true, 0);
            log.AppendLine(LogLevel.Info, "StageAndCommit succeeded.");
        }
        catch (Exception exception)
        {
            IsSaved = false;
            log.AppendLineFormat(LogLevel.Error, "StageAndCommit failed! Exception: {0}", exception);
            SaveFailed?.Invoke(this, new SaveFailedEventArgs(exception));
        }
    }

    protected virtual Task InvokeOperationCompleteHandler(OperationCompleteInfo info) =>
        operationCompleteHandler?.HandleOperationComplete(info) ?? Task.CompletedTask;

    protected virtual void MakeLogCall(OperationLog log) => log.MakeLogCall(Log<ClientTransactionProcessor>.Instance);

    /// <summary>What all operations have around them: breadcrumb, measure, lock, context, and a log that is written whatever happens.</summary>
    private async Task<T> RunOperation<T>(OperationType type, string name, Func<OperationContext, Task<T>> body, Transaction? transaction = null)
        where T : notnull
    {
        Trace(name, transaction?.GetType().Name);
        using var metrics = new ClientTransactionMetrics(this, type, transaction);
        using var talking = type == OperationType.Commit ? null : await conversation.WaitAndGetReleaserAsync();
        using var locked = await mutex.WaitAndGetReleaserAsync();
        metrics.AddMilestone("ReceivedMutex");
        if (HasEnded && type == OperationType.Commit)
        {
            throw new OperationCanceledException("The game has ended.");
        }

        var log = new OperationLog();
        using var context = new OperationContext(type, log, Context, this, PrimaryPlayerBlob);
        try
        {
            return StoreResult(await body(context));
        }
        catch (Exception exception)
        {
            log.AppendLine(LogLevel.Error, exception.ToString());
            throw;
        }
        finally
        {
            MakeLogCall(log);
        }
    }

    /// <summary>Asks the server. Play goes on meanwhile, except at the start and during a change of account.</summary>
    private async Task<T> Ask<T>(OperationContext context, Func<Task<T>> call)
    {
        if (context.OperationType is OperationType.HardSynchronize or OperationType.StartupBlobLoad)
        {
            return await call();
        }

        mutex.Release();
        try
        {
            return await call();
        }
        finally
        {
            await mutex.WaitAsync();
        }
    }

    /// <summary>How most operations end.</summary>
    private async Task<T> SaveAndTell<T>(OperationContext context, T result)
        where T : notnull
    {
        await StageAndCommit(context.OperationLog);
        await InvokeOperationCompleteHandler(new OperationCompleteInfo(context, result));
        return result;
    }

    private void Trace(string action, string? context = null)
    {
        var data = new Dictionary<string, string> { ["Action"] = action };
        if (!string.IsNullOrEmpty(context))
        {
            data["Context"] = context;
        }

        crashReporter.Trace(nameof(ClientTransactionProcessor), data);
    }
}
