using Quarn.Authentication;
using Quarn.Core.Net;
using Quarn.Core.Platform;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.CsReport;
using Schedulers;
using Spirefold.Engine;
using TransactionSystem.Hooks;
using DeviceFileSystem = Quarn.Core.Util.FileSystem;

namespace Spirefold;

/// <summary>
/// The game: every system, made once a run in the order of the constructor, and handed what it needs. A system may reach those before it
/// through <see cref="Instance"/> while it is made. Each room declares its systems in a part of this class.
/// </summary>
public sealed partial class ModelRoot : IDisposable
{
    private static readonly PerHost<ModelRoot?> Current = new(static () => null);

    private readonly ClientPackages clientPackages = null!;
    private readonly DataFlowAction? applyVariantsAction;
    private bool isDisposed;

    /// <summary>For tests that need a few systems only, and name them.</summary>
    internal ModelRoot()
    {
    }

    public ModelRoot(
        LoggerBase logger,
        IProtoDatabase protoDB,
        ClientPackages clientPackages,
        TweenHelper tweenHelper,
        LoadingScreenSystem loadingScreenSystem,
        SceneTransitionHelper sceneTransitionHelper,
        PerformanceSystem performanceSystem,
        FrameRateSystem frameRateSystem,
        LoadingReport loadReport,
        FacebookWrapper facebookWrapper,
        InAppPurchaseManager iapManager)
    {
        Current.Value = this;
        this.clientPackages = clientPackages;
        FacebookWrapper = facebookWrapper;
        Logger = logger;
        ProtoDB = protoDB;
        NetStatus = clientPackages.Net.NetStatus;
        CsReport = clientPackages.CSReport?.Service;
        DeviceInformation = clientPackages.DeviceInformation;
        LoadReport = loadReport;
        TimeContext = EngineTimeContext.Instance;
        EngineTimeContext.Instance.Recall();

        OuterToDoList = new ToDoList(clientPackages.CrashReporter);
        InnerToDoList = new ToDoList(clientPackages.CrashReporter);
        PrefabPool = new MultiPoolPrefab(new SceneObject("PrefabPool"));
        PrefabPoolPath = new MultiPoolPrefabPath(PrefabPool);
        PropertyBlock = new PropertyBlock();
        SceneTransitionHelper = sceneTransitionHelper;
        SimulationScheduler = new EngineSimulationTimeScheduler();
        RealtimeScheduler = new StopwatchScheduler(startImmediately: true);
        Patcher = BrindlePatcherSetup.Create(protoDB);
        LocalPlayerInfo = new LocalPlayerInfo(clientPackages.Pid, clientPackages.AuthCredentialsDeviceId, protoDB, Patcher, clientPackages);
        LocalPlayerInfo.DeviceId.ChangedValue += DeviceId_ChangedValue;
        LocalPlayerInfo.Blob.MostRecentTransactionMap.CollectionModified += NoteTimePlayed;

        ExpressionEvalContext = new ProtoExpressionClientOnlyEvalContext(null, this);
        TransactionExpressionFunctionRegistry.RegisterFunctions(ExpressionEvalContext.FunctionTable);

        InputDisablerSystem = new InputDisablerSystem();
        DialogScrimSystem = new DialogScrimSystem(protoDB);
        BackButtonStack = new BackButtonStack(InputDisablerSystem);
        LoadingScreenSystem = loadingScreenSystem;
        TweenHelper = tweenHelper;
        SoundSystem = new SoundSystem(protoDB, performanceSystem);
        GameSounds = new GameSounds(SoundSystem, protoDB, sceneTransitionHelper, BackButtonStack, loadingScreenSystem);
        FrameRateSystem = frameRateSystem;
        PerformanceSystem = performanceSystem;
        PlayerSummaries = new PlayerSummaryCache(clientPackages.Storage.Service, protoDB, TimeContext);

        RealtimeTimeline = new Timeline();
        BogTimeline = new Timeline();
        var cityHost = new CityHost(this);
        City = new CitySystems(protoDB, cityHost);
        RoutingSystem = new RoutingSystem(GameboardModel, protoDB);
        CitySim = new CitySim(protoDB, cityHost, City, RoutingSystem);
        FTUESystem = new FTUESystem(protoDB);
        WalletTotalsHelper = new ModelRootWalletTotalsHelper(this);
        NotificationManager = new NotificationManager<NotificationHelper.NotificationType>(this);

        var gameData = clientPackages.DLCSystemCoordinator?.GetFileLoader<ProtoDBLoader>();
        var saveFiles = new SaveFiles(SaveFolder, new DeviceFileSystem(), LocalPlayerInfo.Blob);
        TransactionContext = CreateTransactionContext();
        NextRequiredSyncTimeMonitor = new NextRequiredSyncTimeMonitor(protoDB, TimeContext);
        TransactionProcessor = new ClientTransactionProcessor(
            TransactionContext,
            InitPVXServer(),
            new TransactionBatcher(saveFiles.Batches, Patcher) { MaxTransactionsPerBatch = GetMaxTransactions() },
            saveFiles,
            gameData?.ServerVersion,
            new CompositeOperationCompleteHandler { OperationCompleteHandlers = { NextRequiredSyncTimeMonitor } },
            clientPackages.CrashReporter);
        TransactionProcessor.HasAccount = player => clientPackages.Authentication.AccountStore.GetAccounts().Any(a => a.GameAccount?.PlayerId == player);
        if (!ServiceAddress.IsConfigured)
        {
            LocalHome.Instance.GameServer.FindDeviceGame = () => TransactionProcessor.OfferedGame;
        }

        TransactionProcessor.RegisterProcessHook(new TransactionProcessorHookStats());
        TransactionProcessor.RegisterProcessHook(new TransactionProcessorHookQuestCurrency());
        TransactionProcessor.RegisterProcessHook(new RefusedNameHook());
        TransactionProcessor.SaveFailed += TransactionProcessor_SaveFailed;
        ProtoDB.Changed += HandleProtoDBChanged;
        loadReport.RecordStart("ApplyVariants");
        applyVariantsAction = new DataFlowAction(
            () => ApplyVariants(TransactionProcessor.Variants.Value),
            invokeNow: true,
            TransactionProcessor.Variants,
            gameData?.ProtoDBLoadCount ?? new Observable<int>());
        loadReport.RecordEnd("ApplyVariants");

        GameFacebookWrapper = new GameFacebookWrapper(facebookWrapper);
        SocialManager = new SocialManager(GameFacebookWrapper);
        ComplianceHelper = new ComplianceHelper(this, clientPackages.ServicesCommon.Client);
        InAppPurchaseManager = iapManager;
        InAppPurchaseManager.Initialize(TimeContext, TransactionProcessor, LocalPlayerInfo);
        SessionStartStats = new SessionStartStats(this);
        clientPackages.FollowConsent(LocalPlayerInfo.Blob);
        Stats = new StatManager(LocalPlayerInfo);
        ChatManager = new ChatManager(LocalPlayerInfo.Pid, clientPackages.Conversation?.Service, clientPackages.Conversation?.Notifier, clientPackages.Vantle?.Client);
        PlayerNameCache = new PlayerNameCache(TimeContext);
        MinigameSystem = new MinigameSystem(TimeContext, GameboardModel, protoDB, RealtimeTimeline);
    }

