/*
 * Lets two players chat through real HTTP and TCP connections to local services, and checks
 * delivery across broken lines as well as the rules of writing, editing and ignoring. Each Talker
 * sends requests through its ConversationService and hears pushed messages through its
 * VantleClient; after each new session it joins the guild again and reads what it has missed. The
 * test steps the host in Wait until a condition holds, and Ask does so until a request has
 * completed. Messages are kept by id, so the pushed and the fetched copy of one message meet in
 * one entry.
 */
using System.Diagnostics;
using System.Globalization;
using Quarn.Core.EngineUtil;
using Quarn.Core.Net;
using Quarn.Core.Net.EngineWebRequestImplementation;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Conversation;
using Quarn.Qdk.Services.Vantle;
using Rules.Tests.LocalServices;
using Spirefold.Engine;
using Spirefold.Tests;
using Xunit.Abstractions;
using Range = Quarn.Qdk.Services.Conversation.Range;

namespace Spirefold.Online;

/// <summary>Two players talk over real sockets, and the line of one breaks again and again.</summary>
public sealed class ChatOverTcpTests : IDisposable
{
    private const string Guild = "guild";

    private readonly HeadlessHost host = new();
    private readonly OnlineWorld world = new();
    private readonly OnlineServices online;
    private readonly OnlineChannel channel;
    private readonly EngineThreadDispatcher dispatcher = new();
    private readonly ITestOutputHelper output;

    public ChatOverTcpTests(ITestOutputHelper output)
    {
        this.output = output;
        online = new OnlineServices(world.Services);
        channel = new OnlineChannel(world.Services);
    }

    public void Dispose()
    {
        channel.Dispose();
        online.Dispose();
        host.Dispose();
    }

    [Fact]
    public void WhateverBreaksTheLineEveryMessageArrivesOnce()
    {
        var (ada, bob) = (new Talker(this, 7), new Talker(this, 8));
        Wait(() => ada.IsReady && bob.IsReady);
        (string Name, Action Do)[] breaks =
        [
            ("cut", channel.CutAll),
            ("cut within a line", channel.BreakOffAll),
            ("silent server", channel.SilenceAll),
            ("silent server, and the clock set back", () =>
            {
                // Silence together with a clock that jumps back a day: the lost line has to be
                // noticed even though the host's time no longer runs forward.
                channel.SilenceAll();
                host.Now -= TimeSpan.FromDays(1);
            }),
            ("second connection before the first is gone", ada.Channel.ForceReconnect),
        ];
        var written = new List<string>();
        var seconds = new List<double>();
        // Thirty rounds over five kinds give each kind six turns; round 7, for example, is 7 % 5 =
        // 2, the silent server.
        for (var i = 0; i < 30; i++)
        {
            // Nothing waits for this message to arrive before the line breaks, so it may come by
            // the old line or by catching up.
            Write($"before {i}");
            // Taken before the break, because IsReady may still be true from the old session; a
            // higher count proves that a new one has begun.
            var sessions = ada.Sessions;
            breaks[i % breaks.Length].Do();
            var watch = Stopwatch.StartNew();
            Write($"meanwhile {i}");
            Wait(() => ada.Sessions > sessions && ada.IsReady);
            seconds.Add(watch.Elapsed.TotalSeconds);
            Write($"after {i}");
            // Texts holds one entry for each message id, so a repeated message can't make up for a
            // missing one here.
            Wait(() => ada.Texts.Count >= written.Count);
        }

        // Texts come in the order of their ids. That equals the order of writing, since Write
        // waits for each answer before the next message goes out.
        Assert.Equal(written, ada.Texts);
        // Counts pushed messages alone; one that is both pushed and found while catching up is no
        // repeat.
        Assert.Equal(0, ada.HeardTwice);
        // Measurement i belongs to kind i % 5, so each printed line sums up six rounds.
        output.WriteLine(string.Join('\n', breaks.Select((b, kind) => string.Create(
            CultureInfo.InvariantCulture, $"{b.Name}: {seconds.Where((_, i) => i % breaks.Length == kind).Average():0.00} s, at most {seconds.Where((_, i) => i % breaks.Length == kind).Max():0.00} s"))));

        void Write(string text)
        {
            written.Add(text);
            Assert.True(Ask(bob.Chat.Message(new MessageParameters.Builder(Guild, text, "en").Build())).IsSuccessful);
        }
    }

