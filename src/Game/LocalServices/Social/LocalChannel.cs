using System.Globalization;
using Quarn.Core.JsonUtil;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Vantle;

namespace Spirefold;

/// <summary>The realtime service's part of <see cref="LocalServices"/>: it speaks lines with every device, and passes on what other services tell.</summary>
/// <param name="findPlayer">Whom a token names.</param>
public sealed class LocalChannel(Func<string, Pid?> findPlayer)
{
    private readonly Func<string, Pid?> findPlayer = findPlayer;
    private readonly Lock gate = new();
    private readonly List<Line> lines = [];

    /// <param name="write">Takes each line for the device, without its end. It must not wait.</param>
    /// <param name="close">Ends the connection.</param>
    public Line Open(Action<string> write, Action close)
    {
        var line = new Line(this, write, close);
        lock (gate)
        {
            lines.Add(line);
        }

        return line;
    }

    /// <param name="type">The service whose handler gets the message.</param>
    public void Publish(IReadOnlyCollection<Pid> players, string type, Dictionary<string, object?> message)
    {
        var text = $"ipub type:{type} msg:{Json.Serialize(message)}";
        foreach (var line in Find(line => line.Player is { } player && players.Contains(player)))
        {
            line.Write(text);
        }
    }

    /// <summary>As when the network goes.</summary>
    public void CutAll()
    {
        foreach (var line in Find(static _ => true))
        {
            line.Cut();
        }
    }

    private Line[] Find(Func<Line, bool> isMeant)
    {
        lock (gate)
        {
            return [.. lines.Where(isMeant)];
        }
    }

    private void Forget(Line line)
    {
        lock (gate)
        {
            lines.Remove(line);
        }
    }

    /// <summary>A connection with a device.</summary>
    public sealed class Line(LocalChannel channel, Action<string> write, Action close) : IDisposable
    {
        private const string SessionCommand = "5 session ";
        private const string TokenField = "access_token:";

        /// <summary>Null before there is a session.</summary>
        public Pid? Player { get; private set; }

        /// <summary>Takes a command of the device.</summary>
        public void Receive(string command)
        {
            command = command.TrimEnd('\r');
            if (command == "5 ping")
            {
                write("pong");
            }
            else if (command.StartsWith(SessionCommand, StringComparison.Ordinal))
            {
                OpenSession(command.Split(' ').FirstOrDefault(static f => f.StartsWith(TokenField, StringComparison.Ordinal))?[TokenField.Length..] ?? "");
            }
            else
            {
                Refuse("", ErrorCode.BadRequest);
            }
        }

        public void Dispose() => channel.Forget(this);

        internal void Write(string text) => write(text);

        internal void Cut() => close();

        /// <param name="token">The network, its id, the application, and the token of the other services.</param>
        private void OpenSession(string token)
        {
            if (token.Split('|') is not ["nat", _, var app, var secret]
                || !long.TryParse(app, CultureInfo.InvariantCulture, out var appId)
                || channel.findPlayer(secret) is not { } player)
            {
                Refuse("session", ErrorCode.SessionUnauhtorizedInvalidAuthenticationToken);
                return;
            }

            Player = player;
            write(string.Create(CultureInfo.InvariantCulture, $"session gid:{appId} uid:{player}"));
        }

        private void Refuse(string command, ErrorCode code) => write("isys error:" + Json.Serialize(
            new Dictionary<string, object?> { ["cmd"] = command, ["errorCode"] = (int)code, ["errorMessage"] = code.ToString() }));
    }
}
