using Quarn.Core.EngineUtil;
using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Core.WebSocket;

/// <summary>The border to a browser, which knows each of its sockets by the id of a plug-in callback. Outside of a browser there are none.</summary>
public class BrowserSockets
{
    public virtual void Create(string callbackId, string url) => ReportMissing();

    public virtual void Send(string callbackId, string data) => ReportMissing();

    public virtual void Send(string callbackId, byte[] data) => ReportMissing();

    public virtual void Close(string callbackId, ushort code, string reason) => ReportMissing();

    public virtual ReadyState GetState(string callbackId)
    {
        ReportMissing();
        return ReadyState.Connecting;
    }

    private static void ReportMissing() => Log<BrowserSockets>.Error("There is no browser whose sockets could be used.");
}

/// <summary>A socket of the browser in which the program runs.</summary>
/// <remarks>Offered to other programs: the game runs in no browser.</remarks>
public sealed class WebSocketJavascript(BrowserSockets browser) : WebSocketBase
{
    private const ushort NormalClosure = 1000;

    private string? callbackId;

    public override ReadyState ReadyState => HasSocket() ? browser.GetState(callbackId!) : ReadyState.Closed;

    public override void Connect(Uri? url, string[]? protocols)
    {
        if (Preconditions.NotNull(url, "url") && Preconditions.True(callbackId is null, "The socket was used already."))
        {
            callbackId = PluginCallbackBridge.RegisterPluginCallback(Receive, keepRegisteredOnCallback: true);
            browser.Create(callbackId!, url!.AbsoluteUri);
        }
    }

    public override void Send(string data)
    {
        if (HasSocket())
        {
            browser.Send(callbackId!, data);
        }
    }

    public override void Send(byte[] data)
    {
        if (HasSocket())
        {
            browser.Send(callbackId!, data);
        }
    }

    public override void Close(ushort code, string reason)
    {
        if (HasSocket())
        {
            browser.Close(callbackId!, code, reason);
        }
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing && callbackId is not null)
        {
            Close(NormalClosure, "");
            PluginCallbackBridge.UnregisterCallback(callbackId);
            callbackId = null;
        }
    }

    private bool HasSocket() => Preconditions.True(callbackId is not null, "websocket");

    private void Receive(PluginCallbackResult answer)
    {
        if (answer.HasError)
        {
            Log<WebSocketJavascript>.Error("PluginCallback error: {0}", answer.Error);
            return;
        }

        if (answer.DataAsDictionary is not { } happened)
        {
            Log<WebSocketJavascript>.Error("PluginCallback null data: {0}", answer.CallbackId);
            return;
        }

        switch (happened.GetInt("eventType"))
        {
            case 1:
                FireOnOpen(new WebSocketOpenEventArgs());
                break;
            case 2:
                ReceiveMessage(happened);
                break;
            case 3:
                ReceiveEnd(happened);
                break;
            case 4:
                FireOnError(new WebSocketErrorEventArgs());
                break;
            case var other:
                Log<WebSocketJavascript>.Error("PluginCallback unknown event type: {0}", other);
                break;
        }
    }

    private void ReceiveMessage(IDictionary<string, object?> happened)
    {
        var (type, text) = (happened.GetString("type"), happened.GetString("data"));
        var bytes = new byte[text?.Length ?? 0];
        if (type == "string" && text is not null)
        {
            FireOnMessage(new WebSocketMessageEventArgs(text));
        }
        else if (type == "byte[]" && text is not null && Convert.TryFromBase64String(text, bytes, out var length))
        {
            FireOnMessage(new WebSocketMessageEventArgs(bytes[..length]));
        }
        else
        {
            Log<WebSocketJavascript>.Error("HandleEventTypeMessage error parsing {0}", type);
        }
    }

    private void ReceiveEnd(IDictionary<string, object?> happened)
    {
        if (happened.GetInt("code", -1) is >= 0 and <= ushort.MaxValue and var code && happened.GetNullableBool("wasClean") is { } wasClean)
        {
            FireOnClose(new WebSocketCloseEventArgs((ushort)code, happened.GetString("reason", "")!, wasClean));
        }
        else
        {
            Log<WebSocketJavascript>.Error("HandleEventTypeClose error parsing {0}", Json.Serialize(happened));
        }
    }
}
