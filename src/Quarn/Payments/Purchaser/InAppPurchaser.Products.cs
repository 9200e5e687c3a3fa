/*
 * Keeps the list of items for sale up to date. ChooseCatalog picks what to start with.
 * FetchProducts hands out a fetch that is still running or starts FetchCatalogAndPrices, which
 * gets the products from catalogService and their prices from the store, merges both and lets
 * PopulateCatalog replace the public lists, save them and raise the update event.
 * KickOffCatalogRefresh then begins a delay, after which it calls FetchProducts again; a fetch
 * that starts during the delay cancels it. When the service or the store fails, what was known
 * before takes its place.
 */
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Track;
using Spirefold.Engine;

namespace Quarn.Payments.IAP.Impl;

/// <summary>What is for sale: the last catalog at once, then the maker's with the store's prices, and again every now and then.</summary>
public sealed partial class InAppPurchaser
{
    private static readonly PerHost<int> refreshCount = new();

    private Task<FetchProductsResult>? fetchProductsTask;
    /// <summary>
    /// Set while a refresh delay is waiting. CancelRefresh and the end of the delay set it back to
    /// null.
    /// </summary>
    private CancellationTokenSource? refreshCancelSource;

    public override Task<FetchProductsResult> FetchProducts()
    {
        Log<InAppPurchaser>.Trace("Entered InAppPurchaser.FetchProducts()");
        if (isDisposed)
        {
            return Task.FromResult(new FetchProductsResult(FetchProductsError.NotInitialized, "Unable to Fetch Products. IAP SDK was Disposed."));
        }

        // Two calls during one fetch get the same task, so the services are asked once and the
        // catalog is replaced once.
        if (fetchProductsTask is { IsCompleted: false } running)
        {
            return running;
        }

        // The new fetch begins its own delay when it ends. If the old one kept waiting, two rounds
        // of refreshes would run side by side.
        if (refreshCancelSource is not null)
        {
            Log<InAppPurchaser>.Info("Canceling future request to refresh the catalog -- we are updating now.");
            CancelRefresh();
        }

        Count("get_products", "started");
        return fetchProductsTask = FetchCatalogAndPrices();
    }

    /// <summary>
    /// All is true for an empty list, so a catalog with no items counts as no catalog, like one
    /// holding nothing but nulls.
    /// </summary>
    private static bool AreAllCatalogItemsNull(CachedCatalog? catalog) => catalog is null || catalog.Items.All(static item => item is null);

    /// <summary>The newer one of the last catalog and the one that came with the program.</summary>
    private void ChooseCatalog(CachedCatalog? initialCatalog)
    {
        var loaded = catalogSerializer.Load();
        var cached = loaded.IsSuccessful ? loaded.SuccessValue : null;
        if (AreAllCatalogItemsNull(cached))
        {
            // A missing cache is ordinary at a first start and logged as information. Other
            // errors, and a cache that loads but has no items, are warnings.
            var level = !loaded.IsSuccessful && loaded.ErrorValue == CatalogSerializerError.NoCacheFound ? LogLevel.Info : LogLevel.Warn;
            Log<InAppPurchaser>.LogLevel(
                level,
                "Could not load catalog from the cache, using the initial catalog instead.  Error: {0}",
                [loaded.IsSuccessful ? cached : loaded.ErrorInfo]);
            UseInitialCatalog(initialCatalog);
            return;
        }

        Log<InAppPurchaser>.Trace("Cached catalog loaded successfully.");
        // A tie goes to the cache: the initial catalog has to be strictly newer to win. The test
        // above has ruled out a null cached.
        if (initialCatalog is null || initialCatalog.CatalogTimestamp <= cached!.CatalogTimestamp)
        {
            Log<InAppPurchaser>.Trace("Populating the catalog with the cached catalog.");
            Count("initial_catalog", "load", "cached_selected", initialCatalog?.CatalogTimestamp.ToString("G") ?? "<none>", cached!.CatalogTimestamp.ToString("G"));
            PopulateCatalog(cached);
            return;
        }

        Log<InAppPurchaser>.Trace(
            "Initial catalog is newer ({0}) than the cached catalog ({1}).  Populating the catalog with the initial catalog.",
            initialCatalog.CatalogTimestamp,
            cached.CatalogTimestamp);
        Count("initial_catalog", "load", "default_selected", initialCatalog.CatalogTimestamp.ToString("G"), cached.CatalogTimestamp.ToString("G"));
        PopulateCatalog(initialCatalog);
    }

