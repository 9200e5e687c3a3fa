using System.Globalization;
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Who waits for an answer of native code: with its data, or with what went wrong.</summary>
public delegate void NativeAnswer(Dictionary<string, object?>? data, string? error);

/// <summary>Keeps who waits for native code to answer. Each is told once.</summary>
public static class QuarnCallbackHelper
{
    private static readonly PerHost<Dictionary<string, NativeAnswer>> Waiting = new(static () => []);
    private static int lastKey;

    /// <summary>The key that the answer must bring back.</summary>
    public static string AddCallbackObjectToCallbackDictionary(NativeAnswer callback)
    {
        var key = (++lastKey).ToString(CultureInfo.InvariantCulture);
        Waiting.Value[key] = callback;
        return key;
    }

    /// <summary>An answer that nobody waits for, or that makes no sense, is dropped.</summary>
    public static void HandleCallbacks(string dataJson)
    {
        if (Json.Deserialize(dataJson) is not Dictionary<string, object?> answer
            || answer.GetValueOrDefault("callbackKey") is not { } key
            || !Waiting.Value.Remove(string.Create(CultureInfo.InvariantCulture, $"{key}"), out var callback))
        {
            return;
        }

        try
        {
            if (answer.GetValueOrDefault("response") is Dictionary<string, object?> response)
            {
                callback(response, null);
            }
            else if (answer.TryGetValue("responseError", out var error))
            {
                callback(null, Json.Serialize(error));
            }
        }
        catch (Exception exception)
        {
            Log<NativeAnswer>.Error(exception, "A native answer could not be used.");
        }
    }
}
