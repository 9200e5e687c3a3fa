using System.Globalization;
using Quarn.Core.JsonUtil;
using Quarn.Core.Platform;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Vantle;

// What goes over the line: commands, and the server's messages.
public sealed partial class VantleClient
{
    private static VantleServerErrorEventArgs ReadError(string text)
    {
        var error = (IDictionary<string, object?>)(Json.Deserialize(text) ?? throw new FormatException("The error is no JSON object."));
        return new VantleServerErrorEventArgs(
            error.GetString("cmd"), (ErrorCode)error.GetInt("errorCode"), error.GetString("errorMessage"), error.GetString("payload"));
    }

    /// <summary>Errors are reported, and what players write to each other belongs into no report.</summary>
    private static string Shorten(string text) => text[..Math.Min(text.Length, 50)];

    /// <param name="logged">The command without its secrets.</param>
    private bool Send(string command, string? logged = null)
    {
        var state = transport.State;
        if (state != State.Connected)
        {
            Log<VantleClient>.Debug("Transport's state was \"{0}\" but expected \"{1}\"", state, State.Connected);
            return false;
        }

        Log<VantleClient>.Trace("Sending command via {0}: {1}", transport.GetType().Name, logged ?? command);
        transport.Send(command);
        return true;
    }

    private void OpenSession()
    {
        (isAuthenticated, isTokenRefused) = (false, false);
        var clientId = (int)DeviceInformation.Get().GetClientId();
        if (!Send(string.Create(CultureInfo.InvariantCulture, $"5 session access_token:{accessToken} cid:{clientId}"), "5 session"))
        {
            Log<VantleClient>.Warn("Failed to establish a new session.");
            ReestablishSession();
        }
    }

    private void ReestablishSession()
    {
        if (reestablishingSession)
        {
            return;
        }

        if (reestablishSessionAttemptsCount < settings.MaxReestablishSessionAttempts)
        {
            reestablishSessionAttemptsCount++;
            reestablishingSession = true;
            ForceReconnect();
        }
        else
        {
            EstablishingSessionFailed.SafeInvoke(Logger, this, new VantleErrorEventArgs(
                ErrorCode.CreateSessionMaxAttempsReached, "Reached max number of attempts to create a session"));
        }
    }

    private void ProcessMessage(object? sender, MessageEventArgs args)
    {
        lastMessageReceived = TimeUtil.CurrentDateTime();
        var line = args.Message;
        Log<VantleClient>.Trace("Received message: {0}", line);
        try
        {
            if (line == "pong")
            {
                PongReceived.SafeInvoke(Logger, this, EventArgs.Empty);
            }
            else if (line.StartsWith("ipub ", StringComparison.Ordinal))
            {
                var fields = new LineFields(line);
                Route(fields.Take(" type:"), fields.TakeRest(" msg:"));
            }
            else if (line.StartsWith("session ", StringComparison.Ordinal))
            {
                var fields = new LineFields(line);
                HandleSession(long.Parse(fields.Take(" gid:"), CultureInfo.InvariantCulture), new Pid(fields.Take(" uid:")));
            }
            else if (line.StartsWith("isys ", StringComparison.Ordinal))
            {
                var fields = new LineFields(line);
                var mustClose = fields.Take(" close:") == "1";
                HandleServerError(mustClose, ReadError(fields.TakeRest(" error:")));
            }
            else
            {
                Log<VantleClient>.Error("Unhandled vantle message received. msg={0} info=Host:{1}", Shorten(line), settings.Host);
            }
        }
        catch (Exception exception)
        {
            Log<VantleClient>.Error(exception, "Unexpected exception in Vantle::ProcessMessage msg={0}", Shorten(line));
        }
    }

    private void Route(string type, string message)
    {
        if (!handlers.TryGetValue(type, out var handler))
        {
            if (handlersReportedError.Add(type))
            {
                Log<VantleClient>.Warn("Missing handler for type={0}", type);
            }

            return;
        }

        try
        {
            handler(message);
        }
        catch (Exception exception)
        {
            Log<VantleClient>.Error(exception, "HandleTalmetResponse error for messageType={0} message={1}", type, Shorten(message));
        }
    }

    private void HandleSession(long appId, Pid playerId)
    {
        Log<VantleClient>.Trace("New Vantle session established successfully.");
        (reestablishingSession, reestablishSessionAttemptsCount, isAuthenticated) = (false, 0, true);
        firstSession.TrySetResult(true);
        SessionEstablished.SafeInvoke(Logger, this, new SessionEstablishedEventArgs(appId, playerId));
    }

    private void HandleServerError(bool mustClose, VantleServerErrorEventArgs error)
    {
        if (mustClose)
        {
            Disconnect();
        }

        if (error.CommandName == "session")
        {
            reestablishingSession = false;
        }

        switch (error.Code)
        {
            case ErrorCode.Unauthorized:
                Log<VantleClient>.Debug("Vantle session has become inactive on the server side, attempting to reconnect...");
                OpenSession();
                break;
            case ErrorCode.SessionConflictAuthenticationInProgress:
                Log<VantleClient>.Warn("Vantle authentication is already in progress");
                break;
            case ErrorCode.SessionConflictAlreadyEstablished:
                Log<VantleClient>.Warn("Vantle session has already been established");
                break;
            case ErrorCode.SessionUnauhtorizedInvalidAuthenticationToken:
                isTokenRefused = true;
                Log<VantleClient>.Warn("The token was refused; the next one is tried. errorMsg={0}", error.Message);
                EstablishingSessionFailed.SafeInvoke(Logger, this, error);
                break;
            case ErrorCode.SessionBadRequestMissingAccessToken:
            case ErrorCode.SessionBadRequestMissingClientId:
            case ErrorCode.SessionBadRequestInvalidClientId:
                isTokenRefused = false;
                Log<VantleClient>.Error("{0}, manual retry necessary. errorMsg={1}", error.Code, error.Message);
                EstablishingSessionFailed.SafeInvoke(Logger, this, error);
                break;
            default:
                Log<VantleClient>.Warn("Received unhandled error. errorCode={0} errorMsg={1}", error.Code, error.Message);
                ErrorReceived.SafeInvoke(Logger, this, error);
                break;
        }
    }

    /// <summary>Reads the fields of a line in their order. A missing one is empty.</summary>
    private struct LineFields(string line)
    {
        private int position;

        /// <summary>Up to the next blank.</summary>
        public string Take(string key)
        {
            if (!Find(key, out var start))
            {
                return "";
            }

            var end = line.IndexOf(' ', start);
            position = end < 0 ? line.Length : end;
            return line[start..position];
        }

        /// <summary>Up to the end of the line.</summary>
        public readonly string TakeRest(string key) => Find(key, out var start) ? line[start..] : "";

        private readonly bool Find(string key, out int start)
        {
            var index = line.IndexOf(key, position, StringComparison.Ordinal);
            start = index + key.Length;
            return index >= 0;
        }
    }
}
