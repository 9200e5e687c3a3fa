/*
 * Routes callbacks of the native library to the classes that handle them. Callbacks maps a
 * callback's name to its handler: the field's initializer enters the fixed names, then the static
 * constructor adds those of the placements through Listen. Receive looks up the name and runs the
 * handler on the calling thread.
 */
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Quarn.Ads;

/// <summary>Gets what the native library has to tell: the name of a callback, and one text.</summary>
public sealed class NativeMessageReceiver : Component
{
    private static readonly Dictionary<string, Action<string>> Callbacks = new()
    {
        ["OnSessionStartSuccess"] = static m => AdsRunner.RaiseEventForNativeMessage(m, AdsRunner.NativeMessageType.SessionStartSuccess),
        ["OnSessionStartFailure"] = static m => AdsRunner.RaiseEventForNativeMessage(m, AdsRunner.NativeMessageType.SessionStartFailure),
        ["OnMediatorSdkInitializationFinished"] =
            static m => AdsRunner.RaiseEventForNativeMessage(m, AdsRunner.NativeMessageType.MediatorSdkInitializationFinished),
        ["OnCreditAvailable"] = Credit.OnCreditAvailable,
        ["OnValidationSuccess"] = static m => Credit.OnValidated(m, isValid: true),
        ["OnValidationFailure"] = static m => Credit.OnValidated(m, isValid: false),
        ["OnCustomContentLoaded"] = CustomContentLoader.OnContentLoaded,
        ["OnCustomContentFailedToLoad"] = CustomContentLoader.OnContentFailedToLoad,
        ["OnHandledClick"] = CustomContentLoader.OnHandledClick,
        ["OnFailedHandleClick"] = CustomContentLoader.OnFailedHandleClick,
    };

    static NativeMessageReceiver()
    {
        AdEvent[] ofBanners = [AdEvent.Displayed, AdEvent.Clicked, AdEvent.FailedToDisplay, AdEvent.FailedMemoryThreshold];
        // A new member of AdEvent is picked up here by itself, whereas the banners' list has to be
        // extended by hand.
        var ofOthers = Enum.GetValues<AdEvent>();
        Listen<BannerAd>(ofBanners);
        Listen<InterstitialAd>(ofOthers);
        Listen<PrestitialAd>(ofOthers);
        Listen<RewardedAd>(ofOthers.Where(static e => e != AdEvent.Skipped));
    }

    /// <summary>Native code calls from threads of its own: post the call to the main thread.</summary>
    public void Receive(string callback, string message)
    {
        if (Callbacks.TryGetValue(callback, out var handle))
        {
            handle(message);
        }
        else
        {
            Log<NativeMessageReceiver>.Warn("The advertising library tells of an unknown {0}.", callback);
        }
    }

    /// <summary>
    /// NativeInterface creates the receiver once and keeps it, so it must outlast a change of
    /// scene.
    /// </summary>
    protected override void OnAwake() => SceneObject.SurvivesLoads = true;

    private static void Listen<TPlacement>(IEnumerable<AdEvent> events)
        where TPlacement : AdPlacement
    {
        foreach (var adEvent in events)
        {
            // BannerAd and Clicked give "OnBannerAdClicked". The key is built from names in the
            // code, so renaming a placement class or an AdEvent member cuts it off from its
            // callback.
            Callbacks[$"On{typeof(TPlacement).Name}{adEvent}"] = message => AdPlacement.RaiseEventForNativeMessage<TPlacement>(message, adEvent);
        }
    }
}
