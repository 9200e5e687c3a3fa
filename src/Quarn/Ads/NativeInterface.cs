/*
 * Is the gate through which the advertising classes reach the native library. Call forwards to the
 * engine helper class once StartAdsRunner has set IsLoaded, and answers with the default value
 * before that. Create wraps a new native object in a NativeHandle, and CallFor passes such an
 * object as the first argument. Both rest on Call, so one flag governs them.
 */
using Spirefold.Engine;

namespace Quarn.Ads;

/// <summary>Every call to the native advertising library. Before a session has started, calls do nothing and answer null, false or 0.</summary>
public static partial class NativeInterface
{
    public const string NativeMessageReceiverObjectName = "QuarnMobileAdsObject";

    private static readonly PerHost<bool> IsLoaded = new();
    private static readonly PerHost<NativeMessageReceiver?> Receiver = new();

    /// <summary>
    /// Static initializers run before this body, so the class names further down are already set
    /// when they are registered here.
    /// </summary>
    static NativeInterface()
    {
        NativeBridge.Register<NoAdvertising>(EngineHelperClass);
        NativeBridge.Register<NoAdvertising.Authorization>(QapAnonymousAuthorizationClass);
        NativeBridge.Register<NoAdvertising.TargetingContext>(EngineTargetingContextClass);
        NativeBridge.Register<NoAdvertising.ConfigOptions>(ClientConfigOptionsClass);
    }

    /// <summary>Receives every static call.</summary>
    public static string EngineHelperClass { get; } = "com.quarn.sdk.mobileads.engine.EngineHelper";

    public static string EngineTargetingContextClass { get; } = "com.quarn.sdk.mobileads.engine.EngineTargetingContext";

    public static string ClientConfigOptionsClass { get; } = "com.quarn.sdk.mobileads.config.ClientConfigOptions";

    public static string QapAnonymousAuthorizationClass { get; } = "com.quarn.sdk.mobileads.auth.QapAnonymousAuthorization";

    /// <summary>Null before the first session.</summary>
    internal static NativeMessageReceiver? MessageReceiver => Receiver.Value;

    /// <summary>
    /// A second start keeps the first receiver.
    /// </summary>
    internal static void CreateNativeMessageReceiver() => Receiver.Value ??= new SceneObject(NativeMessageReceiverObjectName).Add<NativeMessageReceiver>();

    internal static void StartAdsRunner(TargetingContext context, string? appId, int clientId, AdClientConfigOptions options)
    {
        // Goes to NativeBridge directly: Call would address another class, and before the first
        // start it would answer null.
        var authorization = NativeBridge.CallStatic<NativeObject>(QapAnonymousAuthorizationClass, "getSharedInstance", appId);
        // Set before "start" is sent, or Call would swallow it. A null appId starts nothing, yet
        // later calls go through.
        IsLoaded.Value = true;
        if (appId is not null)
        {
            Call("start", NativeBridge.Activity, authorization, appId, clientId, context.Handle.NativeObject, options.Handle.NativeObject);
        }
    }

    internal static void Call(string method, params object?[] arguments) => Call<object>(method, arguments);

    internal static T? Call<T>(string method, params object?[] arguments) =>
        IsLoaded.Value ? NativeBridge.CallStatic<T>(EngineHelperClass, method, arguments) : default;

    /// <summary>About one native object, which comes first. Without it nothing is called.</summary>
    internal static T? CallFor<T>(NativeHandle handle, string method, params object?[] arguments) =>
        handle.NativeObject is { } target ? Call<T>(method, [target, .. arguments]) : default;

    internal static void CallFor(NativeHandle handle, string method, params object?[] arguments) => CallFor<object>(handle, method, arguments);

    /// <summary>
    /// Before a session Call answers null, and the handle then equals Zero. CallFor does nothing
    /// with it, even after a session starts.
    /// </summary>
    internal static NativeHandle Create(string method, params object?[] arguments) => new(Call<NativeObject>(method, arguments));
}
