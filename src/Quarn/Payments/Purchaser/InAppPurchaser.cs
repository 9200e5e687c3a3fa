/*
 * Builds and holds the parts a purchase relies on: the repository of stored requests, the
 * platform's store, the session id and the two retry helpers. The factory methods turn a bundled
 * or given catalog text into an initial catalog and pass it to the constructor, which starts store
 * initialization and a product download without waiting for either. InitializeStore makes one
 * attempt, storeInitRetryer repeats it, and BeginStoreInitialization puts the final outcome into
 * StoreInitTask. Purchases wait on that task, or on storeRefusal, which ends their wait early when
 * the store reports that it is not supported.
 */
using System.Globalization;
using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Track;
using Spirefold.Engine;

namespace Quarn.Payments.IAP.Impl;

/// <summary>Buys in the platform's store, and has each purchase checked by the purchase service. All of it runs on one thread.</summary>
public sealed partial class InAppPurchaser : InAppPurchaserBase
{
    private const string DefaultCatalogDirectory = "IAP";
    private const string SessionIdPrefix = "s-";

    /// <summary>
    /// Static, and read by Store on each access, so setting an override redirects purchasers that
    /// already exist.
    /// </summary>
    private static readonly PerHost<StoreBase?> overrideStore = new();

    private readonly CatalogServiceBase catalogService;
    private readonly InAppPurchaseServiceBase inAppPurchaseService;
    private readonly TrackServiceBase trackService;
    private readonly InAppPurchaseSettings settings;
    private readonly CatalogSerializerBase catalogSerializer;
    private readonly ServiceClientBase? serviceClient;
    private readonly IPassthroughDataRepository passthroughDataRepository;
    private readonly StoreBase store;
    private readonly RetryHelper<Result> storeInitRetryer;
    private readonly RetryHelper<Result> transactionCompleteRetryer;
    /// <summary>
    /// Completed once, after the last attempt, with an error result rather than an exception on
    /// failure. It cannot be reset, so a final failure lasts for the life of this purchaser.
    /// </summary>
    private readonly TaskCompletionSource<Result> storeInitTaskCompletionSource = new();
    /// <summary>
    /// Ends the wait of purchases pending when the store answers NotSupported. Each such answer
    /// uses up one source and leaves a new one for later purchases.
    /// </summary>
    private TaskCompletionSource storeRefusal = new();
    private bool isDisposed;

    /// <param name="initialCatalog">What is for sale until the first download; null when the program brings no catalog.</param>
    /// <param name="serviceClient">The store opens when it has a signed-in player.</param>
    /// <param name="fileSystem">Where requests are kept; the disk when none is given.</param>
    public InAppPurchaser(
        CatalogServiceBase catalogService,
        InAppPurchaseServiceBase inAppPurchaseService,
        TrackServiceBase trackService,
        InAppPurchaseSettings settings,
        CatalogSerializerBase catalogSerializer,
        PreferencesBase prefs,
        CachedCatalog? initialCatalog,
        ServiceClientBase? serviceClient,
        IFileSystem? fileSystem = null)
    {
        (this.catalogService, this.inAppPurchaseService, this.trackService) = (catalogService, inAppPurchaseService, trackService);
        (this.settings, this.catalogSerializer, this.serviceClient) = (settings, catalogSerializer, serviceClient);
        // Can already carry the session id, because property initializers run before the
        // constructor body.
        Count("initialize", "started", InAppPurchaseService.Version, settings.GameVersion);
        ChooseCatalog(initialCatalog);
        // Comes before CreateStore, which hands the repository to the store.
        passthroughDataRepository = OpenRepository(prefs, fileSystem);
        store = CreateStore();
        transactionCompleteRetryer = new RetryHelper<Result>(
            CompleteTransaction,
            settings.CompleteTransactionMaxRetries,
            settings.CompleteTransactionRetryInitialDelay,
            settings.CompleteTransactionRetryIntervalMultiplier,
            settings.CompleteTransactionMaxRetryDelay,
            Log<InAppPurchaser>.Instance,
            settings.ThreadDispatcher);
        // Has to exist before InitializeStoreWhenSignedIn, which runs it at once when there is no
        // service client.
        storeInitRetryer = new RetryHelper<Result>(
            InitializeStore,
            settings.StoreInitMaxRetries,
            settings.StoreInitRetryInitialDelay,
            settings.StoreInitRetryIntervalMultiplier,
            settings.StoreInitMaxRetryDelay,
            Log<InAppPurchaser>.Instance,
            settings.ThreadDispatcher);
        InitializeStoreWhenSignedIn();
        (WebCurrency, WebLocale) = (settings.InitialWebCurrency, settings.InitialWebLocale);
        // Not awaited: a constructor cannot wait, and a failed download only ends up in the log.
        FetchProducts().LogIfAnyErrors(Log<InAppPurchaser>.Instance, nameof(FetchProducts));
    }

