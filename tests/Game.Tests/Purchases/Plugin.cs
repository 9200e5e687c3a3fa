using Quarn.Core.EngineUtil;
using Quarn.Core.JsonUtil;
using Spirefold.Engine;

namespace Game.Tests.Purchases;

/// <summary>The native side of a store's adapter. Whatever is asked is answered later, by the id at the answer's place.</summary>
internal abstract class Plugin
{
    private string[] callbacks = [];

    /// <summary>In the order of the ids.</summary>
    protected enum Kind
    {
        Initialization,
        Products,
        Purchase,
        Restoring,
        Finish,
    }

    /// <summary>Asked for each call, and again for its answer: false when the program has ended before.</summary>
    public static Func<bool> Arrives { get; set; } = static () => true;

    protected static Till Till => Till.Current;

    protected void Listen(string callbackIds) => callbacks = callbackIds.Split('|');

    protected void Answer(Kind kind, params IEnumerable<(string Key, object? Value)> data)
    {
        var text = Json.Serialize(data.ToDictionary(static d => d.Key, static d => d.Value));
        MainThread.Post(() =>
        {
            if (Arrives())
            {
                PluginCallbackBridge.Instance.InvokeCallback(
                    Json.Serialize(new Dictionary<string, object?> { ["callbackId"] = callbacks[(int)kind], ["data"] = text }));
            }
        });
    }

    protected static string Read(string json, string key) => (string)((IDictionary<string, object?>)Json.Deserialize(json)!)[key]!;
}
