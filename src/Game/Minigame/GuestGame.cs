namespace Spirefold;

/// <summary>The game that guests find at a neighbour's today, whichever way has led them there.</summary>
/// <param name="Id">Which one.</param>
/// <param name="Host">As whose it is played, saved and paid.</param>
public readonly record struct GuestGame(string Id, long Host)
{
    /// <summary>The two currencies that its board pays to this player.</summary>
    public string[] Currencies => MinigamePachinko.GetCurrencies(LocalPlayerInfo.Instance.Blob, Id, Host);

    /// <summary>Each day brings another one, but for those of the game's own people who have a game of their own.</summary>
    public static GuestGame Of(long neighbour) =>
        ProtoNpcCity.OfPlayer(ModelRoot.Instance.ProtoDB, neighbour)?.MinigameId is { Length: > 0 } own
            ? new(own, VisitController.NpcHost)
            : new(MinigamePachinko.GetMinigameForPlayer(MinigamePachinko.GetSeed(MinigameRollOver.GetMinigameSalt(), neighbour)), neighbour);
}
