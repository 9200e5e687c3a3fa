using Quarn.Core.QLogger;

namespace Spirefold;

/// <summary>What an item comes to in currencies that the player may earn, on average. It is worked out once for each item.</summary>
internal sealed class LootExpansion(IProtoDatabase protoDB, FeatureMonitoringSystem features)
{
    private readonly Dictionary<string, Dictionary<string, float>> worth = [];
    private readonly HashSet<string> open = [];

    /// <summary>After this, newly unlocked currencies count.</summary>
    public void Clear() => worth.Clear();

    public void Add(Dictionary<string, float> amounts, string itemId, float amount)
    {
        foreach (var (currencyId, each) in GetWorth(itemId))
        {
            amounts[currencyId] = amounts.GetValueOrDefault(currencyId) + (each * amount);
        }
    }

    /// <summary>Amounts by currency for one of the item.</summary>
    public Dictionary<string, float> GetWorth(string itemId)
    {
        if (worth.TryGetValue(itemId, out var known))
        {
            return known;
        }

        if (!open.Add(itemId))
        {
            Log<CityEconomy>.Error("The loot of {0} contains itself", itemId);
            return [];
        }

        var found = Expand(itemId);
        open.Remove(itemId);
        return worth[itemId] = found;
    }

    private Dictionary<string, float> Expand(string itemId)
    {
        var amounts = new Dictionary<string, float>();
        switch (protoDB.GetDataByTypeAndId<ProtoData>(itemId))
        {
            case ProtoCurrency when features.IsItemUnlocked(itemId):
                amounts[itemId] = 1;
                break;
            case ProtoCurrency:
                break;
            case ProtoCityItem item:
                AddTable(amounts, protoDB.GetDataByTypeAndId<ProtoCityLootTable>(item.LootTable ?? ""));
                break;
            default:
                Log<CityEconomy>.Error("Unexpected ProtoData type with id {0} in ExpandLoot", itemId);
                break;
        }

        return amounts;
    }

    private void AddTable(Dictionary<string, float> amounts, ProtoCityLootTable? table)
    {
        foreach (var drop in (table?.FixedDrops).EmptyIfNull())
        {
            Add(amounts, drop.ItemId!, drop.Amount);
        }

        // A drop's weight counts for the group's total only: the server's estimates have it so.
        foreach (var group in (table?.WeightedDrops).EmptyIfNull().Where(d => features.IsItemUnlocked(d.ItemId)).GroupBy(static d => d.XorGroup ?? ""))
        {
            if (group.Sum(static d => d.Weight) is not 0 and var total)
            {
                foreach (var drop in group)
                {
                    Add(amounts, drop.ItemId!, drop.Amount / total);
                }
            }
        }
    }
}
