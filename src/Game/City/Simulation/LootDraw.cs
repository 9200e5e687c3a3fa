using System.Runtime.InteropServices;
using Quarn.Core.QLogger;

namespace Spirefold;

/// <summary>Draws what an item brings this time, in currencies that the player can have already.</summary>
internal sealed class LootDraw(IProtoDatabase protoDB, FeatureMonitoringSystem features, Random random)
{
    private readonly List<string> open = [];

    public void Expand(string itemId, float amount, Dictionary<string, int> into)
    {
        if (open.Contains(itemId))
        {
            Log<CitySim>.Error("The loot of {0} contains itself", itemId);
            return;
        }

        open.Add(itemId);
        switch (protoDB.GetDataByTypeAndId<ProtoData>(itemId))
        {
            case ProtoCurrency:
                if (features.IsItemUnlocked(itemId) && Round(amount) is not 0 and var whole)
                {
                    CollectionsMarshal.GetValueRefOrAddDefault(into, itemId, out _) += whole;
                }

                break;
            case ProtoCityItem item:
                Expand(protoDB.GetDataByTypeAndId<ProtoCityLootTable>(item.LootTable ?? ""), amount, into);
                break;
            default:
                Log<CitySim>.Error("Unexpected ProtoData type with id {0} in ExpandLoot", itemId);
                break;
        }

        open.Remove(itemId);
    }

    /// <summary>The fraction is the chance of one more.</summary>
    public int Round(float amount) => (int)amount + (amount - (int)amount > random.NextSingle() ? 1 : 0);

    private void Expand(ProtoCityLootTable? table, float amount, Dictionary<string, int> into)
    {
        foreach (var drop in (table?.FixedDrops).EmptyIfNull())
        {
            Expand(drop.ItemId!, drop.Amount * amount, into);
        }

        var weighted = (table?.WeightedDrops).EmptyIfNull();
        for (var i = 0; i < weighted.Length; i++)
        {
            var group = weighted[i].XorGroup ?? "";
            if (Array.FindIndex(weighted, d => (d.XorGroup ?? "") == group) == i && Choose(weighted, group) is { } drop)
            {
                Expand(drop.ItemId!, drop.Amount * amount, into);
            }
        }
    }

    /// <summary>One drop of each group falls.</summary>
    private ProtoCityLootDropWeighted? Choose(ProtoCityLootDropWeighted[] drops, string group)
    {
        var total = drops.Where(IsOpen).Sum(static d => d.Weight);
        var left = random.NextSingle() * total;
        return drops.Where(IsOpen).FirstOrDefault(d => (left -= d.Weight) < 0);

        bool IsOpen(ProtoCityLootDropWeighted drop) => (drop.XorGroup ?? "") == group && features.IsItemUnlocked(drop.ItemId);
    }
}