    private void UseInitialCatalog(CachedCatalog? initialCatalog)
    {
        if (AreAllCatalogItemsNull(initialCatalog))
        {
            Log<InAppPurchaser>.Warn(
                "Starting IAP with no initial catalog.  It is strongly advised that you provide an initial catalog.  This avoids errors when granting items when the catalog has not yet been loaded.");
            Count("initial_catalog", "load", "no_catalog");
            // Gives empty lists in place of null ones. The empty catalog is saved too, but at the
            // next start ChooseCatalog takes it for a missing one and turns to the initial catalog
            // again.
            PopulateCatalog(new CachedCatalog([], DateTime.SpecifyKind(DateTime.MinValue, DateTimeKind.Utc)));
            return;
        }

        Count("initial_catalog", "load", "default_only", initialCatalog!.CatalogTimestamp.ToString("G"));
        PopulateCatalog(initialCatalog);
    }

    private void PopulateCatalog(CachedCatalog catalog)
    {
        Log<InAppPurchaser>.Trace("Entered InAppPurchaser.PopulateCatalog() cachedCatalog = {0}", catalog);
        var (items, byCode, byId) = (new List<PurchasableItem>(), new Dictionary<string, PurchasableItem>(), new Dictionary<string, PurchasableItem>());
        // The first item with a code or an id wins. Take items with code and id (a, 1), (a, 2),
        // (c, 2): the second is refused for its code before its id is noted, so the third still
        // gets in. byId.TryAdd must therefore come after the test of the code.
        foreach (var item in catalog.Items)
        {
            if (item is null)
            {
                Log<InAppPurchaser>.Warn("Initial catalog contains Null item! Skipping.");
            }
            else if (byCode.ContainsKey(item.ProductCode!))
            {
                Log<InAppPurchaser>.Warn(
                    "Initial catalog contains multiple items with the same product code: {0}.  Skipping all but the first.", item.ProductCode);
            }
            else if (!byId.TryAdd(item.ProductId!, item))
            {
                Log<InAppPurchaser>.Warn(
                    "Initial catalog contains multiple items with the same product ID: {0}.  Skipping all but the first.", item.ProductId);
            }
            else
            {
                byCode.Add(item.ProductCode!, item);
                items.Add(item);
            }
        }

        // Kept for the event, which carries the old list and the new one. The lists are built anew
        // on each call, so a holder of the old one sees no change in it.
        var former = PurchasableItems;
        PurchasableItems = items.AsReadOnly();
        PurchasableItemsByProductCode = byCode.AsReadOnly();
        PurchasableItemsByProductId = byId.AsReadOnly();
        CatalogTimestamp = catalog.CatalogTimestamp;
        // Saves the catalog as it came in, skipped items included; the next load goes through the
        // same loop. A failed save does not undo the update in memory.
        var saved = catalogSerializer.Save(catalog);
        Count("catalog_cache", "save", saved.IsSuccessful.ToString(), saved.ErrorInfo?.ToString() ?? "");
        if (!saved.IsSuccessful)
        {
            Log<InAppPurchaser>.Warn("Could not save cached catalog.  {0}", saved.ErrorInfo);
        }

        // Comes last so that subscribers find the properties already replaced.
        RaiseCatalogUpdated(new CatalogEventArgs(former, PurchasableItems));
    }

    private async Task<FetchProductsResult> FetchCatalogAndPrices()
    {
        try
        {
            var catalog = catalogService.FetchProducts();
            await catalog.Callback(static _ => { });
            return await StoreFetchProducts(ReadCatalog(catalog));
        }
        catch (Exception exception)
        {
            Log<InAppPurchaser>.Error(exception, "Exception in S3 catalog initialization callback");
            return new FetchProductsResult(FetchProductsError.FetchCatalogFailed, null, null, exception);
        }
    }

