using Quarn.Qdk.Services.Common;

namespace Spirefold;

/// <summary>One of the online services, as <see cref="LocalServices"/> answers for it.</summary>
public interface ILocalEndpoint
{
    /// <summary>Answers those who haven't signed in too. They come as player 0.</summary>
    bool IsOpenToAll => false;

    /// <summary>Waits until the request before is answered. False for what saved games should never wait for; it needs locks of its own.</summary>
    bool TakesTurns => true;

    /// <param name="path">Relative to the services' address.</param>
    bool Serves(string path);

    /// <param name="player">Whom the request's token names: the only one to trust.</param>
    Task<LocalAnswer> Answer(Pid player, LocalRequest request);
}
