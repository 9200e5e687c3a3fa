using System.Globalization;
using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Spirefold.Engine;

namespace Quarn.Core.EngineUtil;

/// <summary>
/// Receives the answers of native plug-ins: register a callback, hand its id to the plug-in, and the plug-in sends
/// {"callbackId", "data", "error"} to <see cref="InvokeCallback"/> of the scene object <see cref="ObjectName"/>.
/// </summary>
public class PluginCallbackBridge : Component
{
    public const string ObjectName = "PluginCallbackBridge";

    private const int maxCallbacks = 1024;

    private static readonly Lock registryLock = new();
    private static PluginCallbackBridge? instance;

    private readonly Dictionary<string, PluginCallback> callbacks = [];
    private int callbackIndex;

    /// <summary>Made at its first use, on the main thread; stays when another scene is loaded.</summary>
    public static PluginCallbackBridge Instance => instance.IsAlive() ? instance : HiddenObject.Make<PluginCallbackBridge>(ObjectName);

    /// <summary>Returns the id to give to the plug-in. Unless it is kept registered, the callback gets one answer.</summary>
    public static string? RegisterPluginCallback(Action<PluginCallbackResult>? callback, bool keepRegisteredOnCallback)
    {
        if (!Preconditions.NotNull(callback, nameof(callback)))
        {
            return null;
        }

        lock (registryLock)
        {
            return Instance.Register(new PluginCallback(keepRegisteredOnCallback, callback!));
        }
    }

    /// <summary>The same for callbacks that want texts only.</summary>
    public static string? RegisterCallback(Action<PluginCallbackData> callback, bool keepRegisteredOnCallback) =>
        RegisterPluginCallback(result => callback(new PluginCallbackData(result.CallbackId, result.Data, result.Error)), keepRegisteredOnCallback);

    public static bool UnregisterCallback(string? callbackId)
    {
        if (!Preconditions.NotNull(callbackId, nameof(callbackId)))
        {
            return false;
        }

        lock (registryLock)
        {
            if (Instance.callbacks.Remove(callbackId!))
            {
                Log<PluginCallbackBridge>.Trace("Plugin callback with id: {0} unregistered", callbackId);
                return true;
            }
        }

        Log<PluginCallbackBridge>.Warn("The callback identified by {0} was not found. Did not remove anything.", callbackId);
        return false;
    }

    /// <summary>What native code sends its answers to. The callback runs on this thread; what it throws reaches the caller.</summary>
    public void InvokeCallback(string rawResponse)
    {
        if (Json.Deserialize(rawResponse) is not IDictionary<string, object?> response)
        {
            Log<PluginCallbackBridge>.Error("Could not deserialize to JSON.");
            return;
        }

        if (response.GetString("callbackId") is not { } callbackId)
        {
            Log<PluginCallbackBridge>.Error("CallbackId was null.");
            return;
        }

        Answer(callbackId, response.GetObject("data"), response.GetObject("error"));
    }

    protected override void OnAwake()
    {
        if (instance.IsAlive())
        {
            Log<PluginCallbackBridge>.Warn("There should only be one instance of PluginCallbackBridge. Removing this one.");
            SceneObject.DestroyNow();
            return;
        }

        instance = this;
        SceneObject.Name = ObjectName;
    }

    private string Register(PluginCallback callback)
    {
        var id = (++callbackIndex).ToString(CultureInfo.InvariantCulture);
        if (callbacks.Count < maxCallbacks)
        {
            callbacks.Add(id, callback);
            Log<PluginCallbackBridge>.Trace("Plugin callback with id: {0} registered", id);
        }
        else
        {
            Log<PluginCallbackBridge>.Error(
                "Plugin callback with id: {0} was not registered because maximum number of registered callbacks was reached.", id);
        }

        return id;
    }

    private void Answer(string callbackId, object? data, object? error)
    {
        lock (registryLock)
        {
            if (!callbacks.TryGetValue(callbackId, out var callback))
            {
                Log<PluginCallbackBridge>.Warn(
                    "Callback with ID {0} cannot be found. This may have been unregistered purposely, but notifying just in case not. "
                    + "Called with data: {1}, error: {2}",
                    callbackId,
                    ForLog(data),
                    ForLog(error));
                return;
            }

            if (!callback.KeepRegisteredOnCallback)
            {
                callbacks.Remove(callbackId);
            }

            callback.Callback(new PluginCallbackResult(callbackId, data, error));
            Log<PluginCallbackBridge>.Trace("Plugin callback with id: {0} invoked", callbackId);
        }
    }

    /// <summary>What a store answers may hold a receipt.</summary>
    private static string ForLog(object? value) => JsonSecrets.Mask(Json.Serialize(value));

    private readonly record struct PluginCallback(bool KeepRegisteredOnCallback, Action<PluginCallbackResult> Callback);
}
