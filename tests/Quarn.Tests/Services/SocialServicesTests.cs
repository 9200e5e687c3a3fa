/*
 * These tests pin down how the social services write requests and read answers, with
 * ScriptedClient in place of the network. For requests, each service call is compared with the
 * exact text that the client noted. For answers, the test sets the body, status or headers on the
 * client, calls the service and checks the typed result. Notifications skip the client: parsed
 * JSON goes straight into the notifiers, and the events raised are collected.
 */
using Quarn.Core.JsonUtil;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Conversation;
using Quarn.Qdk.Services.CsReport;
using Quarn.Qdk.Services.Guilds;
using Quarn.Qdk.Services.ProfanityFilter;
using Range = Quarn.Qdk.Services.Conversation.Range;

namespace Quarn.Tests.Services;

/// <summary>Conversations, guilds, the filter of bad words, and reports.</summary>
public sealed class SocialServicesTests
{
    private const string Denied = "conversation.error.accessDenied";

    /// <summary>
    /// Ada is another player than the signed-in one, whose id is 42, so mixing up the two shows in
    /// the results.
    /// </summary>
    private static readonly Pid Ada = new(5);
    private static readonly GuildId Guild = new(9);

    /// <summary>
    /// Each row pairs the expected method, path and body with the call that makes them. The
    /// comparison is exact, so the order of JSON fields and parameters counts, and so do defaults
    /// that the caller never set. Rows without a body end in a space.
    /// </summary>
    [Fact]
    public async Task RequestsHaveTheFormThatTheServicesKnow()
    {
        var client = new ScriptedClient();
        // Flags leave as lists: Other and Spam together become [0,5], and Messages and Meta become
        // their names. The locale "zh-cht" is shortened to "zh".
        var chat = new ConversationService(client);
        // Names and values are escaped so that they cannot change the address. The currency "a/b"
        // becomes a%2Fb and stays one path segment, and the & in a custom field becomes %26 and
        // starts no new parameter. A % already in the value becomes %25, which is why %25 turns
        // into %2525. The empty alias is left out of the body.
        var guilds = new GuildsService(client);
        var filter = new ProfanityFilterService(client);
        // The space in the address must arrive as %20. The reporter is not given here, and the 42
        // in the expected body comes from the client's session.
        var report = new Qdk.Services.CsReport.CreateParameters.Builder(new Qid(5), CategoryCode.Spam, new Uri("https://a.b/c d")).Build();
        (string Expected, Func<Task> Call)[] calls =
        [
            ("""POST conversation/create {"accessType":"public","ttl":2592000}""",
                () => chat.Create(new Qdk.Services.Conversation.CreateParameters.Builder().Build())),
            ("""POST conversation/get {"ids":["g"],"filters":{"range":{"limit":75},"attrs":["messages","meta"]}}""",
                () => chat.Get(["g"], ConversationFilter.Messages | ConversationFilter.Meta, null, new Range(75))),
            ("""POST conversation/message {"id":"g","filters":{"attrs":["messages"]},"text":"hi","profanityFilterLocales":"zh","meta":{"a":1}}""",
                () => chat.Message(new MessageParameters.Builder("g", "hi", "zh-cht") { MetaData = new Dictionary<string, object?> { ["a"] = 1 } }.Build())),
            ("""POST conversation/reportMessage {"id":"g","messageID":3,"categoryCodes":[0,5]}""",
                () => chat.ReportMessage(new ReportMessageParameters.Builder("g", 3) { CategoryCodes = ReportCategoryCode.Other | ReportCategoryCode.Spam }.Build())),
            ("""POST conversation/acknowledgeUsers {"offensiveQIDs":"0"}""", () => chat.GetIgnoredUsers()),
            ("""POST conversation/getSubscribedConversations {"filters":{"pageNumber":0,"pageSize":10,"size":50}}""",
                () => chat.GetSubscribedConversations(new GetSubscribedConversationsParameters.Builder().Build())),
            ("GET guilds/v3/app/7/guild/9/full?addition=presence&addition=memberMeta ", () => guilds.GuildGetFull(Guild, true, true)),
            ("GET guilds/v3/app/7/guild/9/members/roles/MEMBER,LEADER?addition=memberMeta ",
                () => guilds.GuildMembers(Guild, GuildRole.Member | GuildRole.Leader, false, true)),
            ("GET guilds/v3/app/7/player/5/currencies/gold,a%2Fb ", () => guilds.PlayerCurrenciesGet(Ada, ["gold", "a/b"])),
            ("""POST guilds/v3/app/7/guild?locales=en,de {"creatorPlayerId":"5","name":"Us","inviteStatus":"CLOSED"}""",
                () => guilds.GuildCreate(new GuildCreateParameters(Ada, "Us") { Locales = ["en", "de"], InviteStatus = GuildInviteStatus.Closed, Alias = "" })),
            ("""POST guilds/v3/app/7/guild/9/currencies/transaction [{"name":"gold","amount":-3}]""",
                () => guilds.GuildCurrenciesTransaction(Guild, [new GuildCurrencyTransaction("gold", -3, null)])),
            ("""GET guilds/v3/app/7/guild/search?search=a+b%26c&customFields={"x":"1%26flags=%2525%23%2B"}&sortFields=[{"level":"DESC"}] """,
                () => guilds.Search(
                    "a b&c",
                    customFields: new Dictionary<string, string> { ["x"] = "1&flags=%25#+" },
                    sortFields: [new("level", GuildFieldSort.Descending)])),
            ("""POST guilds/v3/app/7/player/42/recommendation?offset=20 {"context":{}}""", () => guilds.RecommendedGuilds(offset: 20)),
            ("""POST profanityfilter/v2/app/7/filterProfaneIDs {"features":null,"data":[{"text":"Ada","lang":null}]}""", () => filter.ContainsProfanity("Ada", null)),
            ("""POST csreport/create {"reporterQid":"42","reportedQid":"5","categoryCodes":[5],"service":"image","otherInfo":{"image":"https://a.b/c%20d"}}""",
                () => new CsReportService(client).Create(report)),
        ];
        foreach (var (expected, call) in calls)
        {
            // The result is ignored, since the client gives every row the same simple answer and
            // only the request matters here.
            await call();
            Assert.Equal(expected, client.Request);
        }

        // The calls from here on must be refused before anything is sent. Clearing the noted
        // request first lets the last line prove that it stayed empty.
        client.Request = "";
        Assert.Equal(ConversationReadError.PreconditionFailure, (await chat.Subscribe("g", Ada, true)).ErrorValue);
        Assert.Equal(ConversationRemoveError.PreconditionFailure, (await chat.RemoveConversation("g", Ada, false)).ErrorValue);
        // Empty lists and a null text are refused with an error result, not with an exception.
        Assert.Contains("at least one user", (await chat.HideUsers("g", [])).ErrorInfo!.Message);
        Assert.Equal(GuildError.InvalidParameters, (await guilds.MemberMetaDelete(Guild, Ada, [])).ErrorValue);
        Assert.Equal(ProfanityFilterError.PreconditionFailure, (await filter.ContainsProfanity(null, "en")).ErrorValue);
        Assert.Equal("", client.Request);
    }

