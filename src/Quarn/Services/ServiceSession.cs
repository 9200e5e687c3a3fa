using Quarn.Core.ErrorHandling;
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Common;

/// <summary>A signed-in player: the ids, and the token that proves them.</summary>
public sealed class ServiceSession
{
    public ServiceSession(string? password, Qid qid, Snid snid, Snuid snuid, long? deviceIdentifier)
    {
        if (Preconditions.True(qid != default, "The Qid passed in cannot be a default Qid"))
        {
            (Password, Qid, Snid, Snuid, DeviceIdentifier) = (password, qid, snid, snuid, deviceIdentifier);
        }
    }

    /// <summary>Raised for each new token.</summary>
    public event EventHandler? TokenSet;

    public event EventHandler? PidChanged;

    public string? Password { get; }

    public Qid Qid { get; }

    public Pid PlayerId { get; private set; }

    /// <summary>The network that the player signed in with.</summary>
    public Snid Snid { get; }

    public Snuid Snuid { get; }

    public string? Token { get; private set; }

    public DateTime Expires { get; private set; }

    /// <summary>Stays true after the token has expired.</summary>
    public bool HasToken { get; private set; }

    public bool HasPlayerId { get; private set; }

    public long? DeviceIdentifier { get; }

    public bool Ready => HasToken && Expires >= TimeUtil.CurrentDateTime();

    public void SetToken(string? token, DateTime expires)
    {
        if (Preconditions.NotNull(token, "token"))
        {
            (Token, Expires, HasToken) = (token, expires, true);
            TokenSet?.Invoke(this, EventArgs.Empty);
        }
    }

    public void SetPlayerId(Pid playerId)
    {
        var hasChanged = playerId != PlayerId;
        (PlayerId, HasPlayerId) = (playerId, true);
        if (hasChanged)
        {
            PidChanged?.Invoke(this, EventArgs.Empty);
        }
    }
}
