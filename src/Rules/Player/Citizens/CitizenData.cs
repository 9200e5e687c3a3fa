using Quarn.Core.JsonUtil;

namespace Spirefold;

/// <summary>A hero that the player has.</summary>
public sealed class CitizenData
{
    public CitizenData()
    {
    }

    public CitizenData(object? serializedData)
    {
        var json = PlayerBlob.ToObject(serializedData);
        Number = PlayerBlob.ExtractInt(json, "x") ?? 0;
        Id = PlayerBlob.ExtractString(json, "id");
        Name = PlayerBlob.ExtractString(json, "n");
        Level = PlayerBlob.ExtractInt(json, "l") ?? 0;
        Xp = PlayerBlob.ExtractInt(json, "xp") ?? 0;
        NeglectPoints = PlayerBlob.ExtractInt(json, "np") ?? 0;
        PrevViewedLevel = PlayerBlob.ExtractInt(json, "pl") ?? 0;
        PrevViewedXp = PlayerBlob.ExtractInt(json, "pxp") ?? 0;
        IsActionReady = PlayerBlob.ExtractBool(json, "r") ?? false;
    }

    /// <summary>By which actions refer to the hero.</summary>
    public int Number { get; set; }

    /// <summary>Id of a <see cref="ProtoCitizen"/>, which changes with the level.</summary>
    public string? Id { get; set; }

    public string? Name { get; set; }

    public int Level { get; set; }

    public int Xp { get; set; }

    /// <summary>Actions of others since the hero's last one; the largest number while there was none.</summary>
    public int NeglectPoints { get; set; }

    public int PrevViewedLevel { get; set; }

    public int PrevViewedXp { get; set; }

    public bool IsActionReady { get; set; }

    /// <summary>Where the player's citizens have this hero, at whatever level; -1 when they don't.</summary>
    public static int FindHero(PlayerBlob player, ProtoCitizen citizen)
    {
        var levelIds = GetHeroLevelIds(player.ProtoDB, citizen);
        return player.Citizens.Index().FirstOrDefault(c => levelIds.Contains(c.Item.Id!), (-1, null!)).Index;
    }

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

    public void CopyFrom(CitizenData source)
    {
        Number = source.Number;
        Id = source.Id;
        Name = source.Name;
        Level = source.Level;
        Xp = source.Xp;
        NeglectPoints = source.NeglectPoints;
        PrevViewedLevel = source.PrevViewedLevel;
        PrevViewedXp = source.PrevViewedXp;
        IsActionReady = source.IsActionReady;
    }

    public void Serialize(JsonTextWriter json)
    {
        json.BeginObject();
        json.Key("x").Value(Number);
        json.Key("id").Value(Id);
        json.Key("n").Value(Name);
        json.Key("l").Value(Level);
        json.Key("xp").Value(Xp);
        json.Key("np").Value(NeglectPoints);
        json.Key("pl").Value(PrevViewedLevel);
        json.Key("pxp").Value(PrevViewedXp);
        json.Key("r").Value(IsActionReady);
        json.EndObject();
    }
}
