using Plugins.Game.GrantHelpers;

namespace Spirefold;

/// <summary>How likely a card of a crate is of a rarity, in percent.</summary>
public sealed record RarityShare(ProtoRarity Rarity, double Chance)
{
    /// <summary>From common to rare. What can't come is left out.</summary>
    public static IReadOnlyList<RarityShare> Of(IEnumerable<GrantPreviewDirect> drops) =>
    [
        .. from drop in drops
           let chance = drop.Chance ?? 0
           where chance > 0
           group chance by StorePanelEntryPreviewViewModel.RarityOf(drop) into rarity
           where rarity.Key is not null
           orderby rarity.Key.Order
           select new RarityShare(rarity.Key, rarity.Sum()),
    ];
}
