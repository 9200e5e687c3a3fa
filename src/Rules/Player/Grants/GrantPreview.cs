/*
 * Turns grant entries into a tree that shows what they would bring, without applying them.
 * FromGrant picks the form by kind: nested grants dissolve into the previews of their entries, a
 * loot table becomes a GrantPreviewOneOf whose choices carry chances, and other kinds that can be
 * shown become a GrantPreviewDirect. Flatten and ToStringDebug then walk the finished tree.
 */
using Quarn.Core.QLogger;

namespace Plugins.Game.GrantHelpers;

/// <summary>What a grant would bring: one thing, or one of several with their chances.</summary>
public abstract class GrantPreview(ProtoGrantEntry source, int quantity)
{
    /// <summary>
    /// For a choice out of a loot table that groups several things, this is the entry of the table,
    /// not that of the item.
    /// </summary>
    public ProtoGrantEntry Source { get; } = source;

    /// <summary>
    /// May differ from Source.Amount: a share of the wallet is shown as the currency it comes to.
    /// </summary>
    public int Quantity { get; } = quantity;

    /// <summary>In percent; null where nothing is left to chance.</summary>
    public double? Chance { get; set; }

    public static List<GrantPreview> FromGrants(IEnumerable<ProtoGrantEntry> grants, PlayerBlob player) =>
        [.. grants.SelectMany(g => FromGrant(g, player))];

    public static IEnumerable<GrantPreview> FromGrant(ProtoGrantEntry grant, PlayerBlob player) => grant.GrantType switch
    {
        ProtoGrantItemType.Grant => FromNested(grant, player),
        ProtoGrantItemType.LootTableDrop => FromLootTable(grant, player),
        ProtoGrantItemType.SubDivision or ProtoGrantItemType.Flag => [],
        _ => [GrantPreviewDirect.Of(grant, player)],
    };

    /// <summary>All that could come, each with its chance on its own level.</summary>
    public static List<GrantPreviewDirect> Flatten(IEnumerable<GrantPreview> grantPreviews)
    {
        var flat = new List<GrantPreviewDirect>();
        foreach (var preview in grantPreviews)
        {
            switch (preview)
            {
                case GrantPreviewDirect direct:
                    flat.Add(direct);
                    break;
                case GrantPreviewOneOf oneOf:
                    flat.AddRange(Flatten(oneOf.GrantPreviews));
                    break;
                default:
                    Log<GrantPreview>.Error("Unexpected GrantPreview type {0}", preview.GetType());
                    break;
            }
        }

        return flat;
    }

    /// <summary>
    /// The depth is the level in the tree and sets the indent; the outermost previews have 0.
    /// </summary>
    public abstract string ToStringDebug(int depth);

    /// <summary>
    /// With a chance of 7.5 and quantity 3 at depth 1 this gives two blanks of indent, then " 7.50%
    /// - 3x". The chance is padded to five characters so that those below 100 line up.
    /// </summary>
    protected string DescribeQuantity(int depth)
    {
        var indent = new string(' ', 2 * depth);
        return Chance is { } chance
            ? string.Create(System.Globalization.CultureInfo.InvariantCulture, $"{indent}{chance,5:0.00}% - {Quantity}x")
            : $"{indent}{Quantity}x";
    }

    private static IEnumerable<GrantPreview> FromNested(ProtoGrantEntry grant, PlayerBlob player)
    {
        if (player.ProtoDB.GetDataByTypeAndId<ProtoGrant>(grant.Id!) is not { } nested)
        {
            Log<GrantPreview>.Error("Cannot find grant with id {0}", grant.Id);
            return [];
        }

        // Repeats the entries instead of multiplying quantities: amount 2 shows each one twice.
        // Range throws on a negative count, hence the lower bound of 0. Each pass builds new
        // previews.
        return Enumerable.Range(0, Math.Max(0, grant.Amount)).SelectMany(_ => FromGrants(nested.Grants.EmptyIfNull(), player));
    }

    private static IEnumerable<GrantPreview> FromLootTable(ProtoGrantEntry grant, PlayerBlob player)
    {
        if (player.ProtoDB.GetDataByTypeAndId<ProtoLootTable>(grant.Id!) is not { } table)
        {
            Log<GrantPreview>.Error("Cannot find lootTable {0}", grant.Id);
            return [];
        }

        // With weights 1 and 3 the sum is 4 and one percent is 0.04, so the first item gets 1 /
        // 0.04 = 25.
        var onePercent = table.LootItems.Sum(static i => i.Weight) / 100.0;
        var choices = new List<GrantPreview>();
        foreach (var item in table.LootItems)
        {
            // The list fixes the objects. A lazy sequence would build new ones at each pass, and
            // the chance set below would be lost.
            var previews = FromGrant(item.Grant!, player).ToList();
            if (previews.Count == 0)
            {
                // An item with nothing to show is left out, but its weight stays in the sum, so
                // the chances shown may add up to less than 100.
                continue;
            }

            // Things that come together share one chance, so they are wrapped and the chance is
            // set on the wrapper; a single preview carries it itself.
            var choice = previews is [var single] ? single : new GrantPreviewOneOf(grant, 1, previews);
            choice.Chance = item.Weight / onePercent;
            choices.Add(choice);
        }

        return [new GrantPreviewOneOf(grant, grant.Amount, choices)];
    }
}
