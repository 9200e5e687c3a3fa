/*
 * Tests the advertising classes with and without a supplier behind the native bridge. Supplier
 * stands in for the native side: Start registers it under the helper class's name, and Receive
 * then plays the callbacks that a device would send as a name and a string of fields. What the
 * events report is gathered in heard, whose exact content and order the tests compare.
 * Registration and Supplier.Calls are static, so Dispose puts them back after each test.
 */
using System.Text;
using Quarn.Ads;
using Spirefold.Engine;

namespace Quarn.Tests.Ads;

public sealed class AdvertisingTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly List<string> heard = [];

    public AdvertisingTests() => AdsRunner.SessionStartSuccess += (sdk, message) => heard.Add($"started {sdk} {message}");

    public void Dispose()
    {
        host.Dispose();
        // Both this list and the registration outlive the test instance; left alone, they would
        // leak into the next test, which may count on having no supplier.
        Supplier.Calls.Clear();
        NativeBridge.Register<NoAdvertising>(NativeInterface.EngineHelperClass);
    }

    [Fact]
    public void WithoutASupplierNothingIsEverAvailable()
    {
        AdsRunner.SessionStartFailure += (_, message) => heard.Add(message);
        // Made before the runner starts, the other one after it; both have to behave alike.
        var early = new RewardedAd("market");
        var runner = new AdsRunner();
        runner.Start(null, "7", 1);
        using var ad = new RewardedAd("market");
        using var banner = new BannerAd("market");
        using var loader = new CustomContentLoader();
        foreach (var placement in new[] { early, ad })
        {
            // Precaching and showing must neither throw nor make the placement available.
            placement.Precache();
            placement.Show();
            Assert.False(placement.Available);
            Assert.Null(placement.Reward);
        }

        banner.SetPosition(0, 0, 1, 1);
        banner.Show();
        loader.LoadCustomContent("market");
        runner.Pause();
        runner.Resume();
        AdsRunner.MemoryThreshold = 5;
        AdsLogger.Enabled = true;
        // Lets the host take a step before the checks, so that anything put off until then is
        // heard as well.
        host.Step();
        Assert.False(runner.Started);
        // The failure is told once, and none of the calls above adds a message.
        Assert.Equal(["There are no advertisements on this device."], heard);
        early.Dispose();
    }

    [Fact]
    public void EachPlacementTellsWhatBecameOfIt()
    {
        Start();
        using var banner = new BannerAd("strip");
        using var interstitial = new InterstitialAd("break");
        using var prestitial = new PrestitialAd("start");
        using var rewarded = new RewardedAd("market");
        foreach (AdPlacement placement in new AdPlacement[] { banner, interstitial, prestitial, rewarded })
        {
            // The type's name, such as "BannerAd", labels what is heard and is also what Tell
            // builds the callback's name from.
            var name = placement.GetType().Name;
            placement.AdDisplayed += (_, _) => heard.Add($"{name} displayed");
            placement.AdFailedMemoryThreshold += (_, stage) => heard.Add($"{name} {stage}");
            // A banner is no PrecachedAd, so it goes through just the two events above, which is
            // why its part of the expected list is shorter.
            if (placement is PrecachedAd precached)
            {
                precached.AdLoaded += (_, _) => heard.Add($"{name} loaded");
                precached.AdDismissed += (_, _) => heard.Add($"{name} dismissed");
                precached.AdFailedToLoad += (_, _) => heard.Add($"{name} failed");
                precached.Precache();
                // True before "Loaded" has been told, because it comes from the supplier, which
                // answers yes at once.
                Assert.True(precached.Available);
                Tell(placement, "Loaded");
                precached.Show();
            }

            Tell(placement, "Displayed");
            // Of the fields after the handle the first is the stage, "load"; the rest must be
            // ignored.
            Tell(placement, "FailedMemoryThreshold", ":load:more");
        }

        // The expected list has no "RewardedAd dismissed": a rewarded ad reports its dismissal
        // through this event and not through AdDismissed.
        rewarded.AdDismissedWithResult += (_, earned) => heard.Add($"earned {earned}");
        Tell(interstitial, "Dismissed");
        Tell(interstitial, "FailedToLoad");
        // The field "1" after the handle means that the reward was earned; without that field, as
        // in the next call, the result is False.
        Tell(rewarded, "Dismissed", ":1");
        Tell(rewarded, "Dismissed");
        Assert.Equal(
            [
                "started mopub ready", "BannerAd displayed", "BannerAd load",
                "InterstitialAd loaded", "InterstitialAd displayed", "InterstitialAd load",
                "PrestitialAd loaded", "PrestitialAd displayed", "PrestitialAd load",
                "RewardedAd loaded", "RewardedAd displayed", "RewardedAd load",
                "InterstitialAd dismissed", "InterstitialAd failed", "earned True", "earned False",
            ],
            heard);

        heard.Clear();
        interstitial.Dispose();
        // The handle's hash can still be read after disposal, but the event must no longer reach
        // the handlers.
        Tell(interstitial, "Displayed");
        // A message without a number and a callback with an unknown name have to be dropped
        // without an exception.
        Receive("OnInterstitialAdDisplayed", "no number");
        Receive("OnSomethingNew", "1");
        Assert.Empty(heard);
    }

    /// <summary>Also when the supplier answers twice, or not at all.</summary>
    [Fact]
    public void ARewardIsGrantedOnce()
    {
        Start();
        Credit? available = null;
        Credit.CreditAvailable += credit => available = credit;
        // Three fields are too few for a credit, so no event is raised.
        Receive("OnCreditAvailable", "5:too:short");
        Assert.Null(available);
        // The second field becomes the impression id and the sixth, "s2", the signature of the
        // claim; the seventh is surplus and ignored.
        Receive("OnCreditAvailable", "5:impression:payload:s1:claim:s2:more");
        Assert.Equal(("impression", "s2"), (available!.ImpressionId, available.RewardClaimSignature));

        // The first answer settles a validation. The repeated success and the late failure find
        // nobody waiting, so "gems 5" is heard once.
        available.Validate(reward => heard.Add($"{reward.Type} {reward.Value}"), (code, message) => heard.Add($"{code}/{message}"));
        Receive("OnValidationSuccess", "5,6");
        Receive("OnValidationSuccess", "5,6");
        Receive("OnValidationFailure", "5,E1-late");
        available.NotifyGranted();
        Assert.Equal(["started mopub ready", "gems 5"], heard);
        // One validation and one notice reach the supplier, however many answers came back.
        Assert.Equal(["validateCredit", "notifyCreditProcessed"], Supplier.Calls);

        // The same credit can be validated again after an answer. With no handler for success, a
        // failure must still arrive.
        available.Validate(null, (code, message) => heard.Add($"{code}/{message}"));
        // Split at the dashes, "E1-not-now" gives the code E1 and the message "not"; the third
        // piece is dropped.
        Receive("OnValidationFailure", "5,E1-not-now");
        available.Validate(null, (code, message) => heard.Add($"{code}/{message}"));
        // Without a dash there is neither code nor message, so the fallbacks "Unknown" and "System
        // error" are told.
        Receive("OnValidationFailure", "5,?");
        Assert.Equal(["E1/not", "Unknown/System error"], heard[2..]);
    }

    [Fact]
    public void ARewardThatNobodyHoldsIsGrantedAllTheSame()
    {
        Start();
        // The handler keeps no reference to the credit, so nothing in the test holds it while the
        // answer is pending.
        Credit.CreditAvailable += credit => credit.Validate(reward => heard.Add($"{reward.Type} {reward.Value}"), null);
        Receive("OnCreditAvailable", "5:impression:payload:s1:claim:s2:more");
        // Forces a collection between question and answer; the reward is lost if the library
        // itself doesn't hold on to the waiting credit.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        Receive("OnValidationSuccess", "5,6");
        Assert.Equal(["gems 5"], heard[1..]);
    }

    [Fact]
    public void ContentOfTheGamesOwnIsReadItemByItem()
    {
        Start();
        using var loader = new CustomContentLoader();
        loader.ContentLoaded += (_, e) => heard.Add($"{e.AdSlotName}: {string.Join(", ", e.CustomContents!.Select(static c => c.JSONPayloadString))}");
        loader.HandledClick += (_, e) => heard.Add(e.UrlString ?? "nowhere");
        // Contains a letter outside ASCII, so decoding the bytes as anything but UTF-8 would show.
        var payload = Convert.ToBase64String(Encoding.UTF8.GetBytes("""{"é":1}"""));
        // Items follow the slot, parted by bars, each with its payload in Base64 as the third
        // field. The second payload is not valid Base64, so that item is skipped and the other two
        // are kept.
        Receive("OnCustomContentLoaded", $"{loader.Handle.GetHashCode()}|market|1:a:{payload}|2:b:broken!|3:c:{payload}");
        // Without items the event still comes, with an empty list rather than null, which Select
        // would not bear.
        Receive("OnCustomContentLoaded", $"{loader.Handle.GetHashCode()}|market");
        Receive("OnHandledClick", $"{loader.Handle.GetHashCode()}|market|1|address");
        // The address is the fourth field; when it is missing, UrlString is null and the handler
        // writes "nowhere".
        Receive("OnHandledClick", $"{loader.Handle.GetHashCode()}|market|1");
        Assert.Equal(["market: {\"é\":1}, {\"é\":1}", "market: ", "address", "nowhere"], heard[1..]);
    }

    private void Start()
    {
        // Has to come before the runner starts, since that is when the supplier is first needed.
        NativeBridge.Register<Supplier>(NativeInterface.EngineHelperClass);
        new AdsRunner().Start(null, "7", 1);
        // Puts one "started" entry at the front of heard, which is why some tests compare from
        // index 1 on. The third field must not show up in it.
        Receive("OnSessionStartSuccess", "mopub:ready:more");
    }

    /// <summary>
    /// Builds the callback from type and event, so an InterstitialAd and "Dismissed" give
    /// "OnInterstitialAdDismissed". The message starts with the hash of the handle, which tells the
    /// placements apart, and value adds further fields.
    /// </summary>
    private static void Tell(AdPlacement placement, string adEvent, string value = "") =>
        Receive($"On{placement.GetType().Name}{adEvent}", placement.Handle.GetHashCode() + value);

    private static void Receive(string callback, string message) => NativeInterface.MessageReceiver!.Receive(callback, message);

    /// <summary>Has everything at once.</summary>
    private sealed class Supplier
    {
        /// <summary>
        /// Records just the two credit calls, the ones whose number matters. The class implements
        /// no interface, so the compiler won't notice when a method here no longer fits what the
        /// bridge asks for.
        /// </summary>
        public static List<string> Calls { get; } = [];

        public static void Start(object activity, object authorization, string appId, int clientId, object context, object options)
        {
        }

        /// <summary>
        /// Each kind of placement gets a number of its own, so a callback meant for one can't be
        /// taken for another's.
        /// </summary>
        public static object CreateBannerView(object activity, string slotName) => new Thing(1);

        public static object CreateInterstitialAd(object activity, string slotName) => new Thing(2);

        public static object CreatePrestitialAd(object activity, string slotName) => new Thing(3);

        public static object CreateRewardedAd(object context, string slotName) => new Thing(4);

        public static object CreateCustomContentLoader() => new Thing(7);

        /// <summary>
        /// Makes an object for whatever hash is asked for, so the number in a test's message is
        /// free to choose.
        /// </summary>
        public static object GetCreditFromMap(int hash) => new Thing(hash);

        public static object GetRewardFromMap(int hash) => new Thing(hash);

        /// <summary>
        /// Type and value are fixed, so "gems 5" is heard whatever reward number the message
        /// carries.
        /// </summary>
        public static string GetRewardType(object reward) => "gems";

        public static string GetRewardValue(object reward) => "5";

        public static void ValidateCredit(object activity, object credit) => Calls.Add("validateCredit");

        public static void NotifyCreditProcessed(object credit) => Calls.Add("notifyCreditProcessed");

        public static void PrecacheInterstitialAd(object ad)
        {
        }

        public static void PrecachePrestitialAd(object ad)
        {
        }

        public static void PrecacheRewardedAd(object ad)
        {
        }

        public static bool IsInterstitialAdAvailable(object ad) => true;

        public static bool IsPrestitialAdAvailable(object ad) => true;

        public static bool IsAvailable(object ad) => true;

        public static void ShowInterstitialAd(object ad)
        {
        }

        public static void ShowIfAvailable(object ad)
        {
        }

        public static void ShowRewardedAd(object ad, object activity)
        {
        }

        public static void DestroyBannerAd(object ad)
        {
        }

        public static void DestroyInterstitialAd(object ad)
        {
        }

        public static void DestroyPrestitialAd(object ad)
        {
        }

        public static void DestroyRewardedAd(object ad)
        {
        }

        public static void DestroyCustomContentLoader(object loader)
        {
        }

        /// <summary>
        /// Plays a native object whose hash is the number it was made with.
        /// </summary>
        private sealed class Thing(int hash)
        {
            public int HashCode() => hash;
        }
    }
}
