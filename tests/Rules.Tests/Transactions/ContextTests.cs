/*
 * Checks two kinds of data that an operation reads from outside: conversations from a service, and
 * the device variants held in an OxaInfoBlob. The first test puts the Chats stub into a
 * TransactionWorld and runs several fetch rounds on one context, for the client and for the
 * server. The second feeds text to the blob and compares what it writes out again.
 */
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Conversation;
using Range = Quarn.Qdk.Services.Conversation.Range;

namespace Rules.Tests.Transactions;

public sealed class ContextTests
{
    [Theory]
    [InlineData(ClientServerType.Client)]
    [InlineData(ClientServerType.Server)]
    public async Task AnOperationGoesOnWithTheConversationsThatItGets(ClientServerType side)
    {
        var world = new TransactionWorld(Player.PlayerTestData.CreateBlob(), side);
        var service = new Chats();
        world.Services.Conversation = new ConversationContainerPackage(service, new ConversationNotifierNoOp());
        using var context = new OperationContext(OperationType.Other, new OperationLog(), world.Context, null, c => new BlobContext(c, world.Blob));
        await context.FetchRequestedData();
        // Nothing has been requested yet, so the fetch must not call the service at all.
        Assert.Equal(0, service.Calls);

        context.ConversationContext.RequestConversation("guild");
        context.ConversationContext.RequestConversation("gone");
        await context.FetchRequestedData();
        Assert.Equal("guild", context.ConversationContext.GetRequestedConversation("guild")?.ConversationId);
        // The stub's reply lacks this id; a requested conversation that is missing reads as null
        // and does not throw.
        Assert.Null(context.ConversationContext.GetRequestedConversation("gone"));
        // The server names the player on whose behalf it asks, while the client leaves the target
        // empty.
        Assert.Equal(side == ClientServerType.Server ? world.Player.Value : null, service.Target);

        // From here the service answers with an error. A conversation received earlier has to
        // outlast the next fetch.
        service.IsDown = true;
        await context.FetchRequestedData();
        Assert.NotNull(context.ConversationContext.GetRequestedConversation("guild"));
    }

    [Theory]
    [InlineData("a;;b", true, """{"7":["a","b"]}""")]
    [InlineData("""{"8":["a",1,"b"],"x":["c"],"9":2}""", false, """{"8":["a","b"]}""")]
    public void VariantsOfADeviceAreReadInBothForms(string text, bool isOld, string expected)
    {
        var blob = new OxaInfoBlob();
        // The 7 is the key for the old form, a list split at semicolons whose empty parts are
        // dropped. The newer form brings its own keys, so 7 does not appear; an entry is dropped
        // when its key is no number or its value no list, as is the 1 among the strings.
        blob.Deserialize(7, text);
        Assert.Equal((isOld, expected), (blob.PerformedFormatUpdate, blob.Serialize()));
    }

    /// <summary>
    /// The base class gets null, so the stub must answer from its own override and never fall back
    /// on the base.
    /// </summary>
    private sealed class Chats() : ConversationService(null!)
    {
        public int Calls { get; private set; }

        public Pid? Target { get; private set; }

        public bool IsDown { get; set; }

        public override Task<Result<Dictionary<string, Conversation?>, ConversationReadError>> Get(
            IEnumerable<string> conversationIds,
            ConversationFilter filterAttributes,
            IReadOnlyList<Pid>? filterPids,
            Range? filterRange,
            Pid? appAuthTarget = null,
            bool ignorePermissionChecks = false)
        {
            (Calls, Target) = (Calls + 1, appAuthTarget);
            // Answers with guild alone, whichever ids are asked for.
            return Task.FromResult(IsDown
                ? Result<Dictionary<string, Conversation?>, ConversationReadError>.Error(ConversationReadError.InternalError)
                : Result<Dictionary<string, Conversation?>, ConversationReadError>.Success(new() { ["guild"] = new Conversation("guild", default, null, new Dictionary<Pid, DateTime>(), default, default, [], default, 0, 0) }));
        }
    }
}
