using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>A city of the game's own that the player can visit.</summary>
[ProtoContract]
public sealed partial class ProtoNpcCity : ProtoData
{
    [ProtoMember(1)] public Character NpcCharacter { get; set; }

    /// <summary>The saved game of the city's owner, as JSON.</summary>
    [ProtoMember(2)] public string? Blob { get; set; }

    [ProtoMember(3)] public string? CityId { get; set; }
    [ProtoMember(4)] public string? MinigameId { get; set; }

    /// <summary>As whom players meet the owner, beside each other. Even: accounts have odd ids.</summary>
    [ProtoMember(5)] public long PlayerId { get; set; }

    /// <summary>How often the owner plays the drop game while a contest runs.</summary>
    [ProtoMember(6)] public int GamesInContest { get; set; }

    /// <summary>The owner's figure.</summary>
    [ProtoMember(7)] public string? Prefab { get; set; }

    /// <summary>Where guests look first; null for where players' cities begin.</summary>
    [ProtoMember(8)] public ProtoTileCoordinate? Heart { get; set; }

    /// <summary>Null for everybody who is a player.</summary>
    public static ProtoNpcCity? OfPlayer(IProtoDatabase database, long id) => database.EnumerateDataByType<ProtoNpcCity>().FirstOrDefault(city => city.PlayerId == id);

    public string GetNpcCharacterNameLocKey() => $"npcCity_{NpcCharacter}_name";

    public string GetNpcCharacterLocPackage() => "Dialogs";

    public enum Character
    {
        Elvary = 0,
        Mila = 1,
        Jonas = 2,
        Amara = 3,
        Tom = 4,
    }
}