    public override event EventHandler<PurchaseWarningEventArgs>? PurchaseWarningOccurred;

    public override event EventHandler<PurchaseCompleteEventArgs>? PurchaseCompleted;

    public override event EventHandler<PurchaseFailedEventArgs>? PurchaseFailed;

    public override event EventHandler<PurchaseCanceledEventArgs>? PurchaseCancelled;

    public override event EventHandler<PurchasePendingEventArgs>? PurchasePending;

    public override event EventHandler<PurchaseRestoredEventArgs>? PurchaseRestored;

    public override event EventHandler<PurchasePendingApprovalEventArgs>? PurchasePendingApprovalOccurred;

    /// <summary>Takes the place of the platform's store.</summary>
    public static StoreBase? OverrideStore
    {
        get => overrideStore.Value;
        set => overrideStore.Value = value;
    }

    public StoreBase Store => OverrideStore ?? store;

    /// <summary>
    /// Starts empty rather than null, so reading before a catalog arrives finds nothing instead of
    /// failing.
    /// </summary>
    public override IReadOnlyList<PurchasableItem> PurchasableItems { get; protected set; } = [];

    public override IReadOnlyDictionary<string, PurchasableItem> PurchasableItemsByProductCode { get; protected set; } =
        new Dictionary<string, PurchasableItem>();

    public override IReadOnlyDictionary<string, PurchasableItem> PurchasableItemsByProductId { get; protected set; } =
        new Dictionary<string, PurchasableItem>();

    public override IReadOnlyDictionary<string, object?>? SubscriptionIntroductoryPricingEligibility { get; protected set; }

    /// <summary>
    /// New for each purchaser: "s-" and a random GUID. Count sends it as the attribute.
    /// </summary>
    public override string SessionId { get; protected set; } = SessionIdPrefix + Guid.NewGuid();

    private Task<Result> StoreInitTask => storeInitTaskCompletionSource.Task;

    /// <summary>With the catalog that came with the program.</summary>
    /// <param name="directory">Where it lies; "IAP" when null.</param>
    /// <param name="findResource">Null for the program's own resources.</param>
    public static InAppPurchaser CreateWithCatalogFromFile(
        CatalogServiceBase catalogService,
        InAppPurchaseServiceBase inAppPurchaseService,
        TrackServiceBase trackService,
        InAppPurchaseSettings settings,
        CatalogSerializerBase catalogSerializer,
        PreferencesBase prefs,
        string? directory,
        ServiceClientBase? serviceClient,
        Func<string, string?>? findResource = null,
        IFileSystem? fileSystem = null)
    {
        Log<InAppPurchaser>.Trace("Entered InAppPurchaser.CreateWithCatalogFromFile() directory = {0}", directory);
        // No extension is added: for a GameSku of "abc" and no directory the path is "IAP/abc".
        var path = $"{directory ?? DefaultCatalogDirectory}/{settings.GameSku}";
        var text = (findResource ?? FindResource)(path);
        // A resource that is missing and one that is empty end alike: the purchaser is built with
        // no initial catalog.
        if (string.IsNullOrEmpty(text))
        {
            Log<InAppPurchaser>.Warn(
                "Could not load catalog at {0} - file present, but empty.  Make sure this file exists or your build process downloads the catalog here.  Continuing initialization with no catalog",
                path);
            return new InAppPurchaser(
                catalogService, inAppPurchaseService, trackService, settings, catalogSerializer, prefs, null, serviceClient, fileSystem);
        }

        Log<InAppPurchaser>.Info("Loaded catalog at {0} with contents: {1}", path, text);
        return CreateWithCatalogJSON(
            catalogService, inAppPurchaseService, trackService, settings, catalogSerializer, prefs, text, serviceClient, fileSystem);
    }

