using Spirefold.Authoring.Models;

namespace Spirefold.Authoring;

/// <summary>What a family of buildings means to a city. Footprints and the number of levels are those of its models.</summary>
/// <param name="Act">Gives a building what it does, for a level from 1.</param>
internal sealed record BuildingLine(BuildingFamily Family, Action<ProtoBuilding, int> Act)
{
    public string Rarity { get; init; } = Rarities.Common;

    /// <summary>The level that a single building counts as.</summary>
    public int FirstLevel { get; init; } = 1;

    /// <summary>Coins that the purse holds from the first one on; 0 for those that follow the curve, or change nothing.</summary>
    public int Purse { get; init; }

    public IEnumerable<ProtoBuilding> Records => Enumerable.Range(1, Family.Levels.Length).Select(Make);

    public string IdOf(int level) => Family.IdOf(level);

    private ProtoBuilding Make(int number)
    {
        var level = FirstLevel + number - 1;
        var building = new ProtoBuilding
        {
            id = IdOf(number),
            Common = Rarity == Rarities.Common,
            Rarity = Rarity,
            Storable = true,
            TapSound = Family.Zone switch
            {
                ZoneType.HOME => "HomeTap",
                ZoneType.SHOP => "ShopTap",
                ZoneType.OFFICE => "OfficeTap",
                ZoneType.FACTORY => "FactoryTap",
                _ => "PlaceTap",
            },
            CityScore = Balance.Readable(Balance.CityScore(level) * Rarities.Worth(Rarity)),
            MaxGold = ProtoBuilding.CakeZones.Contains(Family.Zone) ? Balance.CoinCap(level) : Purse,
            ZoneData = new() { Type = Family.Zone, Rule = AdjacencyRule.ROAD, SubType = Family.SubType },
            ConstructionData = new()
            {
                X = Family.TilesWide,
                Y = 1,
                Z = Family.TilesDeep,
                Cost = Balance.MergePrice(Math.Max(1, level - 1)),
                ConstructionSeconds = Balance.ConstructionSeconds(level),
                BuildingAssetPath = IdOf(number),
                UpgradeFrom = number > 1 ? IdOf(number - 1) : null,
                UpgradeTo = number < Family.Levels.Length ? IdOf(number + 1) : null,
                Celebrate = level >= 5,
            },
        };
        Act(building, level);

        // Only now: what it earns follows its family.
        building.Rarity = Rarities.Of(Rarity, level);
        return building;
    }
}
