/*
 * Holds the configuration of purchases and works out from it which store is active, what the
 * catalog is called and where it lies. Values are set on a Builder, whose Build copies them into a
 * plain settings object. Some setters pass through Change, which logs a warning when the object is
 * not a Builder, yet still stores the value. Store is worked out anew at each read, and GameSku,
 * CatalogFile and CatalogUrl build on it in that order, so a change of store or label reaches all
 * three.
 */
using System.Runtime.CompilerServices;
using Quarn.Core.Platform;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Payments.IAP.Impl;
using Environment = Quarn.Payments.IAP.Impl.Environment;

namespace Quarn.Payments.IAP;

/// <summary>All settings of the purchases. Made with a <see cref="Builder"/>, and then only read.</summary>
public record InAppPurchaseSettings
{
    private static readonly TimeSpan Second = TimeSpan.FromSeconds(1);
    private static readonly TimeSpan Minute = TimeSpan.FromMinutes(1);

    /// <summary>
    /// Also serves as the list of known stores: a store without an entry makes GetStoreName throw,
    /// and the mobile check log an error. The names go into GameSku and so into the catalog's
    /// address; changing one makes the game look for another catalog.
    /// </summary>
    private static readonly Dictionary<Store, string> StoreNames = new()
    {
        [Store.Apple] = "apple",
        [Store.GooglePlay] = "google_play",
        [Store.Amazon] = "amazon",
        [Store.Facebook] = "facebook",
        [Store.Microsoft] = "microsoft",
        [Store.Simulator] = "simulator",
        [Store.Stripe] = "stripe",
    };

    /// <summary>
    /// Protected, so that other code has to start from a Builder.
    /// </summary>
    protected InAppPurchaseSettings()
    {
    }

    public Environment Environment { get; set => field = Change(value); }

    /// <summary>
    /// Counts only in the Local environment; when null or empty, CatalogUrl uses CatalogHost there
    /// too.
    /// </summary>
    public string? LocalEnvironmentIp { get; init; } = "127.0.0.1";

    /// <summary>Signs the catalog. Never log it.</summary>
    public string? ClientSharedKey { get; set => field = Change(value); }

    public string? GameVersion { get; set => field = Change(value); }

    /// <summary>With it the store's plug-in checks what the store signs.</summary>
    public string? GooglePublicKey { get; set => field = Change(value); }

    public string? DeveloperNamespace { get; set => field = Change(value); }

    public string? FacebookAppId { get; set => field = Change(value); }

    public string? StripeAppId => null;

    public string? QuarnAppId { get; set => field = Change(value); }

    /// <summary>
    /// Wins over the device's platform in DetermineStore; null leaves the choice to the device.
    /// </summary>
    public AndroidStore? AndroidStoreOverride { get; init; }

    public WebStore? WebStoreOverride { get; init; }

    /// <summary>Stores get a digest of the player's id, to find who buys with stolen money.</summary>
    public bool DetectIrregularActivity { get; init; } = true;

    public string? GameSkuLabel { get; init; }

    public bool IsMultiSku { get; init; }

    public bool UseUniversalCatalog { get; set => field = Change(value); }

    /// <summary>
    /// The default is written straight to the field, not through the setter, so it causes no
    /// warning. With null, GetStoredFiles leaves the catalog out.
    /// </summary>
    public string? CachedCatalogFilePath { get; set => field = Change(value); } = GetCachedCatalogDefaultPath();

    public string CachedCatalogPreferencesKey { get; set => field = Change(value); } = "IAPCatalogCache";

    public string PurchaseRequestsPreferencesKey { get; init; } = "IAPPurchaseRequestsCache";

    public string PurchaseRequestsFileName { get; init; } = "purchase_requests.json";

    public string PassthroughDataRepositoryFileKey { get; init; } = "passthrough_data_repository";

    /// <summary>How long a purchase waits for the store.</summary>
    public TimeSpan StoreInitTimeout { get; init; } = 15 * Second;

    public TimeSpan StoreFetchProductsTimeout { get; init; } = 10 * Second;

    public TimeSpan CatalogTimeout { get; init; } = 10 * Second;

    public TimeSpan StoreCatalogTimeout { get; set => field = Change(value); } = 10 * Second;

    public TimeSpan RefreshCatalogDelay { get; set => field = Change(value); } = 5 * Minute;

    public int CatalogMaxRetries { get; init; } = 3;

    public TimeSpan CatalogRetryInitialDelay { get; init; } = Second;

    public double CatalogRetryIntervalMultiplier { get; init; } = 2;

    public TimeSpan CatalogMaxRetryDelay { get; init; } = Second;

    public int StoreCatalogMaxRetries { get; set => field = Change(value); } = 3;

    public TimeSpan StoreCatalogRetryInitialDelay { get; set => field = Change(value); } = 5 * Second;

    public double StoreCatalogRetryIntervalMultiplier { get; set => field = Change(value); } = 2;