    /// <summary>
    /// Text that cannot be parsed does not stop construction; it is logged, and the purchaser
    /// starts with a null catalog.
    /// </summary>
    public static InAppPurchaser CreateWithCatalogJSON(
        CatalogServiceBase catalogService,
        InAppPurchaseServiceBase inAppPurchaseService,
        TrackServiceBase trackService,
        InAppPurchaseSettings settings,
        CatalogSerializerBase catalogSerializer,
        PreferencesBase prefs,
        string catalogJson,
        ServiceClientBase? serviceClient,
        IFileSystem? fileSystem = null)
    {
        Log<InAppPurchaser>.Trace("Entered InAppPurchaser.CreateWithCatalogJSON() catalogJson = {0}", catalogJson);
        var parsed = catalogService.ParseProducts(catalogJson, null);
        CachedCatalog? initialCatalog = null;
        if (parsed.IsSuccessful)
        {
            Log<InAppPurchaser>.Info("Found {0} items in the initial catalog JSON.", parsed.CatalogProducts.Count);
            initialCatalog = new CachedCatalog([.. parsed.CatalogProducts.Select(static product => new PurchasableItem(product, null))], parsed.CatalogTimestamp);
        }
        else
        {
            Log<InAppPurchaser>.Warn("[CreateWithCatalogJSON]" + parsed.ErrorInfo.Message);
        }

        return new InAppPurchaser(
            catalogService, inAppPurchaseService, trackService, settings, catalogSerializer, prefs, initialCatalog, serviceClient, fileSystem);
    }

    /// <summary>A text that came with the program.</summary>
    public static string? FindResource(string path) => BuiltInAssets.Load<TextAsset>(path)?.Text;

    public IPassthroughDataRepository GetPassthroughDataRepository() => passthroughDataRepository;

    /// <summary>
    /// A resume before the store is ready is dropped, not kept for later.
    /// </summary>
    public override void OnResume()
    {
        Log<InAppPurchaser>.Trace("Entered InAppPurchaser.OnResume()");
        if (IsStoreInitialized)
        {
            Store.OnResume();
        }
    }

    public override void Dispose()
    {
        if (isDisposed)
        {
            return;
        }

        // Set before the teardown, so a nested call returns at once and Purchase turns requests
        // away while the parts are being released.
        isDisposed = true;
        CancelRefresh();
        Store.TransactionFactory.Dispose();
        Store.Dispose();
    }

    /// <summary>
    /// Both conditions are needed, because a final failure also completes the task normally, with
    /// an error result. False while initialization is still under way.
    /// </summary>
    private bool IsStoreInitialized => StoreInitTask is { IsCompletedSuccessfully: true, Result.IsSuccessful: true };

    private PassthroughDataRepository OpenRepository(PreferencesBase prefs, IFileSystem? fileSystem)
    {
        if (!FileIOService.IsSupported)
        {
            Preconditions.True(PreferencesIOService.IsSupported, "preferences");
        }

        IOServiceBase ioService = FileIOService.IsSupported ? new FileIOService(fileSystem: fileSystem) : new PreferencesIOService(prefs);
        // The key has to match the chosen service, as the legacy serializer is given that same
        // service: a file name for files, a preferences key for preferences.
        var legacyKey = FileIOService.IsSupported ? settings.PurchaseRequestsFileName : settings.PurchaseRequestsPreferencesKey;
        return new PassthroughDataRepository(
            ioService, settings.PassthroughDataRepositoryFileKey, new PurchaseRequestLegacySerializer(ioService, legacyKey));
    }

    /// <summary>
    /// Runs inside the constructor, so the store receives this purchaser before the retry helpers
    /// are assigned and must not cause their use while it is being built.
    /// </summary>
    private StoreBase CreateStore()
    {
        Log<InAppPurchaser>.Trace("Entered InAppPurchaser.CreateStore()");
        var choice = settings.DetermineStore();
        switch (choice)
        {
            case IAP.Store.Apple:
                return new IOSStore(this, inAppPurchaseService, settings, passthroughDataRepository, trackService, new AppleStoreAdapter());
            case IAP.Store.GooglePlay:
                return new GooglePlayStore(this, inAppPurchaseService, settings, passthroughDataRepository, trackService);
            case IAP.Store.Amazon:
                return new AmazonStore(this, inAppPurchaseService, settings, passthroughDataRepository, trackService);
            // Facebook and Stripe get no store of their own: the error is logged and the
            // simulation below is used.
            case IAP.Store.Facebook or IAP.Store.Stripe:
                Log<InAppPurchaser>.Error("Unable to reflect {0}Store, returning SimulationStore", choice);
                break;
            // Microsoft and Simulator match no case, so they reach the simulation without an error
            // in the log; the remaining values are reported first.
            case not (IAP.Store.Microsoft or IAP.Store.Simulator):
                Log<InAppPurchaser>.Error("Unsupported store {0}, returning SimulationStore", choice);
                break;
        }

        return new SimulationStore(this, inAppPurchaseService, settings, passthroughDataRepository, trackService);
    }

