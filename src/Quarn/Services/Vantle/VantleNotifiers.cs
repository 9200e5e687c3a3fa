/*
 * Turns text messages from the realtime client into guild and conversation commands. On
 * construction each notifier registers its Hear method with the client it is given, under its own
 * service name, and disposal removes that entry. Hear logs the raw text, deserializes it and hands
 * a JSON object to the Process method inherited from the base class, which does the real work.
 * Anything else is logged as an error and dropped, so the sender learns nothing of it.
 */
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Qdk.Services.Conversation;
using Quarn.Qdk.Services.Guilds;

namespace Quarn.Qdk.Services.Vantle;

/// <summary>Hears on the realtime channel what happens in guilds. Made before the channel opens.</summary>
public sealed class VantleGuildsNotifier : GuildsNotifierCommon
{
    private const string GuildsVantleServiceName = "guilds";

    private readonly VantleClientBase vantleClient;

    public VantleGuildsNotifier(VantleClientBase vantleClient)
    {
        this.vantleClient = vantleClient;
        vantleClient.SetHandler(GuildsVantleServiceName, Hear);
    }

    /// <summary>
    /// The client was handed in and may serve other handlers, so it is left open; only the entry
    /// under this name goes.
    /// </summary>
    protected override void Dispose(bool disposing) => vantleClient.RemoveHandler(GuildsVantleServiceName);

    private void Hear(string message)
    {
        Log<VantleGuildsNotifier>.Trace("Received Guilds command from Vantle: {0}", message);
        if (Json.Deserialize(message) is IDictionary<string, object?> json)
        {
            ProcessGuildsCommand(json);
        }
        else
        {
            Log<VantleGuildsNotifier>.Error(
                "Ignoring Guilds message received that could not be parsed. The JSON could be malformed.");
        }
    }
}

/// <summary>Hears on the realtime channel what happens in conversations. Made before the channel opens.</summary>
public sealed class VantleConversationNotifier : ConversationNotifierCommon
{
    private const string ConversationVantleServiceName = "conversation";

    private readonly VantleClientBase vantleClient;

    public VantleConversationNotifier(VantleClientBase vantleClient)
    {
        this.vantleClient = vantleClient;
        vantleClient.SetHandler(ConversationVantleServiceName, Hear);
    }

    protected override void Dispose(bool disposing) => vantleClient.RemoveHandler(ConversationVantleServiceName);

    private void Hear(string message)
    {
        Log<VantleConversationNotifier>.Trace("Received Conversation command from Vantle: {0}", message);
        // The type test fails for null too, and for JSON that is no object, such as a bare number,
        // so well-formed text can also end in the error branch.
        if (Json.Deserialize(message) is IDictionary<string, object?> json)
        {
            ProcessConversationCommand(json);
        }
        else
        {
            Log<VantleConversationNotifier>.Error(
                "Ignoring conversation message received that could not be parsed. The JSON could be malformed.");
        }
    }
}