    /// <summary>Without a new one, the products of the current catalog: their prices may still have changed.</summary>
    private List<CatalogProduct> ReadCatalog(Task<FetchCatalogProductsResult> catalog)
    {
        // The states come first, because Result would throw for a faulted or cancelled task. The
        // failing branches fall through to the last line.
        if (catalog.IsFaulted)
        {
            var exception = catalog.Exception.InnerException!;
            Count("get_products", "failed", "catalog_products_exception", exception.Message);
            Log<InAppPurchaser>.Warn(exception, "Error occurred fetching catalog products. code=catalog_products_failed");
        }
        else if (catalog.IsCanceled)
        {
            Count("get_products", "failed", "catalog_products_canceled");
            Log<InAppPurchaser>.Warn("Fetch products from the catalog service canceled, code=catalog_products_canceled.");
        }
        else if (catalog.Result.IsSuccessful)
        {
            return catalog.Result.CatalogProducts;
        }
        else
        {
            var error = catalog.Result.ErrorInfo;
            Count("get_products", "failed", "catalog_products_not_found", error.Error.ToString());
            Log<InAppPurchaser>.LogLevel(
                error.Error == FetchCatalogProductsError.RequestFailed ? LogLevel.Warn : LogLevel.Error, "[RefreshCatlaog]" + error.Message, null);
        }

        return [.. PurchasableItems.Select(static item => item.CatalogInfo).OfType<CatalogProduct>()];
    }

    private async Task<FetchProductsResult> StoreFetchProducts(List<CatalogProduct> catalogProducts)
    {
        Log<InAppPurchaser>.Trace("Entered InAppPurchaser.StoreFetchProducts() catalogProducts = {0}", catalogProducts);
        var initialization = StoreInitTask.Timeout(settings.StoreInitTimeout, settings.ThreadDispatcher);
        await initialization.Callback(static _ => { });
        // Stays empty when the store is not ready, and the merge then uses the prices known from
        // before. The caller still gets the items.
        var storeProducts = new Dictionary<string, StoreProduct>();
        if (!initialization.IsCompletedSuccessfully)
        {
            Log<InAppPurchaser>.Warn(
                "Timed out after {0}s waiting for store to initialize.  Using catalog listing without store information. code=store_init_timed_out",
                settings.StoreInitTimeout.TotalSeconds);
            Count("get_products", "failed", "store_init_timed_out", ToText(catalogProducts.Count));
        }
        else if (!IsStoreInitialized)
        {
            Log<InAppPurchaser>.Warn("Store failed to initialize. Using catalog listing without store information. code=store_init_failed");
            Count("get_products", "failed", "store_init_failed", ToText(catalogProducts.Count));
        }
        else
        {
            storeProducts = await FetchPrices(catalogProducts);
        }

        // The result below reads PurchasableItems, so the lists must be replaced first. The next
        // delay begins only after that, so the time a fetch takes comes on top of
        // RefreshCatalogDelay.
        PopulateCatalogFromProducts(catalogProducts, storeProducts);
        KickOffCatalogRefresh();
        return new FetchProductsResult(PurchasableItems);
    }

