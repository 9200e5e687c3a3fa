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
/// through <see cref="Instance"/> while it is made.
/// </summary>
public sealed partial class ModelRoot : IDisposable
{
    private static readonly PerHost<ModelRoot?> Current = new(static () => null);

    private readonly ClientPackages clientPackages;
    private readonly DataFlowAction applyVariantsAction;
    private bool isDisposed;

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
        TimeContext = new DefaultTimeContext();

        PrefabPool = new MultiPoolPrefab(new SceneObject("PrefabPool"));
        PrefabPoolPath = new MultiPoolPrefabPath(PrefabPool);
        PropertyBlock = new PropertyBlock();
        SceneTransitionHelper = sceneTransitionHelper;
        SimulationScheduler = new EngineSimulationTimeScheduler();
        RealtimeScheduler = new StopwatchScheduler(startImmediately: true);
        Patcher = BrindlePatcherSetup.Create(protoDB);
        LocalPlayerInfo = new LocalPlayerInfo(clientPackages.Pid, clientPackages.AuthCredentialsDeviceId, protoDB, Patcher, clientPackages);
        LocalPlayerInfo.DeviceId.ChangedValue += DeviceId_ChangedValue;

        LoadingScreenSystem = loadingScreenSystem;
        TweenHelper = tweenHelper;
        SoundSystem = new SoundSystem(protoDB, performanceSystem);
        GameSounds = new GameSounds(SoundSystem, protoDB);
        FrameRateSystem = frameRateSystem;
        PerformanceSystem = performanceSystem;
        PlayerSummaries = new PlayerSummaryCache(clientPackages.Storage.Service, protoDB, TimeContext);

        FTUESystem = new FTUESystem(protoDB);
        WalletTotalsHelper = new ModelRootWalletTotalsHelper(this);
        NotificationManager = new NotificationManager<NotificationHelper.NotificationType>(this);

        var saveFiles = new SaveFiles(Path.Combine(DataFolder.Path, QuarnConstants.AppId), new DeviceFileSystem(), LocalPlayerInfo.Blob);
        TransactionContext = CreateTransactionContext();
        NextRequiredSyncTimeMonitor = new NextRequiredSyncTimeMonitor(protoDB, TimeContext);
        TransactionProcessor = new ClientTransactionProcessor(
            TransactionContext,
            InitPVXServer(),
            new TransactionBatcher(saveFiles.Batches, Patcher) { MaxTransactionsPerBatch = GetMaxTransactions() },
            saveFiles,
            null,
            new CompositeOperationCompleteHandler { OperationCompleteHandlers = { NextRequiredSyncTimeMonitor } },
            clientPackages.CrashReporter);
        TransactionProcessor.RegisterProcessHook(new TransactionProcessorHookStats());
        TransactionProcessor.RegisterProcessHook(new TransactionProcessorHookQuestCurrency());
        ProtoDB.Changed += HandleProtoDBChanged;
        loadReport.RecordStart("ApplyVariants");
        applyVariantsAction = new DataFlowAction(() => ApplyVariants(TransactionProcessor.Variants.Value), invokeNow: true, TransactionProcessor.Variants);
        loadReport.RecordEnd("ApplyVariants");

        GameFacebookWrapper = new GameFacebookWrapper(facebookWrapper);
        SocialManager = new SocialManager(GameFacebookWrapper);
        InAppPurchaseManager = iapManager;
        InAppPurchaseManager.Initialize(TimeContext, TransactionProcessor, LocalPlayerInfo);
        ChatManager = new ChatManager(LocalPlayerInfo.Pid, clientPackages.Conversation?.Service);
        PlayerNameCache = new PlayerNameCache(TimeContext);
        MinigameSystem = new MinigameSystem(TimeContext);
    }

    /// <summary>The running game. Ask <see cref="InstanceOrNull"/> where there may be none.</summary>
    public static ModelRoot Instance => InstanceOrNull ?? throw new InvalidOperationException("The game's systems have not been made yet.");

    public static ModelRoot? InstanceOrNull => Current.Value;

    public IProtoDatabase ProtoDB { get; }

    public IPatcher Patcher { get; }

    public SceneTransitionHelper SceneTransitionHelper { get; }

    public LocalPlayerInfo LocalPlayerInfo { get; }

    public LoadingScreenSystem LoadingScreenSystem { get; }

    public TweenHelper TweenHelper { get; }

    public SoundSystem SoundSystem { get; }

    public GameSounds GameSounds { get; }

    public FTUESystem FTUESystem { get; }

    public FrameRateSystem FrameRateSystem { get; }

    public PerformanceSystem PerformanceSystem { get; }

    public LoggerBase Logger { get; }

    public TransactionContext TransactionContext { get; }

    public ClientTransactionProcessor TransactionProcessor { get; }

    public EngineSimulationTimeScheduler SimulationScheduler { get; }

    public StopwatchScheduler RealtimeScheduler { get; }

    public ModelRootWalletTotalsHelper WalletTotalsHelper { get; }

    public NotificationManager<NotificationHelper.NotificationType> NotificationManager { get; }

    public NetStatusBase NetStatus { get; }

    public DeviceInformation DeviceInformation { get; }

    public CsReportServiceBase? CsReport { get; }

    public InAppPurchaseManager InAppPurchaseManager { get; }

    public LoadingReport LoadReport { get; }

    public MultiPoolPrefab PrefabPool { get; }

    public MultiPoolPrefabPath PrefabPoolPath { get; }

    public PlayerSummaryCache PlayerSummaries { get; }

    public SocialManager SocialManager { get; }

    public FacebookWrapper FacebookWrapper { get; }

    public GameFacebookWrapper GameFacebookWrapper { get; }

    public ChatManager ChatManager { get; }

    public PlayerNameCache PlayerNameCache { get; }

    public MinigameSystem MinigameSystem { get; }

    /// <summary>A new player began in this run.</summary>
    public bool IsFirstLoad { get; private set; }

    public ITimeContext TimeContext { get; }

    public NextRequiredSyncTimeMonitor NextRequiredSyncTimeMonitor { get; }

    /// <summary>Shared by all who change a renderer's values: read into it, set, write back.</summary>
    public PropertyBlock PropertyBlock { get; }

    public void Dispose()
    {
        if (isDisposed)
        {
            return;
        }

        isDisposed = true;
        LocalPlayerInfo.DeviceId.ChangedValue -= DeviceId_ChangedValue;
        ProtoDB.Changed -= HandleProtoDBChanged;
        LocalPlayerInfo.Dispose();
        applyVariantsAction.Dispose();
        NotificationManager.Dispose();
        TransactionContext.Dispose();
        PerformanceSystem.Dispose();
        FTUESystem.Dispose();
        SocialManager.Dispose();
        GameFacebookWrapper.Dispose();
    }
}