    /// <summary>
    /// Without a service client the start is immediate. With one, it waits for readiness and needs
    /// a signed-in player; if either is lacking, nothing here completes StoreInitTask, and a
    /// purchase forces a retry once the player has signed in.
    /// </summary>
    private void InitializeStoreWhenSignedIn()
    {
        if (serviceClient is null)
        {
            Log<InAppPurchaser>.Warn("serviceClient is null. InAppPurchaser might initialize incorrectly.");
            BeginStoreInitialization();
            return;
        }

        serviceClient.WaitForReady().Callback(ready =>
        {
            Log<InAppPurchaser>.Trace("Entered InAppPurchaser serviceClient.WaitForReady() callback");
            if (ready.IsFaulted)
            {
                Log<InAppPurchaser>.Error(ready.Exception!.InnerException, "Faulted while waiting for services to become available.");
            }
            else if (serviceClient.HasUserAuth)
            {
                BeginStoreInitialization();
            }
            else
            {
                Log<InAppPurchaser>.Error("Services became available but the user has not been authenticated.");
            }
        });
    }

    private void BeginStoreInitialization()
    {
        Log<InAppPurchaser>.Trace("Entered InAppPurchaser.BeginStoreInitialization()");
        Count("initialize", "store_started", InAppPurchaseService.Version, settings.GameVersion);
        storeInitRetryer.RunTask().Callback(ended =>
        {
            if (ended.IsCompletedSuccessfully && ended.Result.IsSuccessful)
            {
                storeInitTaskCompletionSource.SetResult(Result.Success());
                return;
            }

            // Comes on top of the failed count that InitializeStore sends for each attempt; "Max
            // retries" marks the final one.
            Count("initialize", "failed", InAppPurchaseService.Version, settings.GameVersion, "Max retries");
            Log<InAppPurchaser>.Error(
                "Begin store initialization failed, result={0} code=initialization_failed category=native_plugin_failed", Describe(ended));
            // An error result, not an exception: PurchaseInternal then sees a wait that ended well
            // and reports a failed store instead of a timeout.
            storeInitTaskCompletionSource.SetResult(Result.Error(null, "store initization failed"));
        });
    }

    /// <summary>
    /// One attempt. An unsuccessful result or an exception goes back to storeInitRetryer, which
    /// decides whether to try again.
    /// </summary>
    private async Task<Result> InitializeStore()
    {
        Log<InAppPurchaser>.Trace("Entered InAppPurchaser.InitializeStore()");
        var initialization = Store.Initialize();
        // Waits without throwing, so the failure can be counted and logged first.
        await initialization.Callback(static _ => { });
        if (!initialization.IsCompletedSuccessfully)
        {
            var exception = initialization.Exception?.InnerException;
            Count("initialize", "failed", InAppPurchaseService.Version, settings.GameVersion, exception?.Message ?? "cancelled");
            Log<InAppPurchaser>.Warn(exception, $"InitializeStore {(exception is null ? "canceled" : "faulted")}, code=initialization_failed");
            // The task has already ended, so this throws its exception or cancellation on to the
            // retry helper.
            return await initialization;
        }

        var result = initialization.Result;
        if (result.IsSuccessful)
        {
            Count("initialize", "succeed", InAppPurchaseService.Version, settings.GameVersion);
            if (Store.CanAccessInflightPurchases)
            {
                Store.PruneNonInflightPassthroughData();
            }

            Store.PostInitialize();
            return result;
        }

        Count("initialize", "failed", InAppPurchaseService.Version, settings.GameVersion, result.ErrorInfo.Message);
        Log<InAppPurchaser>.Warn(
            "InitializeStore unsuccessful, result={0} code=initialization_failed category=native_plugin_failed", result.ErrorInfo.Message);
        // Only this error releases waiting purchases early. Other errors leave them waiting for a
        // later attempt, the final outcome or their timeout.
        if (result.ErrorInfo.Error is StoreInitError.NotSupported)
        {
            // The new source must be in place before SetResult, which may run the waiting code
            // synchronously. A purchase begun from there would otherwise pick up the finished
            // source and fail without a wait.
            var refusal = storeRefusal;
            storeRefusal = new TaskCompletionSource();
            refusal.SetResult();
        }

        return result;
    }

    /// <summary>How a task with a result went wrong.</summary>
    private static string? Describe(Task<Result> task) =>
        task.IsFaulted ? task.Exception!.InnerException!.ToString() : task.IsCanceled ? "Canceled" : task.Result.ToString();

    /// <summary>
    /// Sends the session id as attribute, where CountPurchase sends the request id. The start of a
    /// purchaser gives initialize, started, the service version, the game version and no genus.
    /// </summary>
    private void Count(string kingdom, string phylum, string? @class = null, string? family = null, string? genus = null) =>
        trackService.CountPurchase(new Taxonomy(kingdom, phylum, @class, family, genus), SessionId);

    /// <summary>
    /// Invariant, so the text does not change with the device's regional settings.
    /// </summary>
    private static string ToText(int number) => number.ToString(CultureInfo.InvariantCulture);
}
