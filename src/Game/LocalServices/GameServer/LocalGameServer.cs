using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Qdk.Services.Common;

namespace Spirefold;

/// <summary>
/// The game server's stand-in. It keeps every player's game, runs each transaction again on its own copy, and says where both differ.
/// </summary>
public sealed class LocalGameServer : ILocalEndpoint
{
    private readonly string baseEndpoint;
    private readonly LocalStorage storage;
    private readonly TransactionContext context;
    private readonly PlayerBlobBackup backup;
    private readonly PurchaseLedger ledger;
    private readonly Dictionary<Pid, LocalGame> games = [];
    private TaskCompletionSource faultChanged = new();
    private bool isPrepared;

    /// <param name="baseEndpoint">Where the game looks for the server, below the services' address.</param>
    /// <param name="protoDB">The server's own game data when it works in the background: the game changes its own.</param>
    /// <param name="storage">Where the games are kept.</param>
    /// <param name="timeContext">By default the device's clock.</param>
    /// <param name="allowCheats">For tests only.</param>
    public LocalGameServer(
        string baseEndpoint, IProtoDatabase protoDB, LocalStorage storage, ITimeContext? timeContext = null, bool allowCheats = false)
    {
        this.baseEndpoint = baseEndpoint;
        this.storage = storage;
        backup = new PlayerBlobBackup(protoDB);
        ledger = new PurchaseLedger(storage);
        context = new TransactionContext(
            new Observable<Pid>(),
            new Observable<long>(),
            "",
            protoDB,
            BrindlePatcherSetup.Create(protoDB),
            new ProtoExpressionBaseEvalContext(null, null, protoDB),
            new LocalServiceLocator(storage, ledger),
            ClientServerType.Server,
            timeContext ?? new DefaultTimeContext())
        {
            AllowCheats = allowCheats,
        };
    }

    public LocalGameServerFault Fault
    {
        get;
        set
        {
            field = value;
            var changed = faultChanged;
            faultChanged = new TaskCompletionSource();
            changed.SetResult();
        }
    }

    /// <summary>Runs before the first call, on its thread.</summary>
    public Action? Prepare { get; init; }

    /// <summary>
    /// Gives the device's own saved game as text, if it is the player's. The server takes it over when it has none: the game began under
    /// another server or account, or the copy here was lost.
    /// </summary>
    public Func<string?>? FindDeviceGame { get; set; }

    /// <summary>The experiment variants of all players.</summary>
    public string? Variants { get; set; }

    /// <summary>The server version that the game is to send its batches to.</summary>
    public string? ServerLabel { get; set; }

    private string VariantHash => Variants is null ? "0" : MD5Util.HashString(Variants);

    public bool Serves(string path) =>
        path.StartsWith(baseEndpoint, StringComparison.Ordinal) && path.Length > baseEndpoint.Length && path[baseEndpoint.Length] is '/' or ':';

    public async Task<LocalAnswer> Answer(Pid player, LocalRequest request)
    {
        while (Fault == LocalGameServerFault.Stall)
        {
            await faultChanged.Task;
        }

        if (Fault == LocalGameServerFault.Fail)
        {
            return new LocalAnswer(503, "{}");
        }

        var answer = await Run(player, request.Path, request.Body);
        storage.Save();
        return Fault == LocalGameServerFault.LoseAnswers ? new LocalAnswer(504, "{}") : new LocalAnswer(200, answer);
    }

    /// <summary>Changes a player's game behind the device's back.</summary>
    public async Task Edit(Pid player, Action<PlayerBlob> edit)
    {
        var game = await GetGame(player);
        edit(game.Blob);
        await game.Save();
    }

    /// <summary>Loses a player's last batch.</summary>
    public async Task RollBack(Pid player) => await (await GetGame(player)).RollBack();

    /// <summary>The player must not pay for anything.</summary>
    public async Task<bool> ArePaymentsBlocked(Pid player) => (await GetGame(player)).Blob.ArePaymentsBlocked.Value;

    private async Task<string> Run(Pid player, string path, string body)
    {
        try
        {
            if (!isPrepared)
            {
                Prepare?.Invoke();
                isPrepared = true;
            }

            var game = await GetGame(player);
            object result = path.EndsWith(ServiceClientEndpointCaller.BaseInitEndpoint, StringComparison.Ordinal)
                ? await Init(game)
                : await RunBatch(game, ReadArguments(body));
            return $$"""{"statusCode":200,"results":"{{ProtobufHelper.SerializeToBase64Protobuf(result)}}"}""";
        }
        catch (Exception exception)
        {
            // What half happened is forgotten; the stored game stands.
            games.Remove(player);
            Log<LocalGameServer>.Error(exception, "A call of player {0} failed.", player);
            return Json.Serialize(new Dictionary<string, object?> { ["statusCode"] = 500, ["payload"] = exception.Message });
        }
    }

