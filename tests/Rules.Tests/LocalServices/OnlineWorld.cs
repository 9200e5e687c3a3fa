using Rules.Tests.Player;
using Rules.Tests.Transactions;
using Quarn.Core.Util;
using Quarn.Game.CrashReporting;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Storage;
using TransactionSystem.Hooks;

namespace Rules.Tests.LocalServices;

/// <summary>A device and the game server, each with a disk of its own, and nothing but texts between them.</summary>
internal sealed class OnlineWorld
{
    public const string DeviceFolder = "/device";
    public const string ServerFolder = "/server";
    public const string Endpoint = "spirefold-test";

    public static readonly Pid Player = new(42);

    private readonly Func<ProtoDatabase> createDatabase;
    private readonly bool allowCheats;

    public OnlineWorld(bool allowCheats = false, params (string Id, ProtoData Record)[] records)
        : this(() => PlayerTestData.CreateDatabase(records), allowCheats)
    {
    }

    public OnlineWorld(Func<ProtoDatabase> createDatabase, bool allowCheats = false)
    {
        (this.createDatabase, this.allowCheats) = (createDatabase, allowCheats);
        Start();
    }

    /// <summary>The device's clock.</summary>
    public FixedTimeContext Time { get; } = new() { Now = PlayerTestData.Now };

    /// <summary>The same, unless a test gives the server a clock of its own. It counts from the next start.</summary>
    public FixedTimeContext ServerTime
    {
        get => field ?? Time;
        init;
    }

    public IFileSystem DeviceDisk { get; init; } = new FileSystemInMemory();

    public IFileSystem ServerDisk { get; init; } = new FileSystemInMemory();

    /// <summary>Everybody who ever signed in, and whose account is not lost.</summary>
    public HashSet<Pid> Accounts { get; } = [];

    /// <summary>Answers in the server's place, from the next start on.</summary>
    public IEndpointCaller? Caller { get; set; }

    /// <summary>What can be bought for real money, from the next start on.</summary>
    public LocalShop? Shop { get; set; }

    public LocalStorage Storage { get; private set; } = null!;

    public LocalGameServer Server { get; private set; } = null!;

    public Spirefold.LocalServices Services { get; private set; } = null!;

    public DirectServiceClient Client { get; private set; } = null!;

    public ClientTransactionProcessor Processor { get; private set; } = null!;

    public PlayerBlob Blob => Processor.PrimaryPlayerBlob;

    /// <summary>The saved game as the server has it.</summary>
    public PlayerBlob ServerBlob => GetServerBlob(Player);

    /// <summary>A player who has just begun, and is in step with the server.</summary>
    public static async Task<OnlineWorld> WithNewPlayer(bool allowCheats = false, params (string Id, ProtoData Record)[] records)
    {
        var world = new OnlineWorld(allowCheats, records);
        await world.Load();
        await world.Commit(new NewPlayer(freshBlobsOnly: true, lootTableSeed: 5, world.Time.UtcNow));
        Assert.Equal(PushResultType.PushedAllChanges, (await world.Synchronize()).GetLastPush().ResultType);
        return world;
    }

    /// <summary>The program ends, and starts again with what is on the disks.</summary>
    public Task<StartupBlobLoadResult> Restart(
        LocalGameServerFault fault = LocalGameServerFault.None, MakeRetryChoiceHandler? askPlayer = null)
    {
        Start();
        Server.Fault = fault;
        return Load(askPlayer);
    }

    public Task<StartupBlobLoadResult> Load(MakeRetryChoiceHandler? askPlayer = null) => Processor.StartupBlobLoadAsync(askPlayer);

    public async Task<TransactionResult> Commit(Transaction transaction) => (await Processor.CommitAsync(transaction)).TransactionResult;

    public Task<SyncResult> Synchronize(bool alwaysPull = false) => Processor.SynchronizeAsync(new SyncOptions { AlwaysPull = alwaysPull });

    /// <summary>The program ends, and starts again with that player signed in.</summary>
    public Task<StartupBlobLoadResult> RestartAs(Pid player)
    {
        Start(player);
        return Load();
    }

    public void SignIn(Pid player)
    {
        Accounts.Add(player);
        Client.Token = Services.SignIn(player);
        Processor.Context.PrimaryPid.Value = player;
    }

    /// <summary>Has the server run a single transaction, past the device's queue.</summary>
    public async Task<TransactionResult> Send(Transaction transaction)
    {
        var batch = new TransactionBatch([transaction], "0");
        var answer = await new ServiceClientEndpointCaller(Client, Endpoint).CallBatchEndpointAsync(
            Player, new BatchEndpointArgs { Batch = batch, DeviceId = 7 });
        return Assert.Single(answer.BatchResult!.TransactionResults);
    }

    public PlayerBlob GetServerBlob(Pid player)
    {
        var blob = new PlayerBlob(Blob.ProtoDB, null);
        blob.HandleFetchResult(Storage.GetBlob(new BlobId(player, PlayerBlob.kBlobName), BlobType.Regular).Result);
        return blob;
    }

    private void Start() => Start(Player);

    private void Start(Pid player)
    {
        Storage = new LocalStorage(new LocalStorageFiles(ServerFolder, ServerDisk));
        Server = new LocalGameServer(Endpoint, createDatabase(), Storage, ServerTime, allowCheats);
        Services = new Spirefold.LocalServices(Server, Storage, Shop);
        Client = new DirectServiceClient(Services, "");

        var database = createDatabase();
        database.LoadCustom(static d =>
        {
            // Unless a test wants the files written beside its frames.
            d.Data.TryAdd("ctp_disable_background_thread", new ProtoSetting("ctp_disable_background_thread", "1"));
            return true;
        });
        var patcher = BrindlePatcherSetup.Create(database);
        var files = new SaveFiles(DeviceFolder, DeviceDisk, new PlayerBlob(database, patcher));
        var context = new TransactionContext(
            new Observable<Pid>(player),
            new Observable<long>(7),
            "1",
            database,
            patcher,
            new ProtoExpressionBaseEvalContext(null, null, database),
            new TestServices { Storage = new StorageContainerPackage(new StorageService(Client, Client.Settings)) },
            ClientServerType.Client,
            Time)
        {
            AllowCheats = allowCheats,
        };
        Processor = new ClientTransactionProcessor(
            context,
            Caller ?? new ServiceClientEndpointCaller(Client, Endpoint),
            new TransactionBatcher(files.Batches, patcher) { MaxTransactionsPerBatch = 5 },
            files,
            null,
            null,
            new CrashReporterNoOp());
        Server.FindDeviceGame = () => Processor.OfferedGame;
        Processor.HasAccount = Accounts.Contains;
        SignIn(player);
        Processor.RegisterProcessHook(new TransactionProcessorHookStats());
        Processor.RegisterProcessHook(new TransactionProcessorHookQuestCurrency());
    }
}
