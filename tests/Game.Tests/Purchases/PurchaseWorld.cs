/*
 * Runs the game without a screen against a local server, shop and till, so that tests can break a
 * purchase at a chosen point. Start builds the host, purchaser and manager anew, while the folder,
 * the services, the disks and the till outlast Stop and carry what a restart must recover. Time
 * moves only when Buy or Wait steps the host. Messages to the services and the store plug-ins
 * count as steps of the device, and those to the services also run down MessagesUntilOutage. The
 * till and the plug-ins' Arrives are static, so one world must be disposed of before the next is
 * made.
 */
using Quarn.Authentication;
using Quarn.Core.JsonUtil;
using Quarn.Core.Net;
using Quarn.Core.Util;
using Quarn.Game.CrashReporting;
using Quarn.Payments.IAP;
using Quarn.Payments.IAP.Impl;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Track;
using Rules.Tests.LocalServices;
using Rules.Tests.Player;
using Rules.Tests.Transactions;
using Spirefold.Engine;

namespace Game.Tests.Purchases;

/// <summary>A game, its services and an app store, each with a memory of its own. The game can end at any moment, and begin again.</summary>
internal sealed class PurchaseWorld : IDisposable
{
    public const int Gems = 450;

    private readonly Store store;
    private readonly OnlineWorld online;
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory();
    private HeadlessHost? host;
    /// <summary>
    /// The default lies far in the past, so the network is there from the beginning.
    /// </summary>
    private DateTimeOffset networkReturns;

    public PurchaseWorld(Store store)
    {
        this.store = store;
        NativeBridge.Register<GooglePlayPlugin>("GooglePlayBillingBridge");
        NativeBridge.Register<AmazonPlugin>("AmazonBillingService");
        // The shop two lines below binds to this very till through its Find method, so the new
        // till must be in place before it.
        Till.Current = new Till();
        online = new OnlineWorld(CreateDatabase) { DeviceDisk = Device, ServerDisk = ServerDisk, Shop = new LocalShop(Catalog, "", Till.Current.Find) };
        Start();
        // The player is committed on the device and then synchronised, so that both sides agree
        // before a test begins. Both calls need the host that Start has made.
        host!.Run(() => online.Commit(new NewPlayer(freshBlobsOnly: true, lootTableSeed: 5, online.Time.UtcNow)));
        host.Run(() => online.Synchronize());
    }

    public static ProtoStoreEntry Entry { get; } = new()
    {
        id = "store_gems",
        Section = ProtoStoreEntry.SectionType.Cash,
        CostCase = ProtoStoreEntry.CostOneofCase.InAppPurchase,
        CostIapProductCode = "gems",
        Grants = [PlayerTestData.Grant(ProtoGrantItemType.Currency, PlayerBlob.CurrencyCashId, Gems)],
    };

    /// <summary>When it fails, the whole program has ended: its messages count as steps, too.</summary>
    public FailingDisk Device { get; } = new() { FailsForGood = true };

    public FailingDisk ServerDisk { get; } = new() { FailsForGood = true };

    /// <summary>Messages until the network is gone, for two minutes; null keeps it.</summary>
    public int? MessagesUntilOutage { get; set; }

    public OnlineWorld Online => online;

    public InAppPurchaser Purchaser { get; private set; } = null!;

    public InAppPurchaseManager Manager { get; private set; } = null!;