    /// <summary>The running game. Ask <see cref="InstanceOrNull"/> where there may be none.</summary>
    public static ModelRoot Instance => InstanceOrNull ?? throw new InvalidOperationException("The game's systems have not been made yet.");

    public static ModelRoot? InstanceOrNull
    {
        get => Current.Value;
        internal set => Current.Value = value;
    }

    public static string SaveFolder => Path.Combine(DataFolder.Path, QuarnConstants.AppId);

    public IProtoDatabase ProtoDB { get; init; } = null!;

    public IPatcher Patcher { get; init; } = null!;

    public SceneTransitionHelper SceneTransitionHelper { get; init; } = null!;

    public LocalPlayerInfo LocalPlayerInfo { get; init; } = null!;

    public LoadingScreenSystem LoadingScreenSystem { get; init; } = null!;

    public TweenHelper TweenHelper { get; init; } = null!;

    public SoundSystem SoundSystem { get; init; } = null!;

    public GameSounds GameSounds { get; init; } = null!;

    public FTUESystem FTUESystem { get; init; } = null!;

    public FrameRateSystem FrameRateSystem { get; init; } = null!;

    public PerformanceSystem PerformanceSystem { get; init; } = null!;

    public LoggerBase Logger { get; init; } = null!;

    /// <summary>For expressions of the game data that look at the player's own game.</summary>
    public ProtoExpressionClientOnlyEvalContext ExpressionEvalContext { get; init; } = null!;

