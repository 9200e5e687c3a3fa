using Quarn.Core.Util;
using Quarn.Qdk.Services.Track;

namespace Spirefold;

public static class NewPlayerHelper
{
    /// <summary>
    /// Founds a city for who has none. A saved game that the player has played stays as it is, whatever the game server knows of it. One
    /// of another account, which this device still has, makes room.
    /// </summary>
    public static Task<CommitResult> NewPlayer(ClientTransactionProcessor transactionProcessor) => transactionProcessor.CommitAsync(
        new NewPlayer(freshBlobsOnly: !transactionProcessor.IsOfAnotherPlayer, Random.Shared.Next(), transactionProcessor.Context.TimeContext.UtcNow));

    /// <summary>Tells where a player comes from, if the link that brought him says so. Offered to programs that are installed through links.</summary>
    public static void TrackInstall(TrackServiceBase trackService, IReadOnlyDictionary<string, string> installTrackingParams)
    {
        var (source, partner, picture, notice, campaign) = (Find("src"), Find("aff"), Find("crt"), Find("adn"), Find("cmpn"));
        if (source.Length + partner.Length + picture.Length + notice.Length + campaign.Length > 0)
        {
            trackService.LogInstall(source, null, new Taxonomy(partner, picture, notice, campaign)).LogExceptions();
        }

        string Find(string name) => installTrackingParams.GetValueOrDefault(name, "");
    }
}
