using Plugins.Game.GrantHelpers;

namespace Spirefold;

/// <summary>What can be in a crate, and how likely, as it is rolled: through all tables that lie behind each other.</summary>
public static class LootOdds
{
    /// <summary>Everything that a single card can bring, with its chance in percent. What the crate holds in any case has none.</summary>
    public static List<GrantPreviewDirect> Of(ProtoLootPack pack, PlayerBlob player)
    {
        var drops = new List<GrantPreviewDirect>();
        foreach (var grant in pack.Grants)
        {
            Add(drops, grant, null, player);
        }

        return drops;
    }

    /// <summary>How many cards the crate holds.</summary>
    public static int CountCards(ProtoLootPack pack) => pack.Grants.Sum(static g => g.GrantType == ProtoGrantItemType.LootTableDrop ? g.Amount : 1);

    /// <summary>What comes next, while the first contents of a crate come in a fixed order; then null.</summary>
    public static ProtoGrantEntry? FindNext(ProtoLootPack pack, PlayerBlob player) =>
        pack.Grants is [{ GrantType: ProtoGrantItemType.LootTableDrop, Id: { } id }] && player.ProtoDB.GetDataByTypeAndId<ProtoLootTable>(id) is { } table
            ? table.ForcedRolls.EmptyIfNull().ElementAtOrDefault(player.LootTableRolls[id])
            : null;

    private static void Add(List<GrantPreviewDirect> drops, ProtoGrantEntry grant, double? chance, PlayerBlob player)
    {
        if (grant.GrantType == ProtoGrantItemType.LootTableDrop && player.ProtoDB.GetDataByTypeAndId<ProtoLootTable>(grant.Id!) is { } table)
        {
            foreach (var (item, share) in LootTableHelper.CountRolls(table))
            {
                Add(drops, item, (chance ?? 100) * share / 100, player);
            }

            return;
        }

        foreach (var preview in GrantPreview.Flatten(GrantPreview.FromGrant(grant, player)))
        {
            preview.Chance = chance;
            drops.Add(preview);
        }
    }
}
