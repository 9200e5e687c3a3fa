using System.Text;
using Quarn.Core.EngineUtil;
using Quarn.Core.QLogger;
using Quarn.Core.WebSocket;
using Quarn.Tests.Logging;
using Spirefold.Engine;

namespace Quarn.Tests.Net;

public sealed class WebSocketJavascriptTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    [Fact]
    public void WhatTheBrowserTellsBecomesEvents()
    {
        var (browser, events) = (new Browser(), new List<string>());
        var socket = new WebSocketJavascript(browser);
        socket.OnOpen += (_, _) => events.Add("open");
        socket.OnMessage += (_, args) => events.Add(args.Data is byte[] bytes ? $"bytes {Encoding.UTF8.GetString(bytes)}" : $"text {args.Data}");
        socket.OnClose += (_, args) => events.Add($"closed {args.Code} {args.Reason} {args.WasClean}");
        socket.OnError += (_, _) => events.Add("error");
        socket.Connect(new Uri("wss://example.com/a b"), []);

        using (var capture = new LogCapture(LogLevel.Error))
        {
            Tell("""{"eventType": 1}""");
            Tell("""{"eventType": 2, "type": "string", "data": "hello"}""");
            Tell("""{"eventType": 2, "type": "byte[]", "data": "YWJj"}""");
            Tell("""{"eventType": 2, "type": "byte[]", "data": "***"}""");
            Tell("""{"eventType": 3, "code": 70000, "wasClean": true}""");
            Tell("""{"eventType": 3, "code": 1001, "reason": "bye", "wasClean": false}""");
            Tell("""{"eventType": 4}""");
            Tell("""{"eventType": 5}""");
            Tell("\"open\"");
            Assert.Equal(4, capture.Texts.Count());
        }

        socket.Dispose();
        Tell("""{"eventType": 1}""");
        Assert.Equal("open, text hello, bytes abc, closed 1001 bye False, error", string.Join(", ", events));
        Assert.Equal(["1 wss://example.com/a%20b", "1 closed 1000"], browser.Calls);

        void Tell(string data) => PluginCallbackBridge.Instance.InvokeCallback($$"""{"callbackId": "1", "data": {{data}}}""");
    }

    private sealed class Browser : BrowserSockets
    {
        public List<string> Calls { get; } = [];

        public override void Create(string callbackId, string url) => Calls.Add($"{callbackId} {url}");

        public override void Close(string callbackId, ushort code, string reason) => Calls.Add($"{callbackId} closed {code}");
    }
}