    private static BatchEndpointArgs ReadArguments(string body) =>
        Json.Deserialize(body) is Dictionary<string, object?> arguments
        && arguments.GetValueOrDefault("payload") is string payload
        && ProtobufHelper.DeserializeFromBase64Protobuf<BatchEndpointArgs>(payload) is { Batch: not null } args
            ? args
            : throw new FormatException("The call names no batch.");

    private async Task<LocalGame> GetGame(Pid player)
    {
        if (!games.TryGetValue(player, out var game))
        {
            game = new LocalGame(player, new PlayerBlob(context.ProtoDB, context.Patcher), storage);
            await game.Load();
            games[player] = game;
        }

        return game;
    }

    private async Task<InitResult> Init(LocalGame game)
    {
        if (!game.IsStored && FindDeviceGame?.Invoke() is { } found)
        {
            await game.TakeOver(found);
        }

        var text = game.IsStored ? await game.Offer() : null;
        if (text is not null && Fault == LocalGameServerFault.WantNewerClient)
        {
            text = game.Blob.Serialize(PlayerBlobType.Full, PlayerBlob.kLatestSupportedVersion + 1);
        }

        return new InitResult { Blob = text, Cas = game.Blob.Cas, Variants = Variants, VariantHash = VariantHash, Version = ServerLabel };
    }

    private async Task<BatchResult> RunBatch(LocalGame game, BatchEndpointArgs args)
    {
        var batch = args.Batch!;
        if (Fault == LocalGameServerFault.WantNewerClient)
        {
            return new BatchResult { ResultType = BatchResultType.RemoteBlobRequiresClientUpgrade, Cas = game.Blob.Cas };
        }

        if (batch.VariantHash != VariantHash)
        {
            return new BatchResult { ResultType = BatchResultType.UnknownVariantBlob, Cas = game.Blob.Cas };
        }

        if (!game.IsStored && batch.Transactions is not [NewPlayer, ..])
        {
            // The game began under another server. There is nothing here to compare it with.
            return new BatchResult { TransactionResults = [.. batch.Transactions.Select(static _ => new TransactionResult())] };
        }

        var transactions = AnsweredBatch.Encode(batch);
        var answered = game.FindAnswered(batch.Guid)?.GetResultsFor(transactions) ?? [];
        var isInStep = game.Meet(args.Cas) || answered.Count > 0;
        List<TransactionResult> results = [.. answered, .. await RunTransactions(game, args, batch.Transactions[answered.Count..])];
        if (game.IsStored || game.Blob.Initialized)
        {
            game.Remember(new AnsweredBatch(batch.Guid, transactions, results));
            await game.Save();
            ledger.MarkGranted(batch.Transactions, results);
        }

        return new BatchResult
        {
            ResultType = Judge(results, isInStep),
            TransactionResults = results,
            Cas = game.Blob.Cas,
            ResultFlags = isInStep ? BatchResultFlags.None : BatchResultFlags.ClientCasValueDiffersFromFetchedBlob,
        };
    }

    private async Task<List<TransactionResult>> RunTransactions(LocalGame game, BatchEndpointArgs args, List<Transaction?> transactions)
    {
        context.PrimaryPid.Value = game.Player;
        context.DeviceId.Value = args.DeviceId;
        context.ProtoExpressionEvalContext.PlayerBlob = game.Blob;
        var log = new OperationLog();
        var processor = new ServerTransactionProcessor(game.Blob, args.ChecksumMismatchExpected);
        using var operation = new OperationContext(
            OperationType.HandleBatchEndpoint, log, context, processor, c => new BlobContext(c, game.Blob));
        foreach (var transaction in transactions)
        {
            await (transaction?.RequestData(operation) ?? Task.CompletedTask);
        }

        await operation.FetchRequestedData();
        var results = await processor.ProcessAsync(operation, transactions, game.Blob.ComputeChecksum(), stopOnFailure: false, backup);
        await operation.BlobContext.WriteOtherBlobs(storage);
        log.MakeLogCall(Log<LocalGameServer>.Instance);
        return results;
    }

    private static BatchResultType Judge(List<TransactionResult> results, bool isInStep) =>
        results.Exists(HasMismatch) ? isInStep ? BatchResultType.Desync : BatchResultType.ChecksumMismatchDueToCasDifference
        : results.Exists(static r => r.ResultType != TransactionResultType.Success) ? BatchResultType.TransactionFailure
        : BatchResultType.Success;

    private static bool HasMismatch(TransactionResult result) =>
        (result.ResultFlags & (TransactionResultFlags.ChecksumAtBeginningFail | TransactionResultFlags.ChecksumAtEndFail)) != 0;
}
