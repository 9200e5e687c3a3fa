namespace Spirefold;

/// <summary>What can go wrong with a game server.</summary>
public enum LocalGameServerFault
{
    None,

    /// <summary>It refuses every call.</summary>
    Fail,

    /// <summary>It does what it is asked, and the answer never arrives.</summary>
    LoseAnswers,

    /// <summary>It answers when the fault is over.</summary>
    Stall,

    /// <summary>It serves newer games only.</summary>
    WantNewerClient,
}