    public TransactionContext TransactionContext { get; init; } = null!;

    public ClientTransactionProcessor TransactionProcessor { get; init; } = null!;

    public EngineSimulationTimeScheduler SimulationScheduler { get; init; } = null!;

    public StopwatchScheduler RealtimeScheduler { get; init; } = null!;

    public ModelRootWalletTotalsHelper WalletTotalsHelper { get; init; } = null!;

    public NotificationManager<NotificationHelper.NotificationType> NotificationManager { get; init; } = null!;

    public NetStatusBase NetStatus { get; init; } = null!;

    public DeviceInformation DeviceInformation { get; init; } = null!;

    public CsReportServiceBase? CsReport { get; init; }

    public InAppPurchaseManager InAppPurchaseManager { get; init; } = null!;

    public LoadingReport LoadReport { get; init; } = null!;

    public MultiPoolPrefab PrefabPool { get; init; } = null!;

    public MultiPoolPrefabPath PrefabPoolPath { get; init; } = null!;

    public PlayerSummaryCache PlayerSummaries { get; init; } = null!;

    public SocialManager SocialManager { get; init; } = null!;

    public FacebookWrapper FacebookWrapper { get; init; } = null!;

    public GameFacebookWrapper GameFacebookWrapper { get; init; } = null!;

    public SessionStartStats SessionStartStats { get; init; } = null!;

    public StatManager Stats { get; init; } = null!;

    public ComplianceHelper ComplianceHelper { get; init; } = null!;

    public ChatManager ChatManager { get; init; } = null!;

    public PlayerNameCache PlayerNameCache { get; init; } = null!;

    public MinigameSystem MinigameSystem { get; internal set; } = null!;

    /// <summary>A new player began in this run.</summary>
    public bool IsFirstLoad { get; private set; }

    public ITimeContext TimeContext { get; init; } = null!;

    public NextRequiredSyncTimeMonitor NextRequiredSyncTimeMonitor { get; init; } = null!;

    /// <summary>Shared by all who change a renderer's values: read into it, set, write back.</summary>
    public PropertyBlock PropertyBlock { get; init; } = null!;

    public void Dispose()
    {
        if (isDisposed)
        {
            return;
        }

        isDisposed = true;
        OuterToDoList.End();
        InnerToDoList.End();
        TransactionProcessor.End();
        clientPackages.LoggedIn.Changed -= OnLoggedIn;
        LocalPlayerInfo.DeviceId.ChangedValue -= DeviceId_ChangedValue;
        ProtoDB.Changed -= HandleProtoDBChanged;
        LocalPlayerInfo.Dispose();
        applyVariantsAction?.Dispose();
        PlayerNameCache.Dispose();
        ChatManager.Dispose();
        NotificationManager.Dispose();
        TransactionContext.Dispose();
        GameSounds.Dispose();
        PerformanceSystem.Dispose();
        FTUESystem.Dispose();
        SocialManager.Dispose();
        GameFacebookWrapper.Dispose();
        ComplianceHelper.Dispose();
        SessionStartStats.Dispose();
        Stats.Dispose();
        City.Dispose();
    }
}
