namespace Spirefold;

/// <summary>
/// Rolls loot tables fairly: the hundred percentiles of a table come up once each before any repeats. The saved game keeps
/// one seed and how far each table is; the game server rolls the same.
/// </summary>
public static class LootTableHelper
{
    private const int Percentiles = 100;

    public static List<ProtoGrantEntry> RollLootTable(ProtoLootTable lootTable, PlayerBlob blob, int entrySelectionCount)
    {
        var cycle = new FullCycle(blob.LootTableSeed.Value, Percentiles, blob.LootTableDropCounts[lootTable.id]);
        var rolls = blob.LootTableRolls[lootTable.id];
        var entries = Roll(lootTable, cycle, rolls, entrySelectionCount);
        blob.LootTableDropCounts[lootTable.id] = cycle.UseCount;
        blob.LootTableRolls[lootTable.id] = rolls + Math.Max(0, entrySelectionCount);
        blob.IsDirty = true;
        return entries;
    }

    /// <summary>The same rolls, with nothing noted down.</summary>
    public static List<ProtoGrantEntry> PeekLootTable(ProtoLootTable lootTable, int seed, int useCount, int rollCount, int entrySelectionCount) =>
        Roll(lootTable, new FullCycle(seed, Percentiles, useCount), rollCount, entrySelectionCount);

    /// <summary>Adds what a roll in 0..1 selects. Single precision decides the borderline cases.</summary>
    public static void GetRandomRoll(ProtoLootTable lootTable, float roll, List<ProtoGrantEntry> rollResult)
    {
        var target = lootTable.LootItems.Sum(static i => i.Weight) * roll;
        var cumulative = 0;
        foreach (var item in lootTable.LootItems)
        {
            cumulative += item.Weight;
            if (target <= cumulative)
            {
                rollResult.Add(item.Grant!);
                return;
            }
        }
    }

    /// <summary>In how many of a hundred rolls each entry comes. The steps of a roll make this differ a little from the weights.</summary>
    public static IEnumerable<(ProtoGrantEntry Entry, int Rolls)> CountRolls(ProtoLootTable lootTable)
    {
        var entries = new List<ProtoGrantEntry>(Percentiles);
        for (var percentile = 0; percentile < Percentiles; percentile++)
        {
            GetRandomRoll(lootTable, percentile / 100f, entries);
        }

        return entries.CountBy(static e => e).Select(static e => (e.Key, e.Value));
    }

    private static List<ProtoGrantEntry> Roll(ProtoLootTable lootTable, FullCycle cycle, int rolls, int count)
    {
        var entries = new List<ProtoGrantEntry>();
        var forced = lootTable.ForcedRolls.EmptyIfNull();
        for (var roll = rolls; roll < rolls + count; roll++)
        {
            if (roll < forced.Length)
            {
                entries.Add(forced[roll]);
            }
            else
            {
                GetRandomRoll(lootTable, cycle.NextInt() / 100f, entries);
            }
        }

        return entries;
    }
}
