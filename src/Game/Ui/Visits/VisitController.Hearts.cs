using System.Globalization;

namespace Spirefold;

// How a heart gets to the host. The guest may carry it from one building to another until he leaves, so it is given only then. Meanwhile
// a flag in his saved game says where it is: when the game ends before he leaves, the next start gives it.
public sealed partial class VisitController
{
    private const string HeartFlag = "heart";
    private const string Like = "like";

    /// <summary>Gives those that were over a building when the game ended.</summary>
    public static void GiveLeftoverHearts()
    {
        foreach (var (flag, value) in Player.Flags.Where(static flag => flag.Value > 0).ToArray())
        {
            if (flag.Split('|', 4) is [HeartFlag, var host, var salt, var city])
            {
                var like = new VisitCityAction { Coord = new TileCoordinates(value - 1), Data = Like };
                Give([like], long.Parse(host, CultureInfo.InvariantCulture), city, int.Parse(salt, CultureInfo.InvariantCulture));
            }
        }
    }

    /// <summary>The heart is over that building now, or back in the panel. Who leaves with it in his hand has given it already.</summary>
    public void NoteHeart(TileCoordinates? tile)
    {
        if (!isLeaving)
        {
            Commit(new SetBlobFlag(FlagOf(Neighbour, CityId, VisitingCity!.Salt), tile is { } liked ? liked.index + 1 : 0));
        }
    }

    private static string FlagOf(long host, string city, int salt) => FormattableString.Invariant($"{HeartFlag}|{host}|{salt}|{city}");

    /// <summary>Together with the end of the flag, so that no heart is given twice.</summary>
    private static void Give(VisitCityAction[] likes, long host, string city, int salt) => Commit(new CompositeTransaction
    {
        Transactions =
        [
            new VisitCity(host, city, salt, likes, Player.VisitNum, ModelRoot.Instance.TimeContext.UtcNow),
            new SetBlobFlag(FlagOf(host, city, salt), 0),
        ],
    });

    private void SendLikes()
    {
        if (EmojiHandle?.GetEmojiCoord() is { } liked)
        {
            SendLike(liked, Like);
        }

        if (likeActions.Count > 0)
        {
            Give([.. likeActions], Neighbour, CityId, VisitingCity!.Salt);
        }
    }
}
