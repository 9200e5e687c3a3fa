using System.Text;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Core.WebSocket;

namespace Quarn.Qdk.Services.Vantle;

/// <summary>A line for each frame of a websocket. The game's channel goes over TCP.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class TransportWebSocket(ThreadDispatcherBase threadDispatcher, VantleSettings settings, WebSocketFactoryBase webSocketFactory)
    : TransportCommon<WebSocketBase>(threadDispatcher)
{
    private const ushort NormalClosure = 1000;

    protected override WebSocketBase CreateSocket() => webSocketFactory.New();

    protected override bool IsOpen(WebSocketBase current) => current.ReadyState == ReadyState.Open;

    protected override void Start(WebSocketBase started)
    {
        Log<TransportWebSocket>.Debug("Connecting to {0}", settings.WebSocketUri);
        started.OnOpen += (_, _) =>
        {
            if (!IsOpen(started) || !Open(started))
            {
                End(started);
            }
        };
        started.OnMessage += (_, args) =>
        {
            if ((args.Data is byte[] bytes ? Encoding.UTF8.GetString(bytes) : args.Data as string) is { } line)
            {
                Receive(started, line);
            }
        };
        started.OnClose += (_, _) => End(started);
        started.OnError += (_, _) => End(started);
        started.Connect(settings.WebSocketUri, []);
    }

    protected override void Write(WebSocketBase current, string msg) => current.Send(msg);

    protected override void Close(WebSocketBase ended)
    {
        if (IsOpen(ended))
        {
            ended.Close(NormalClosure, "");
        }

        ended.Dispose();
    }
}