    [Fact]
    public async Task AConversationIsReadWithWhatThePlayerHasMissed()
    {
        var chat = new ConversationService(new ScriptedClient
        {
            Answer = """
                {"g":{"conversationID":"g","subscribers":{"5":100,"6":"x"},"unread":{"42":3,"5":9,"6":4},"messages":{
                "12":{"qid":"5","text":"a","creationTime":1.5,"visibility":"useriGnored","translations":{"de":"b"}},"x":{},"15":{}}},"gone":null}
                """,
        });
        // An id that the service answers with null stays in the result as a key without a
        // conversation, so callers can tell that it was asked for.
        var found = (await chat.Get(["g", "gone"], default, null, null)).SuccessValue;
        var conversation = found["g"]!;
        Assert.Null(found["gone"]);
        // The signed-in player 42 has missed 3 messages. Among the others, 5 has missed 9 and 6
        // has missed 4, so the highest is 9.
        Assert.Equal((3, 9), (conversation.UnreadMessages, conversation.MaxUnreadMessagesOtherSubscribers));
        // The entry "x" is dropped because its key is no number, whereas the empty message 15 is
        // kept.
        Assert.Equal([12L, 15L], conversation.Messages.Select(static m => m.MessageId));
        var message = conversation.Messages[0];
        // The visibility is recognised although its letters differ in case.
        Assert.Equal((Ada, "a", MessageVisibility.UserIgnored, "b"), (message.Pid, message.Text, message.Visibility, message.Translations!["de"]));
        // Player 6 has "x" where a number belongs and is left out, without spoiling the rest.
        Assert.Equal([Ada], conversation.Subscribers.Keys);
    }

    /// <summary>
    /// The category alone does not decide. A denied access becomes WriteAccessDenied through the
    /// word 'write' in the message, and a missing object becomes MessageDoesNotExist because the
    /// text speaks of a message. A category not known gives Unknown, and empty headers give
    /// InternalError.
    /// </summary>
    [Theory]
    [InlineData(Denied, "Access Denied. The actor qid does not have the 'write' permission.", ConversationMessageError.WriteAccessDenied)]
    [InlineData("conversation.error.objectDoesNotExist", "The Message 7", ConversationMessageError.MessageDoesNotExist)]
    [InlineData("other", "", ConversationMessageError.Unknown)]
    [InlineData("", "", ConversationMessageError.InternalError)]
    public async Task ErrorsAreToldApartByTheHeaders(string category, string message, ConversationMessageError expected)
    {
        var client = new ScriptedClient { Status = 400, Headers = new Dictionary<string, string> { ["ERROR-CATEGORY"] = category, ["ERROR-MESSAGE"] = message } };
        Assert.Equal(expected, (await new ConversationService(client).Message(new MessageParameters.Builder("g", "hi", "en").Build())).ErrorValue);
    }

