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

    public string GetNpcCharacterNameLocKey() => $"npcCity_{NpcCharacter}_name";

    public string GetNpcCharacterLocPackage() => "Dialogs";

    public enum Character
    {
        Elvary = 0,
    }
}
