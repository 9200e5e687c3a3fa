using Spirefold.Engine;

namespace Spirefold;

/// <summary>Which sound a merge has: it climbs from level to level, and the last one has a fanfare.</summary>
internal static class MergeSounds
{
    private const string Basic = "BuildingUpgradeBasic";
    private const string Premium = "BuildingUpgradePremium";
    private const string Highest = "BuildingUpgradeHighest";
    private const int Most = 100;

    /// <param name="database">Has the sounds.</param>
    /// <param name="merged">The building that is merged.</param>
    public static ProtoSound? Choose(IProtoDatabase database, ProtoBuilding merged)
    {
        if (merged.ConstructionData.UpgradeSound is { Length: > 0 } own && database.GetDataByTypeAndId<ProtoSound>(own) is { } named)
        {
            return named;
        }

        var isLast = string.IsNullOrEmpty(merged.GetUpgradeTo(database)?.ConstructionData.UpgradeTo);
        if (isLast && GetSounds(database, Highest) is { Count: > 0 } fanfares)
        {
            return fanfares[SharedRandom.Int(0, fanfares.Count)];
        }

        var sounds = merged.IsPremium() && GetSounds(database, Premium) is { Count: > 0 } premium ? premium : GetSounds(database, Basic);
        return sounds.Count == 0 ? null : sounds[merged.Level(database) % sounds.Count];
    }

    /// <summary>Those of a family, from 0 or 00 on, up to the first that is missing.</summary>
    internal static List<ProtoSound> GetSounds(IProtoDatabase database, string family)
    {
        var sounds = new List<ProtoSound>();
        for (var i = 0; i < Most && Find(i) is { } sound; i++)
        {
            sounds.Add(sound);
        }

        return sounds;

        ProtoSound? Find(int i) => database.GetDataByTypeAndId<ProtoSound>(FormattableString.Invariant($"{family}{i}"))
            ?? database.GetDataByTypeAndId<ProtoSound>(FormattableString.Invariant($"{family}{i:00}"));
    }
}
