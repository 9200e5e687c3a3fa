/*
 * Opens the advertising session and passes its outcome to the game. Start prepares the targeting
 * context, makes sure that a message receiver exists, and hands over to
 * NativeInterface.StartAdsRunner. The library's answer comes through NativeMessageReceiver to
 * RaiseEventForNativeMessage, which raises one of the static events. Listeners and the memory
 * settings live in a Listeners object behind PerHost, so instances of this class hold no state of
 * their own. Subscribe before calling Start, or the answer may find nobody listening.
 */
using Spirefold.Engine;

namespace Quarn.Ads;

/// <summary>Starts, pauses and resumes the advertising session.</summary>
public sealed class AdsRunner
{
    public const string EngineSDKVersion = "7.4.0";
    public const string EngineSDKVersionKey = "client.engineVersion";

    private static readonly PerHost<Listeners> Heard = new(static () => new Listeners());

    public static event Action<SDK, string>? SessionStartSuccess
    {
        add => Heard.Value.Success += value;
        remove => Heard.Value.Success -= value;
    }

    public static event Action<SDK, string>? SessionStartFailure
    {
        add => Heard.Value.Failure += value;
        remove => Heard.Value.Failure -= value;
    }

    public static event Action<SDK, string>? MediatorSdkInitializationFinished
    {
        add => Heard.Value.Initialized += value;
        remove => Heard.Value.Initialized -= value;
    }

    /// <summary>
    /// SetEnvironment sends the member's name as text, so renaming a member changes what the
    /// library is told.
    /// </summary>
    public enum QAPEnvironment
    {
        staging = 0,
        production = 1,
    }

    public enum SDK
    {
        qade = 0,
        /// <summary>
        /// RaiseEventForNativeMessage compares this name with the start of a message, so it must
        /// keep its spelling.
        /// </summary>
        mopub = 1,
    }

    public enum Mediator
    {
        mopub = 0,
    }

    public enum NativeMessageType
    {
        SessionStartSuccess = 0,
        SessionStartFailure = 1,
        MediatorSdkInitializationFinished = 2,
    }

    /// <summary>Advertisements that would need more memory than the threshold fail. Set it once the session has started.</summary>
    public static bool MemoryThresholdEnabled
    {
        get => Heard.Value.MemoryThresholdEnabled;
        set
        {
            // Kept here because the getter answers from this value and doesn't ask the library.
            Heard.Value.MemoryThresholdEnabled = value;
            NativeInterface.Call("enableMemoryThreshold", value);
        }
    }

    public static long MemoryThreshold
    {
        get => Heard.Value.MemoryThreshold;
        set
        {
            Heard.Value.MemoryThreshold = value;
            NativeInterface.Call("setMemoryThresholdValue", value);
        }
    }

    public bool Started => NativeInterface.Call<bool>("isStarted");

    public bool Paused => NativeInterface.Call<bool>("isPaused");

    public void Start(TargetingContext? context, string? appId, int clientId, bool developmentMode = false) =>
        Start(context, appId, clientId, new AdClientConfigOptions { DevelopmentModeEnabled = developmentMode });

    /// <summary>The answer is one of the events.</summary>
    public void Start(TargetingContext? context, string? appId, int clientId, AdClientConfigOptions options)
    {
        context ??= new TargetingContext();
        context.AddTargetingParameter(new TargetingParameter(EngineSDKVersionKey, EngineSDKVersion));
        // The receiver has to exist before the library starts, because the answer is delivered to
        // it.
        NativeInterface.CreateNativeMessageReceiver();
        NativeInterface.StartAdsRunner(context, appId, clientId, options);
    }

    public void StartStandInAdLoad() => NativeInterface.Call("startStandInAdLoad", NativeBridge.Activity);

    public void Pause() => NativeInterface.Call("pause");

    public void Resume() => NativeInterface.Call("resume");

    public void SetEnvironment(QAPEnvironment environment) => NativeInterface.Call("setEnvironment", environment.ToString());

    public string? Version() => NativeInterface.Call<string>("version");

    /// <param name="message">The library's name, a colon, and a text that is told.</param>
    internal static void RaiseEventForNativeMessage(string message, NativeMessageType type)
    {
        // "mopub:ready" gives SDK.mopub and "ready". Without a colon the text is empty, and it
        // ends at a second colon if there is one.
        var parts = message.Split(':');
        var raised = type switch
        {
            NativeMessageType.SessionStartSuccess => Heard.Value.Success,
            NativeMessageType.SessionStartFailure => Heard.Value.Failure,
            NativeMessageType.MediatorSdkInitializationFinished => Heard.Value.Initialized,
            _ => null,
        };
        // A first part other than mopub counts as qade, so a listener gets an SDK even from a
        // malformed message.
        raised?.Invoke(parts[0] == nameof(SDK.mopub) ? SDK.mopub : SDK.qade, parts.ElementAtOrDefault(1) ?? "");
    }

    private sealed class Listeners
    {
        public Action<SDK, string>? Success { get; set; }

        public Action<SDK, string>? Failure { get; set; }

        public Action<SDK, string>? Initialized { get; set; }

        public bool MemoryThresholdEnabled { get; set; }

        public long MemoryThreshold { get; set; }
    }
}