    /// <summary>By product ids; empty when the store does not tell.</summary>
    private async Task<Dictionary<string, StoreProduct>> FetchPrices(List<CatalogProduct> catalogProducts)
    {
        // Products for which ProductToId gives null are not asked for. The list is made once, so a
        // retry asks for the same ids.
        List<string> productIds = [.. catalogProducts.Select(InAppPurchaserUtil.ProductToId).OfType<string>()];
        var fetch = new RetryHelper<FetchStoreProductsResult>(
            () => Store.FetchProducts(productIds),
            settings.StoreCatalogMaxRetries,
            settings.StoreCatalogRetryInitialDelay,
            settings.StoreCatalogRetryIntervalMultiplier,
            settings.StoreCatalogMaxRetryDelay,
            Log<InAppPurchaser>.Instance,
            settings.ThreadDispatcher).RunTask();
        await fetch.Callback(static _ => { });
        var byId = new Dictionary<string, StoreProduct>();
        if (fetch.IsFaulted)
        {
            var exception = fetch.Exception.InnerException!;
            Count("get_products", "failed", "store_products_exception", exception.Message);
            Log<InAppPurchaser>.Warn(exception, "Error occurred fetching store products. code=store_products_failed");
        }
        else if (fetch.IsCanceled)
        {
            Count("get_products", "failed", "store_products_canceled");
            Log<InAppPurchaser>.Warn("Fetching store products canceled. code=store_products_failed");
        }
        else if (fetch.Result.IsSuccessful)
        {
            // The filter does the adding: for the ids x, y, x it puts the first two into byId and
            // lets just the third through to the warning. The first price stays.
            foreach (var product in fetch.Result.StoreProducts.Where(product => !byId.TryAdd(product.ProductId!, product)))
            {
                Log<InAppPurchaser>.Warn(
                    "Items should not have the same product_id. Your game is incorrectly configured with the item {0}. code=duplicate_store_products",
                    product.ProductId);
            }
        }
        else
        {
            var error = fetch.Result.ErrorInfo;
            Count("get_products", "failed", "store_products_not_found", error.Error.ToString());
            Log<InAppPurchaser>.LogLevel(
                error.Error == FetchStoreProductsError.CouldNotReachStore ? LogLevel.Warn : LogLevel.Error, error.Message, null);
        }

        return byId;
    }

    /// <summary>What the store did not tell now stays as it told it before.</summary>
    private void PopulateCatalogFromProducts(List<CatalogProduct> catalogProducts, Dictionary<string, StoreProduct> storeProducts)
    {
        // Takes the store's fresh answer, else what the current item of that id holds, else null.
        // It reads PurchasableItemsByProductId, so it has to run before PopulateCatalog replaces
        // that.
        List<PurchasableItem> items = [.. catalogProducts.Select(product => new PurchasableItem(
            product,
            storeProducts.GetValueOrDefault(product.ProductId!) ?? PurchasableItemsByProductId.GetValueOrDefault(product.ProductId!)?.StoreInfo))];
        // With ten products, of which the store tells seven and two more have earlier prices, the
        // counts are 10 items, 7 fresh and 9 priced.
        var fresh = catalogProducts.Count(product => storeProducts.ContainsKey(product.ProductId!));
        var priced = items.Count(static item => item.StoreInfo is not null);
        Count("get_products", "succeed", ToText(items.Count), ToText(fresh), ToText(priced));
        PopulateCatalog(new CachedCatalog(items, TimeUtil.CurrentDateTime()));
    }

    private async void KickOffCatalogRefresh()
    {
        if (isDisposed)
        {
            return;
        }

        Log<InAppPurchaser>.Trace("Entered InAppPurchaser.KickOffCatalogRefresh()");
        // A local copy, because by the end of the delay the field may be null or hold the source
        // of a later delay.
        var cancellation = refreshCancelSource = new CancellationTokenSource();
        var number = refreshCount.Value++;
        Log<InAppPurchaser>.Info("Starting delay for refresh catalog, #{0}", number);
        var delay = TaskUtil.Delay(settings.RefreshCatalogDelay, cancellation.Token, settings.ThreadDispatcher);
        await delay.Callback(static _ => { });
        cancellation.Dispose();
        Log<InAppPurchaser>.Info("Delay ended for refresh catalog #{0}, canceled: {1}", number, delay.IsCanceled);
        if (delay.IsCompletedSuccessfully)
        {
            // Cleared before FetchProducts, which would otherwise take the spent source for a
            // waiting refresh and call Cancel on it after its disposal, which throws. After a
            // cancellation there is nothing to do here: CancelRefresh has cleared the field.
            refreshCancelSource = null;
            Log<InAppPurchaser>.Info("Refreshing catalog after {0}ms.", settings.RefreshCatalogDelay.TotalMilliseconds);
            _ = FetchProducts().LogIfAnyErrors(Log<InAppPurchaser>.Instance, "RefreshCatalog");
        }
    }

    private void CancelRefresh()
    {
        var cancellation = refreshCancelSource;
        // Cleared before Cancel, because cancelling can run the code after the delay at once, and
        // that should find no source here.
        refreshCancelSource = null;
        cancellation?.Cancel();
    }
}