    public TimeSpan StoreCatalogMaxRetryDelay { get; set => field = Change(value); } = Minute;

    /// <summary>
    /// In effect there is no limit to the retries.
    /// </summary>
    public int StoreInitMaxRetries { get; init; } = int.MaxValue;

    public TimeSpan StoreInitRetryInitialDelay { get; set => field = Change(value); } = Second;

    public double StoreInitRetryIntervalMultiplier { get; set => field = Change(value); } = 2;

    public TimeSpan StoreInitMaxRetryDelay { get; set => field = Change(value); } = 5 * Minute;

    public int SubscriptionIntroPricingEligibilityMaxRetry { get; init; } = 2;

    public TimeSpan SubscriptionIntroPricingEligibilityInitialDelay { get; init; } = 5 * Second;

    public double SubscriptionIntroPricingEligibilityIntervalMultiplier { get; init; } = 2;

    public TimeSpan SubscriptionIntroPricingEligibilityMaxRetryDelay { get; init; } = 10 * Second;

    /// <summary>Receipts are sent for a little more than eight hours; what is paid then comes again with the next start.</summary>
    public int TransactionMaxRetries { get; init; } = 100;

    /// <summary>
    /// Doubled each time up to the cap, the waits are 1, 2 and 4 minutes, then 5 each: 100 retries
    /// take 7 + 97 × 5 = 492 minutes. Whoever changes one of these four values changes that span.
    /// </summary>
    public TimeSpan TransactionRetryInitialDelay { get; init; } = Minute;

    public double TransactionRetryIntervalMultiplier { get; init; } = 2;

    public TimeSpan TransactionMaxRetryDelay { get; init; } = 5 * Minute;

    public int MakeWebPurchaseMaxRetries { get; init; } = 3;

    public TimeSpan MakeWebPurchaseInitialDelay { get; init; } = Second;

    public double MakeWebPurchaseRetryIntervalMultiplier { get; init; } = 2;

    public TimeSpan MakeWebPurchaseMaxRetryDelay { get; init; } = Minute;

    public int CompleteTransactionMaxRetries { get; init; } = 10;

    public TimeSpan CompleteTransactionRetryInitialDelay { get; init; } = TimeSpan.FromMilliseconds(60);

    public double CompleteTransactionRetryIntervalMultiplier { get; init; } = 2;

    /// <summary>
    /// With doubling from 60 ms the waits are 60, 120, 240, 480 and 960 ms, then one second each,
    /// so ten retries wait about 6.9 seconds in all.
    /// </summary>
    public TimeSpan CompleteTransactionMaxRetryDelay { get; init; } = Second;

    public int FetchUnconsumedInitMaxRetries { get; init; } = 4;

    public TimeSpan FetchUnconsumedRetryInitialDelay { get; init; } = Second;

    public double FetchUnconsumedRetryIntervalMultiplier { get; init; } = 2;

    /// <summary>
    /// Four retries that double from one second wait 1, 2, 4 and 8 seconds, so this cap matters
    /// only once there are more retries or longer delays.
    /// </summary>
    public TimeSpan FetchUnconsumedMaxRetryDelay { get; init; } = 5 * Minute;

    public int ConsumeInitMaxRetries { get; init; } = int.MaxValue;

    public TimeSpan ConsumeRetryInitialDelay { get; init; } = Second;

    public double ConsumeRetryIntervalMultiplier { get; init; } = 2;

    public TimeSpan ConsumeMaxRetryDelay { get; init; } = 5 * Minute;

    /// <summary>Where all delays run; null is the main thread.</summary>
    public ThreadDispatcherBase? ThreadDispatcher { get; init; }

    public string InitialWebCurrency { get; init; } = "USD";

    public string InitialWebLocale { get; init; } = "en_US";

    public string StaticFilesRootUrl { get; init; } = "";

    public bool IsEmailRequired { get; init; }

    public bool IsZipRequired { get; init; }

    public string DirectPayIconUrl { get; init; } = "";

    public ISimulatorStoreController SimulatorStoreController { get; init; } = new SimulatorStoreControllerDefault();

    /// <summary>The host of the maker's catalogs, with its path, but without "https://".</summary>
    public string CatalogHost { get; init; } = "";

    public Store Store => DetermineStore();

    /// <summary>
    /// Throws for a store without a name, and so do GameSku, CatalogFile, CatalogUrl and ToString,
    /// which depend on it.
    /// </summary>
    public string ActiveStoreName => GetStoreName(Store);

    public bool IsActiveStoreMobile => DetermineIsActiveStoreMobile();

    /// <summary>Names the game's edition for this store.</summary>
    public string GameSku => ActiveStoreName.ToUpperInvariant() + (string.IsNullOrEmpty(GameSkuLabel) ? "" : "-" + GameSkuLabel);

