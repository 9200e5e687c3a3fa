using Quarn.Core.JsonUtil;

namespace Spirefold;

/// <summary>A hero that the player has.</summary>
public sealed partial class CitizenData : ISavedRecord
{
    public CitizenData()
    {
    }

    public CitizenData(object? serializedData) => ReadSaved(PlayerBlob.ToObject(serializedData));

    /// <summary>By which actions refer to the hero.</summary>
    [Saved("x")] public int Number { get; set; }

    /// <summary>Id of a <see cref="ProtoCitizen"/>, which changes with the level.</summary>
    [Saved("id")] public string? Id { get; set; }

    [Saved("n")] public string? Name { get; set; }

    [Saved("l")] public int Level { get; set; }

    [Saved("xp")] public int Xp { get; set; }

    /// <summary>Actions of others since the hero's last one; the largest number while there was none.</summary>
    [Saved("np")] public int NeglectPoints { get; set; }

    [Saved("pl")] public int PrevViewedLevel { get; set; }

    [Saved("pxp")] public int PrevViewedXp { get; set; }

    [Saved("r")] public bool IsActionReady { get; set; }

    /// <summary>Where the player's citizens have this hero, at whatever level; -1 when they don't.</summary>
    public static int FindHero(PlayerBlob player, ProtoCitizen citizen)
    {
        var levelIds = GetHeroLevelIds(player.ProtoDB, citizen);
        return player.Citizens.Index().FirstOrDefault(c => levelIds.Contains(c.Item.Id!), (-1, null!)).Index;
    }

    /// <summary>The player's heroes by their ids at every level: a card names the first one, however far the hero has risen.</summary>
    public static HashSet<string> GetKnownIds(PlayerBlob player) =>
        [.. player.Citizens.SelectMany(c => player.ProtoDB.GetDataByTypeAndId<ProtoCitizen>(c.Id!) is { } level ? GetHeroLevelIds(player.ProtoDB, level) : [c.Id!])];

    public static int NextNumber(PlayerBlob player) => player.Citizens.Select(static c => c.Number).DefaultIfEmpty(-1).Max() + 1;

    /// <summary>The hero's whole upgrade chain: the record, then lower levels nearest first, then higher ones.</summary>
    public static List<string> GetHeroLevelIds(IProtoDatabaseFixupMapper database, ProtoCitizen citizen)
    {
        var ids = new List<string> { citizen.id };
        Follow(static c => c.UpgradeFrom);
        Follow(static c => c.UpgradeTo);
        return ids;

        void Follow(Func<ProtoCitizen, string?> next)
        {
            var at = citizen;
            while (next(at) is { Length: > 0 } id && database.GetDataByTypeAndId<ProtoCitizen>(id) is { } found && !ids.Contains(found.id))
            {
                ids.Add(found.id);
                at = found;
            }
        }
    }

    public void CopyFrom(CitizenData source) => CopySaved(source);

    public void Serialize(JsonTextWriter json)
    {
        json.BeginObject();
        WriteSavedBody(json);
        json.EndObject();
    }
}
