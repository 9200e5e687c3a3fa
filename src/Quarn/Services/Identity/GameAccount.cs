using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Identity;

/// <summary>A player of one game.</summary>
public sealed record GameAccount : IdentityRecord<GameAccount>
{
    private const string LoginsName = "AccountGame.Logins";

    public GameAccount()
    {
    }

    public GameAccount(bool active, int appId, IReadOnlyDictionary<Snid, Qid>? logins, Pid playerId) =>
        (Active, AppId, Logins, PlayerId) = (active, appId, logins ?? new Dictionary<Snid, Qid>(), playerId);

    public bool Active { get; private set; }

    public int AppId { get; private set; }

    /// <summary>The networks by which the player can sign in.</summary>
    public IReadOnlyDictionary<Snid, Qid>? Logins { get; private set; }

    public Pid PlayerId { get; private set; }

    protected override string LogName => "AccountGame";

    public bool Equals(GameAccount? other) =>
        base.Equals(other)
        && (Active, AppId, PlayerId) == (other!.Active, other.AppId, other.PlayerId)
        && (Logins is null ? other.Logins is null : other.Logins is not null && Logins.SequenceEqual(other.Logins));

    public override int GetHashCode() => HashCode.Combine(Active, AppId, PlayerId, Logins?.Count);

    protected override bool ReadMember(string key, JsonReader reader)
    {
        switch (key)
        {
            case "app_id":
                AppId = reader.ReadInt() ?? AppId;
                return true;
            case "player_id":
                PlayerId = reader.ReadPid() ?? PlayerId;
                return true;
            case "active":
                Active = reader.ReadBool() ?? Active;
                return true;
            case "logins":
                Logins = ReadLogins(reader) ?? Logins;
                return true;
            default:
                return false;
        }
    }

    protected override void WriteMembers(JsonFragment json)
    {
        json.Put("app_id", AppId);
        json.Put("player_id", PlayerId.ToString());
        json.Put("active", Active);
        if (Logins is null)
        {
            return;
        }

        json.ObjectKey("logins");
        json.ArrayBegin();
        foreach (var (network, id) in Logins)
        {
            json.ObjectBegin();
            json.Put("sn_id", (int)network);
            json.Put("qid", id.ToString());
            json.ObjectEnd();
        }

        json.ArrayEnd();
    }

    private static Dictionary<Snid, Qid>? ReadLogins(JsonReader reader) =>
        JsonReaderUtils.ParseList(reader, ReadLogin)?.OfType<KeyValuePair<Snid, Qid>>().ToDictionary();

    private static KeyValuePair<Snid, Qid>? ReadLogin(JsonReader reader)
    {
        if (!reader.ReadObjectStart())
        {
            return null;
        }

        var (network, id) = ((Snid?)null, (Qid?)null);
        while (reader.ReadKey() is { } key)
        {
            switch (key.ToString())
            {
                case "sn_id":
                    network = ReadNetwork(reader);
                    break;
                case "qid":
                    id = reader.ReadQid();
                    break;
                default:
                    IdentityJson.Skip(key.ToString(), reader, LoginsName);
                    break;
            }
        }

        return network is { } n && id is { } i ? new(n, i) : null;
    }

    private static Snid? ReadNetwork(JsonReader reader)
    {
        var network = (Snid?)reader.ReadInt();
        if (network is null || Enum.IsDefined(network.Value))
        {
            return network;
        }

        Log<IdentityService>.Warn("Unknown snid '{0}' in parsing {1}", (int)network, LoginsName);
        return null;
    }
}