    [Fact]
    public void EverybodyWritesOnlyInTheirOwnNameAndHearsWhomTheyLike()
    {
        var (ada, bob) = (new Talker(this, 7), new Talker(this, 8));
        Wait(() => ada.IsReady && bob.IsReady);
        // The answer carries the stored message, whose id the edits below need. Bob must read the
        // bad word as stars, with the markup after it untouched.
        var first = Ask(ada.Chat.Message(new MessageParameters.Builder(Guild, "You sh1t! <b>", "en").Build())).SuccessValue!;
        Wait(() => bob.Texts.Count == 1);
        Assert.Equal("You ****! <b>", bob.Texts.Single());
        var meta = new Dictionary<string, object?> { ["remove"] = true };
        // The same edit is tried by both: Bob is refused because the message is Ada's, and hers
        // then succeeds, so the refusal depends on who asks.
        Assert.Equal(ConversationMessageError.WriteAccessDenied, Ask(bob.Chat.EditMessage(Guild, first.MessageId, meta)).ErrorValue);
        Assert.Equal(true, Ask(ada.Chat.EditMessage(Guild, first.MessageId, meta)).SuccessValue!.Meta!["remove"]);
        Assert.Equal(
            ConversationMessageError.ConversationDoesNotExist, Ask(ada.Chat.Message(new MessageParameters.Builder("nowhere", "hi", "en").Build())).ErrorValue);
        Assert.False(Ask(ada.Chat.Message(new MessageParameters.Builder(Guild, new string('a', 10_000), "en").Build())).IsSuccessful);

        // Ignoring hides Ada's message from Bob's reading and doesn't delete it: once he
        // acknowledges her again, the message with the same id is back.
        Assert.True(Ask(bob.Chat.IgnoreUsers([new Pid(7)])).IsSuccessful);
        Assert.Equal([new Pid(7)], Ask(bob.Chat.GetIgnoredUsers()).SuccessValue);
        Assert.Empty(Read(bob));
        Assert.True(Ask(bob.Chat.AcknowledgeUsers([new Pid(7)])).IsSuccessful);
        Assert.Equal(first.MessageId, Assert.Single(Read(bob)).MessageId);

        IReadOnlyList<Message> Read(Talker reader) =>
            Ask(reader.Chat.Get([Guild], ConversationFilter.Messages, null, new Range(75))).SuccessValue[Guild]!.Messages;
    }

    private T Ask<T>(Task<T> asked)
    {
        // The host is stepped on this thread, so the result is read after completion; blocking on
        // it earlier would stop the stepping that the answer may need.
        Wait(() => asked.IsCompleted);
        return asked.Result;
    }

    private void Wait(Func<bool> until) => host.StepInRealTime(until);

    /// <summary>Hears the channel, and asks after each new session for what it has missed.</summary>
    private sealed class Talker
    {
        /// <summary>
        /// Sorted by message id, so a message that is fetched late still takes its place in the
        /// order of writing.
        /// </summary>
        private readonly SortedDictionary<long, string> messages = [];
        /// <summary>
        /// Spans all sessions of this talker, so a message that is pushed again after a reconnect
        /// is noticed.
        /// </summary>
        private readonly HashSet<long> heard = [];

        public Talker(ChatOverTcpTests test, long player)
        {
            var services = new ServiceClient(
                new EngineWebClient(new NetSettings.Builder().Build(), test.dispatcher),
                new ServicesSettings.Builder { QuarnAppId = "5011", QuarnServiceUrl = test.online.Url, ThreadDispatcher = test.dispatcher }.Build());
            var session = new ServiceSession(null, new Qid(player), Snid.QisGameAccount, new Snuid("7"), null);
            // The same token signs the requests here and opens the channel below, so both act for
            // the same player.
            session.SetToken(test.world.Services.SignIn(new Pid(player)), DateTime.MaxValue);
            session.SetPlayerId(new Pid(player));
            services.SetSession(session);
            Chat = new ConversationService(services);

            // Short times let a silent line be given up quickly; twelve of the thirty rounds wait
            // for just that.
            var settings = new VantleSettings.Builder
            {
                Host = "127.0.0.1",
                Port = test.channel.Port,
                PingTimeout = TimeSpan.FromSeconds(0.2),
                PingInterval = TimeSpan.FromSeconds(0.2),
                ServiceTimeout = TimeSpan.FromSeconds(0.6),
            }.Build()!;
            Channel = new VantleClient(new TransportTcp(new TcpTransportFactory(), test.dispatcher, settings), test.dispatcher, settings);
            new VantleConversationNotifier(Channel).ChatMessageReceived += (_, args) =>
            {
                // Add returns false for an id that was pushed before, which raises the count by
                // one.
                HeardTwice += heard.Add(args.Message.MessageId) ? 0 : 1;
                messages[args.Message.MessageId] = args.Message.Text!;
            };
            // Subscribed before the session is asked for, so the first session is counted and
            // caught up like the later ones. Nobody awaits the task: if joining fails, IsReady
            // stays false and the waiting test sees that.
            Channel.SessionEstablished += (_, _) => _ = CatchUp();
            Channel.EstablishSession(session.Token, (int)session.Snid, services.Settings.QuarnAppId);
        }

        public ConversationService Chat { get; }

        public VantleClient Channel { get; }

        public int Sessions { get; private set; }

        public int HeardTwice { get; private set; }

        public bool IsReady { get; private set; }

        public ICollection<string> Texts => messages.Values;

        private async Task CatchUp()
        {
            // Cleared before the count goes up, so nobody who sees the new session takes the
            // readiness of the old one for its own.
            IsReady = false;
            Sessions++;
            // Joining comes before reading: a message written between the two is then pushed,
            // whereas the other order would leave a gap.
            Assert.True((await Chat.Join(new JoinParameters.Builder(Guild).Build())).IsSuccessful);
            var found = await Chat.Get([Guild], ConversationFilter.Messages, null, new Range(75));
            foreach (var message in found.SuccessValue[Guild]!.Messages)
            {
                // Assigns by id instead of adding, since the same message may have been pushed in
                // the meantime.
                messages[message.MessageId] = message.Text!;
            }

            IsReady = true;
        }
    }
}