    public int Owned => online.Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCashId).GetAmount();

    public int OwnedOnServer => online.ServerBlob.Wallet.GetCurrency(PlayerBlob.CurrencyCashId).GetAmount();

    /// <summary>It sells <see cref="Entry"/>.</summary>
    public static string Catalog
    {
        get
        {
            var products = new List<object?> { new Dictionary<string, object?>
            {
                ["product_code"] = Entry.CostIapProductCode, ["product_id"] = InAppPurchaseManager.GetFullProductId(Entry), ["name"] = "gems", ["usd_amount"] = 4.99,
            } };
            // The digest is computed over the same product list that is sent, so a change to the
            // products changes both together.
            return Json.Serialize(new Dictionary<string, object?>
            {
                ["catalog"] = products, ["digest"] = CatalogService.ComputeDigest(Json.Serialize(products), ""), ["generatedTimestamp"] = 1_900_000_000,
            });
        }
    }

    /// <summary>The program begins, with what it left on its disk.</summary>
    public void Start()
    {
        host = new HeadlessHost(PlayerTestData.Now, folder.FullName) { FrameSeconds = 0.1 };
        host.Run(() => online.Restart());
        var packages = new ClientPackages(new FacebookWrapper());
        Manager = new InAppPurchaseManager(Purchaser = CreatePurchaser(packages.Qdk.Get<TrackServiceBase>())) { GetActiveStoreName = () => InAppPurchaseSettings.GetStoreName(store) };
        // Passes comes first, so a message lost because the program has ended isn't taken off the
        // count of messages until the outage.
        online.Client.Arrives = () => Passes() && HasNetwork();
        Plugin.Arrives = Passes;
        SignIn();
        ModelRoot.InstanceOrNull = new ModelRoot { InnerToDoList = new ToDoList(new CrashReporterNoOp()) };
        var player = new LocalPlayerInfo(new(OnlineWorld.Player), new(7), online.Blob.ProtoDB, null, packages);
        Manager.Initialize(online.Time, online.Processor, player);
        // Gives two frames to what starting has set off, so that tests begin with the first
        // answers handled.
        Wait(2);
    }

    /// <summary>The program ends without a farewell.</summary>
    public void Stop()
    {
        // With no steps left, nothing that still runs while the host is taken down can reach the
        // disk or the services. The counters are cleared only afterwards, so that the next Start
        // isn't cut short.
        Device.StepsLeft = 0;
        ModelRoot.InstanceOrNull = null;
        // The host may be null already, since a test can call Stop before Dispose calls it again.
        host?.Dispose();
        host = null;
        (Device.StepsLeft, ServerDisk.StepsLeft) = (null, null);
    }

    /// <summary>Has the player buy, as the store panel does. Null when nothing has come of it within some time.</summary>
    public bool? Buy(double seconds = 30)
    {
        var purchase = BuyAndGrant();
        // A frame is a tenth of a second here, so 30 seconds are at most 300 steps. The loop ends
        // early once the purchase has an outcome.
        for (var i = 0; i < seconds * 10 && !purchase.IsCompleted; i++)
        {
            host!.Step();
        }

        // A task that threw or was cancelled gives null as well, just like one that still runs.
        // False is kept for a purchase or grant that was refused.
        return purchase.IsCompletedSuccessfully ? purchase.Result : null;
    }

    /// <summary>Of a task that the time so far was enough for.</summary>
    public static T ResultOf<T>(Task<T> ended) => ended.IsCompleted ? ended.Result : throw new InvalidOperationException("It still runs.");

    public void Wait(double seconds)
    {
        // Frames of a whole second make long waits cheap. A fraction counts as a full step, so 1.5
        // takes two, and the short frame that Buy relies on is set again at the end.
        for (var i = 0; i < seconds; i++)
        {
            host!.FrameSeconds = 1;
            host.Step();
        }

        host!.FrameSeconds = 0.1;
    }

    public void Dispose()
    {
        Stop();
        folder.Delete(recursive: true);
    }

    public static ProtoDatabase CreateDatabase() => PlayerTestData.CreateDatabase(
        (Entry.id, Entry),
        ("ff_iap", new ProtoSetting("ff_iap", "1")),
        ("maxPurchaseHistoryLogs", new ProtoSetting("maxPurchaseHistoryLogs", "50")));

    private bool Passes()
    {
        try
        {
            // A message uses up a step just as a write does. The disk's exception becomes a plain
            // false, because a lost message must look like silence and not like an error in the
            // caller.
            Device.Step();
            return true;
        }
        catch (IOException)
        {
            return false;
        }
    }

    private bool HasNetwork()
    {
        // With a count of 2, two messages pass and leave 1 and then 0. The third finds 0, sets the
        // return two minutes ahead and is lost, and the count becomes null, so the outage starts
        // only once. Later messages are lost until the host's clock reaches that time.
        if (MessagesUntilOutage == 0)
        {
            networkReturns = host!.Now.AddMinutes(2);
        }

        MessagesUntilOutage = MessagesUntilOutage is > 0 and var left ? left - 1 : null;
        return host!.Now >= networkReturns;
    }

    private async Task<bool> BuyAndGrant()
    {
        var payment = await Manager.PurchaseItem(Entry);
        return payment.IsSuccessful && await Manager.Grant(payment.SuccessValue);
    }

    private InAppPurchaser CreatePurchaser(TrackServiceBase track)
    {
        var settings = new StoreSettings(store);
        var service = new InAppPurchaseService(online.Client, settings);
        var purchaser = InAppPurchaser.CreateWithCatalogFromFile(
            new CatalogService(new WebClientNoOp(), settings.CatalogUrl, settings.CatalogTimeout, "", settings),
            service,
            track,
            settings,
            new FileCatalogSerializer("/device/IAP/cachedCatalog.json", Device),
            new InMemoryPreferences(),
            null,
            online.Client,
            static _ => Catalog,
            Device);
        // The Apple store takes the finished purchaser and its passthrough repository, so it can
        // only be made and put in place after the purchaser exists.
        if (store == Store.Apple)
        {
            InAppPurchaser.OverrideStore = new IOSStore(purchaser, service, settings, purchaser.GetPassthroughDataRepository(), track, new ApplePlugin());
        }

        return purchaser;
    }

    private void SignIn()
    {
        var session = new ServiceSession(null, new Qid(42), default, default, null);
        session.SetPlayerId(OnlineWorld.Player);
        session.SetToken(online.Client.Token, DateTime.MaxValue);
        online.Client.SetSession(session);
    }

    private sealed record StoreSettings(Store Choice) : InAppPurchaseSettings
    {
        public override Store DetermineStore() => Choice;
    }
}