    /// <summary>
    /// For Google Play with the label "demo" this is "GOOGLE_PLAY-demo.json": the store's name is
    /// put in capitals, the label stays as it is.
    /// </summary>
    public string CatalogFile => GameSku + ".json";

    public string CatalogUrl
    {
        get
        {
            var host = Environment == Environment.Local && !string.IsNullOrEmpty(LocalEnvironmentIp) ? LocalEnvironmentIp + "/iap" : CatalogHost;
            // The four smoke environments share one folder, and environments not listed get none.
            // Staging with the QuarnAppId "a1" and no label gives a path that ends in
            // "/staging/catalog/a1/GOOGLE_PLAY.json" on Google Play.
            var folder = Environment switch
            {
                Environment.Smoke or Environment.Smoke2 or Environment.Smoke3 or Environment.Smoke4 => "/smoke",
                Environment.Staging => "/staging",
                _ => "",
            };
            return $"https://{host}{folder}/catalog/{QuarnAppId}/{CatalogFile}";
        }
    }

    /// <summary>Everything that is kept about purchases on this device.</summary>
    public IEnumerable<string> GetStoredFiles()
    {
        var files = new FileIOService();
        // The paths must be formed from the same keys and file names that the data was stored
        // under, or existing files would not be found.
        string[] stored =
        [
            CachedCatalogFilePath ?? "",
            files.GenerateStorageId(PassthroughDataRepositoryFileKey, "json"),
            files.GenerateStorageId(PurchaseRequestsFileName, ""),
        ];
        // An empty path does not exist for File.Exists, so a null catalog path drops out here. The
        // filter is lazy: files are looked up while the caller enumerates, and again at each
        // enumeration.
        return stored.Where(File.Exists);
    }

    public static string GetCachedCatalogDefaultPath() => Path.Combine(new DeviceInformation().PersistentDataPath, "IAP", "cachedCatalog.json");

    public static string GetStoreName(Store store) =>
        StoreNames.TryGetValue(store, out var name) ? name : throw new NotImplementedException($"Store {store} has no name.");

    /// <summary>
    /// Derived settings may override this, and everything that reads Store then follows.
    /// </summary>
    public virtual Store DetermineStore()
    {
        switch (AndroidStoreOverride)
        {
            case AndroidStore.GooglePlay:
                return Store.GooglePlay;
            case AndroidStore.Amazon:
                return Store.Amazon;
            // Reached by a value that is set but is neither of the two above; after the warning
            // the device decides, just as without an override.
            case { } other:
                Log<InAppPurchaseSettings>.Warn("An AndroidStoreOverride value of {0} is not valid for the Android platform.", other);
                break;
        }

        // Every platform other than Amazon counts as Google Play.
        return new DeviceInformation().Platform == Platform.Amazon ? Store.Amazon : Store.GooglePlay;
    }

    /// <summary>
    /// Mobile is whatever is not Facebook or Stripe, so the simulator counts as mobile. A store
    /// missing from StoreNames is logged, but still gets an answer.
    /// </summary>
    public bool DetermineIsActiveStoreMobile()
    {
        var store = Store;
        if (!StoreNames.ContainsKey(store))
        {
            Log<InAppPurchaseSettings>.Error("Store - {0} needs it's type declared", store);
        }

        return store is not (Store.Facebook or Store.Stripe);
    }

    /// <summary>
    /// Only null counts as missing; empty texts pass.
    /// </summary>
    public bool IsValid() => GameVersion is not null && ClientSharedKey is not null;

    /// <summary>Without the keys.</summary>
    public sealed override string ToString() => $"{GameSku} {GameVersion}";

    /// <summary>
    /// Returns the value unchanged, so that a setter can warn and assign in one expression. The
    /// compiler fills in the name of the property being set. Properties with init do not come
    /// through here.
    /// </summary>
    private T Change<T>(T value, [CallerMemberName] string name = "")
    {
        if (this is not Builder)
        {
            Log<InAppPurchaseSettings>.Warn("Setting {0} directly is deprecated. Use the Builder instead.", name);
        }

        return value;
    }

    /// <summary>
    /// Being a Builder is what keeps Change silent. The sealed ToString of the base matters here as
    /// well: otherwise this record would get a generated one that prints all public properties,
    /// keys included.
    /// </summary>
    public sealed record Builder : InAppPurchaseSettings
    {
        public Builder()
        {
        }

        /// <summary>
        /// Starts from a copy of existing settings, which themselves stay unchanged.
        /// </summary>
        public Builder(InAppPurchaseSettings initialSettings)
            : base(initialSettings)
        {
        }

        /// <summary>
        /// Uses the record's copy constructor, which copies fields without running setters, so
        /// nothing is logged. The result is no Builder, and later changes to this one do not reach
        /// it, but objects such as the ThreadDispatcher are shared.
        /// </summary>
        public InAppPurchaseSettings Build() => new(this);
    }
}
