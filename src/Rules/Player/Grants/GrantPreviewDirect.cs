/*
 * Describes a single granted thing with the name, icon and rarity that game data holds for it. Of
 * is the way in from GrantPreview.FromGrant: it looks up the record that fits the entry's kind and
 * fills in what that kind has. A missing record leaves these properties null instead of failing.
 */
namespace Plugins.Game.GrantHelpers;

/// <summary>One thing that the player gets.</summary>
public sealed class GrantPreviewDirect(ProtoGrantEntry source, int quantity) : GrantPreview(source, quantity)
{
    public string? Icon { get; private init; }

    public LocalizedObjectReference? Name { get; private init; }

    public string? RarityId { get; private init; }

    /// <summary>
    /// Shows the key of the name, not a translated text; without a name nothing follows the
    /// quantity.
    /// </summary>
    public override string ToStringDebug(int depth) => $"{DescribeQuantity(depth)} {Name?.Key}";

    internal static GrantPreviewDirect Of(ProtoGrantEntry grant, PlayerBlob player)
    {
        var database = player.ProtoDB;
        var (id, amount) = (grant.Id!, grant.Amount);
        switch (grant.GrantType)
        {
            case ProtoGrantItemType.Currency:
                return OfCurrency(amount);
            case ProtoGrantItemType.CurrencyPercentWallet:
                // The share is worked out from the player's wallet at this moment, so a preview
                // made earlier may show another number than the grant then brings.
                return OfCurrency(player.Wallet.GetCurrency(id).GetShare(amount));
            case ProtoGrantItemType.Building or ProtoGrantItemType.BuildingOnBoard:
                var building = database.GetDataByTypeAndId<ProtoBuilding>(id);
                // Without a record the name falls back to a key built from the id: "Farm" becomes
                // "Farm_name".
                return new(grant, amount) { Name = building?.Name ?? NameOfBuilding("_name"), RarityId = building?.Rarity };
            case ProtoGrantItemType.BuildingXp:
                // Experience has a name of its own, so the key is built from the id even if the
                // building has a record.
                return new(grant, amount) { Name = NameOfBuilding("_xp"), RarityId = database.GetDataByTypeAndId<ProtoBuilding>(id)?.Rarity };
            case ProtoGrantItemType.LootPack:
                var pack = database.GetDataByTypeAndId<ProtoLootPack>(id);
                return new(grant, amount) { Name = pack?.Name, Icon = pack?.Icon };
            case ProtoGrantItemType.HeroCitizen:
                var citizen = database.GetDataByTypeAndId<ProtoCitizen>(id);
                return new(grant, amount) { Name = citizen?.Name, RarityId = citizen?.RarityId };
            default:
                // GrantPreview.FromGrant answers nested grants, loot tables, subdivisions and
                // flags itself. A kind without a case throws instead of being shown as something
                // else.
                throw new ArgumentOutOfRangeException("GrantType", grant.GrantType.ToString());
        }

        LocalizedObjectReference NameOfBuilding(string suffix) => new() { Package = "Building", Key = id + suffix };

        GrantPreviewDirect OfCurrency(int quantity)
        {
            var currency = database.GetDataByTypeAndId<ProtoCurrency>(id);
            return new(grant, quantity) { Name = currency?.Name, Icon = currency?.Icon };
        }
    }
}