    [Fact]
    public async Task GuildsAreReadFromTheirEnvelope()
    {
        // JESTER is no role that the enum knows, and "new" is a field that the reader does not
        // know. Neither may make the member unreadable.
        const string Member = """{"playerId":"5","roles":["MEMBER","LEADER","JESTER"],"joinDate":60,"presence":{"status":"online"},"new":[1]}""";
        // With three dollar signs, pairs of braces in the JSON stay plain text and only the member
        // is filled in.
        var client = new ScriptedClient
        {
            Answer = $$$"""
                {"status":"success","data":{"guild":{"name":"old","attributes":{"name":"Us","inviteStatus":"?","lastUpdated":60000},"currencies":{"gold":3.9}},
                "members":{"members":[{{{Member}}}]},"guildId":"9"}}
                """,
        };
        var guilds = new GuildsService(client);
        var guild = (await guilds.GuildGetFull(Guild)).SuccessValue!;
        var member = guild.Members![Ada];
        // The name inside the attributes counts, not the "old" one beside them. An unknown invite
        // status falls back to Open, and the amount 3.9 is cut to 3.
        Assert.Equal((Guild, "Us", GuildInviteStatus.Open, 3), (guild.GuildId, guild.Attributes!.Name, guild.Attributes.InviteStatus, guild.Currencies!["gold"]));
        // Roles holds the two known roles, while CustomRoles lists all three names. The join date
        // of 60 is in seconds and the last update of 60000 in milliseconds, so both must give the
        // same moment.
        Assert.Equal((GuildRole.Member | GuildRole.Leader, 3, guild.Attributes.LastUpdated), (member.Roles, member.CustomRoles!.Count, member.JoinDate));
        // Written out again, the member has only the known fields and roles, in a fixed order that
        // differs from the one it was read in.
        Assert.Equal("""{"roles":["MEMBER","LEADER"],"joinDate":60,"playerId":"5","presence":{"status":"online"}}""", member.ToString());

        client.Answer = """{"status":"success","code":"REQUEST_JOIN_OPEN_GUILD_CREATED"}""";
        Assert.Equal(RequestJoinGuildResponseCode.RequestJoinOpenGuildCreated, (await guilds.PlayerRequestGuild(Ada, Guild)).SuccessValue);
        // A code in the body of a successful call is not turned into its own error, so this gives
        // Unknown although it names a full guild.
        client.Answer = """{"status":"fail","code":"GUILD_IS_FULL","data":{}}""";
        Assert.Equal(GuildError.Unknown, (await guilds.GuildGet(Guild)).ErrorValue);
        (client.Status, client.Headers) = (400, new Dictionary<string, string> { ["ERROR-CATEGORY"] = "GUILD_IS_FULL" });
        // The same code in the category header of a failed call does give GuildIsFull.
        Assert.Equal(GuildError.GuildIsFull, (await guilds.GuildGet(Guild)).ErrorValue);
    }

    [Fact]
    public void NotificationsBecomeEvents()
    {
        // All handlers add to this one list, so the final comparison checks the order of the
        // events and also that no others came.
        var heard = new List<object>();
        using var chats = new ConversationNotifierNoOp();
        // The first command is wrapped in "msg" and the later ones are not, and both forms must be
        // read. The sender is the actor 5, not the qid 6.
        chats.ChatMessageReceived += (_, args) => heard.Add((args.ConversationId, args.Message.Pid, args.Message.Text, args.Message.MessageId));
        // The null among the removed players is skipped, which leaves "5,6". The command of
        // unheard type after it raises nothing.
        chats.PlayersKicked += (_, args) => heard.Add(string.Join(',', args.KickedPlayers));
        using var guilds = new GuildsNotifierNoOp();
        guilds.RoleAdded += (_, args) => heard.Add((args.PlayerId, args.Role));
        guilds.PresenceChanged += (_, args) => heard.Add(args.Status);

        foreach (var text in new[]
        {
            """{"msg":{"conversationID":"g","type":"message","actor":"5","qid":"6","text":"hi","messageID":3}}""",
            """{"conversationID":"g","type":"removedPlayersFromChat","qid":["5",null,"6"]}""",
            """{"conversationID":"g","type":"unheard of","actor":"5"}""",
        })
        {
            chats.ProcessConversationCommand(Parse(text));
        }

        // Guild commands carry their ids as numbers, unlike the texts in the chat commands. The
        // player reported by RoleAdded is the actor, 5.
        guilds.ProcessGuildsCommand(Parse("""{"type":"addGuildRole","guildId":9,"actor":5,"playerId":6,"role":"LEADER"}"""));
        // "asleep" is no known status, so PresenceChanged stays silent and the list ends with the
        // role.
        guilds.ProcessGuildsCommand(Parse("""{"type":"presence","guildId":9,"playerId":6,"status":"asleep"}"""));
        Assert.Equal([("g", Ada, "hi", 3L), "5,6", (Ada, GuildRole.Leader)], heard);

        static IDictionary<string, object?> Parse(string text) => (IDictionary<string, object?>)Json.Deserialize(text)!;
    }
}
