using Quarn.Core.EngineUtil;
using Quarn.Core.Net;
using Quarn.Core.Util;
using Quarn.Core.WebSocket;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Vantle;
using Spirefold.Engine;
using Spirefold.Tests;
using Registry = Quarn.Core.Qdk;
using TransportBase = Quarn.Qdk.Services.Vantle.TransportBase;

namespace Quarn.Tests.Services;

public sealed class VantleTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly EngineThreadDispatcher dispatcher = new();
    private readonly Line line = new();
    private readonly VantleClient client;
    private readonly List<object> events = [];

    public VantleTests()
    {
        client = new VantleClient(line, dispatcher, new VantleSettings.Builder { MaxReconnectionAttempts = 3, JitterStrategy = null }.Build()!);
        client.SessionEstablished += (_, args) => events.Add((args.AppId, args.PlayerId));
        client.EstablishingSessionFailed += (_, args) => events.Add(args.Code);
        client.ErrorReceived += (_, args) => events.Add(args.Code);
        client.ConnectionPermanentlyFailed += (_, _) => events.Add("gave up");
        client.SetHandler("guilds", events.Add);
    }

    public void Dispose()
    {
        client.Dispose();
        host.Dispose();
    }

    [Fact]
    public void LinesBecomeEvents()
    {
        client.EstablishSession("secret", 47, "5011");
        Assert.StartsWith("5 session access_token:nat|47|5011|secret cid:", line.Sent.Single());
        (string Text, object[] Expected)[] lines =
        [
            ("session gid:5011 uid:77", [(5011L, new Pid(77))]),
            ("session uid:77", []),
            ("""ipub id:3 type:guilds msg:{"a": "b type:x"}""", ["""{"a": "b type:x"}"""]),
            ("ipub type:chat msg:{}", []),
            ("""isys error:{"cmd":"x","errorCode":9}""", [(ErrorCode)9]),
            ("isys close:1 error:nonsense", []),
            ("Pong", []),
        ];
        foreach (var (text, expected) in lines)
        {
            events.Clear();
            line.Receive(text);
            Assert.Equal(expected, events);
        }

        line.Receive("""isys error:{"cmd":"session","errorCode":401}""");
        Assert.Equal(2, line.Sent.Count);
        line.Receive("""isys close:1 error:{"cmd":"session","errorCode":1100}""");
        host.StepSeconds(100);
        Assert.Equal((State.Disconnected, ErrorCode.SessionUnauhtorizedInvalidAuthenticationToken), (line.State, events[^1]));
    }

    [Fact]
    public void AfterALossItTriesAtOnceAndThenLessAndLess()
    {
        client.EstablishSession("secret");
        line.IsReachable = false;
        line.Disconnect();
        var start = host.Now;
        var attempts = new List<double>();
        line.Attempted += () => attempts.Add(Math.Round((host.Now - start).TotalSeconds));
        host.StepSeconds(100);
        Assert.Equal([0, 5, 15], attempts);
        Assert.Equal(["gave up"], events);
    }

    [Fact]
    public void WhoDisconnectsWhileItTriesAgainIsLeftAlone()
    {
        client.EstablishSession("secret");
        line.IsReachable = false;
        line.Disconnect();
        host.StepSeconds(3);
        client.Disconnect();
        line.IsReachable = true;
        host.StepSeconds(100);
        Assert.Equal(State.Disconnected, line.State);
    }

    [Fact]
    public void ADelayIsNeverTooLongForItsType()
    {
        var settings = new VantleSettings.Builder { ReconnectionStrategy = ReconnectionStrategy.Exponential, JitterStrategy = null };
        Assert.Equal([5, 10, 20, 40, 60, 60], new[] { 1, 2, 3, 4, 5, 2000 }.Select(n => settings.GetReconnectionDelay(n, default).TotalSeconds));
        settings.ReconnectionIntervalMax = null;
        Assert.Equal(TimeSpan.MaxValue, settings.GetReconnectionDelay(2000, default));
        Assert.Null(new VantleSettings.Builder { Port = 0 }.Build());
    }

    [Fact]
    public void TheChannelDecidesWhoIsOnlineFromItsFirstSessionOn()
    {
        using var web = new WebClientNoOp();
        using var fallback = new NetStatus(web, dispatcher, new NetSettings.Builder().Build());
        using var status = new VantleNetStatus(client, fallback, dispatcher);
        var firstCheck = status.WaitForFirstCheck();
        fallback.NotifyRequestError();
        Assert.True(firstCheck.IsCompleted && !status.IsOnline);
        fallback.NotifyRequestSuccess();
        Assert.True(status.IsOnline);

        client.EstablishSession("secret");
        line.Receive("session gid:1 uid:7");
        fallback.NotifyRequestError();
        Assert.True(status.IsOnline);
        line.Disconnect();
        Assert.False(status.IsOnline);
        var online = status.WaitUntilOnline();
        host.Step();
        Assert.True(status.IsOnline && !online.IsCompleted);
        line.Receive("session gid:1 uid:7");
        Assert.True(online.IsCompleted);
    }

    [Fact]
    public void WhoSignsInNextHearsNothingForThePlayerBefore()
    {
        using var container = Register(out var services);
        SignIn(services, 5, "first");
        line.Sent.Clear();
        SignIn(services, 6, "other");
        host.Step(3);
        Assert.Equal(2, line.Sent.Count);
        Assert.All(line.Sent, static command => Assert.Contains("|other ", command));

        // A connection that is made for the player needs no other.
        line.IsReachable = false;
        line.Disconnect();
        host.Step(3);
        line.IsReachable = true;
        line.Sent.Clear();
        SignIn(services, 7, "third");
        host.Step(3);
        Assert.Single(line.Sent);
    }

    [Fact]
    public void ALossIsMendedWithTheNewestToken()
    {
        using var container = Register(out var services);
        SignIn(services, 5, "first");
        SignIn(services, 5, "second");
        Assert.Contains("|first ", Assert.Single(line.Sent));
        line.Disconnect();
        host.Step(3);
        Assert.Contains("|second ", line.Sent[^1]);

        // The computer has slept for longer than the token was good.
        line.Receive("""isys error:{"cmd":"session","errorCode":1100}""");
        SignIn(services, 5, "third");
        Assert.Contains("|third ", line.Sent[^1]);
        Assert.Equal(3, line.Sent.Count);
    }

    [Fact]
    public void AWebSocketCarriesLinesToo()
    {
        using var socket = new TransportWebSocket(dispatcher, new VantleSettings.Builder().Build()!, new WebSocketTestFactory());
        var heard = new List<object>();
        socket.StateChanged += (_, args) => heard.Add(args.State);
        socket.MessageReceived += (_, args) => heard.Add(args.Message);
        Assert.True(socket.Connect());
        Assert.False(socket.Connect());
        host.StepInRealTime(() => heard.Contains(State.Connected));
        socket.Send("pong");
        socket.Disconnect();
        Assert.Equal([State.Connecting, State.Connected, "pong", State.Disconnecting, State.Disconnected], heard);
    }

    private static void SignIn(ScriptedClient services, long player, string token)
    {
        var session = new ServiceSession(null, new Qid(player), Snid.QisGameAccount, default, null);
        session.SetPlayerId(new Pid(player));
        session.SetToken(token, DateTime.MaxValue);
        services.SetSession(session);
    }

    private Registry Register(out ScriptedClient services)
    {
        var signedIn = services = new ScriptedClient();
        var builder = new Registry.Builder(new Quarn.Core.QdkSettings("7", "1"));
        builder.Register<QdkDependencyServicesVantle>();
        builder.SetFactory<ServiceClientBase>(_ => signedIn);
        builder.SetFactory<ThreadDispatcherBase>(_ => dispatcher);
        builder.SetFactory<TransportBase>(_ => line);
        return builder.Build(validateDependencyUnions: false);
    }

    private sealed class Line : TransportBase
    {
        private State state;

        public override event EventHandler<StateChangeEventArgs>? StateChanged;

        public override event EventHandler<MessageEventArgs>? MessageReceived;

        public event Action? Attempted;

        public override State State => state;

        public bool IsReachable { get; set; } = true;

        public List<string> Sent { get; } = [];

        public void Receive(string text) => MessageReceived?.Invoke(this, new MessageEventArgs(text));

        public override bool Connect()
        {
            Attempted?.Invoke();
            Become(State.Connecting);
            Become(IsReachable ? State.Connected : State.Disconnected);
            return true;
        }

        public override bool Reconnect() => Connect();

        public override void Disconnect() => Become(State.Disconnected);

        public override void Send(string msg) => Sent.Add(msg);

        protected override void Dispose(bool disposing)
        {
        }

        private void Become(State next)
        {
            state = next;
            StateChanged?.Invoke(this, new StateChangeEventArgs(next));
        }
    }
}
