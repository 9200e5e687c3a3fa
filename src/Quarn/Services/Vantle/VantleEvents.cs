using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Vantle;

/// <summary>The client's own codes, and those of the server. A server may send others too.</summary>
public enum ErrorCode
{
    CreateSessionMaxAttempsReached = -1002,
    TransportStateIncorrect = -1001,
    ClientDisposed = -1000,
    BadRequest = 400,
    Unauthorized = 401,
    NotFound = 404,
    ServerError = 500,
    SessionBadRequestMissingAccessToken = 1001,
    SessionBadRequestMissingClientId = 1002,
    SessionUnauhtorizedInvalidAuthenticationToken = 1100,
    SessionBadRequestInvalidClientId = 1103,
    SessionConflictAuthenticationInProgress = 1201,
    SessionConflictAlreadyEstablished = 1202,
}

public enum State
{
    Disconnected = 0,
    Disconnecting = 1,
    Connecting = 2,
    Connected = 3,
}

public class VantleErrorEventArgs(ErrorCode code, string? message) : EventArgs
{
    public ErrorCode Code { get; } = code;

    public string? Message { get; } = message;

    public override string ToString() => $"code={Code} message=\"{Message}\"";
}

/// <summary>The server refused a command.</summary>
public sealed class VantleServerErrorEventArgs(string? commandName, ErrorCode code, string? message, string? payload) : VantleErrorEventArgs(code, message)
{
    public string? CommandName { get; } = commandName;

    public string? Payload { get; } = payload;

    public override string ToString() => $"{base.ToString()} payload=\"{Payload}\"";
}

public sealed class SessionEstablishedEventArgs(long appId, Pid playerId) : EventArgs
{
    public long AppId { get; } = appId;

    public Pid PlayerId { get; } = playerId;
}

public sealed class StateChangeEventArgs(State state) : EventArgs
{
    public State State { get; } = state;
}

/// <summary>One line, as it came.</summary>
public sealed class MessageEventArgs(string message) : EventArgs
{
    public string Message { get; } = message;
}
