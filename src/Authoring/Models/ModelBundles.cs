using Spirefold.Authoring.Board;
using Spirefold.Authoring.Sounds;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>All models of the game, as the templates and assets that game data and code ask for by name.</summary>
internal static class ModelBundles
{
    private static readonly (string Suffix, int Floors, float UpTo)[] Sites = [("short", 1, 0.8f), ("medium", 3, 1.5f), ("tall", 6, float.MaxValue)];

    private static readonly (string Letter, RoadShape Shape)[] Roads =
    [
        ("E", RoadShape.Alone), ("C", RoadShape.End), ("I", RoadShape.Straight), ("L", RoadShape.Corner), ("T", RoadShape.Junction), ("X", RoadShape.Crossing),
    ];

    /// <summary>In the order of <see cref="Growing"/>; plain grass comes first; a plant that is named twice comes up twice as often.</summary>
    private static readonly string[][] Wilderness =
    [
        [""], ["", "", "", "", "Meadow"], ["Flowers"], ["Bushes", "Stones"], ["Birches"], ["Blossom"], ["Grove"], ["Flock"],
        ["Forest"], ["Forest", "Forest", "Firs"], ["Firs", "Firs", "Forest"],
    ];

    public static IReadOnlyList<ModelBundle> All { get; } =
    [
        new("buildings", AddBuildings),
        new("land", AddLand),
        new("inhabitants", AddInhabitants),
        new("wares", CrateModels.AddTo),
        new("sounds", SoundBundle.Fill),
        new("pictures", static bundle => AddPictures(bundle)),
    ];

    private static void AddBuildings(BundleWriter bundle)
    {
        foreach (var (suffix, floors, _) in Sites)
        {
            var site = Templates.Site($"DefaultConstruction_1x1_{suffix}", SiteModels.Construction(floors));
            bundle.Add(site);
            bundle.Add(new ConstructionAsset { Name = SiteOf(suffix), Variations = [site] });
        }

        var looks =
            from family in Buildings.Families
            from level in Enumerable.Range(1, family.Levels.Length)
            from variation in Enumerable.Range(0, family.VariationsOf(level))
            select (Family: family, Level: level, Variation: variation);
        var models = looks.AsParallel().AsOrdered().Select(static l => (l.Family, Id: l.Family.IdOf(l.Level), Mesh: l.Family.Model(l.Level, l.Variation)));
        foreach (var building in models.ToArray().GroupBy(static m => m.Id))
        {
            var family = building.First().Family;
            if (!BuildingPalettes.For(family).Any() && building.Any(static m => BuildingPalettes.IsFor(m.Mesh)))
            {
                throw new InvalidDataException($"{building.Key} has no colours: {nameof(BuildingPalettes)} lacks palettes for {family.Zone} and {nameof(family.SubType)} {family.SubType}.");
            }

            AddBuilding(bundle, building.Key, [.. building.Select(static m => Templates.Building(m.Mesh.Name, m.Mesh, m.Family))]);
        }

        AddBuilding(bundle, "BuildingMysteryBox", Templates.MysteryBox("MysteryBox", SiteModels.MysteryBox()));
        foreach (var palette in BuildingPalettes.All)
        {
            bundle.Add(new BuildingColorPalette { Name = palette.Id, Colors = palette.Paints });
        }
    }

    private static void AddLand(BundleWriter bundle)
    {
        var roads = Roads.ToDictionary(static r => r.Letter[0], static r => Templates.Road($"Road{r.Letter}", RoadModels.Model(r.Shape)));
        AddBuilding(bundle, "Water", Templates.Bare("Water"));
        SceneObject[] avenues = [roads['I'], .. RoadModels.Avenues.Skip(1).Select(static model => Templates.Road(model.Name, model))];
        var (clod, sign, premiumSign) = (
            Templates.Plain("HolePlug", SiteModels.Turf()),
            Templates.Sign("LandSign", SiteModels.Sign(false), isPremium: false),
            Templates.Sign("LandSignPremium", SiteModels.Sign(true), isPremium: true));
        Array.ForEach([.. roads.Values, .. avenues.Skip(1), clod, sign, premiumSign], part => bundle.Add(part));
        AddBuilding(bundle, "BuildingHole", Templates.Plain("Hole", SiteModels.Hole()));

        var grass = Templates.Wild("Grass", null);
        AddBuilding(bundle, "BuildingEmpty", grass);
        var plants = NatureModels.Plants.ToDictionary(static p => p.Key, static p => p.Value.Select(static look => Templates.Wild(look.Name, look)).ToArray());
        var anyWoods = AddBuilding(bundle, "EmptyLocked", [.. plants["Grove"], .. plants["Forest"], .. plants["Firs"]]);
        var woods = new WildernessPrefabSet.LevelRange((int)Growing.MixedWoods, (int)Growing.Firs + 1);
        var wilderness = new WildernessPrefabSet
        {
            Name = "DefaultWilderness",
            LeftCornerRange = woods,
            TopCornerRange = woods,
            BottomCornerRange = woods,
            RightCornerRange = woods,
            CenterRange = woods,
            WildernessPrefabGroups = [.. Wilderness.Select((names, level) => new WildernessPrefabSet.WildernessPrefabGroup(level, Weigh(names)))],
        };
        bundle.Add(wilderness);
        foreach (var blip in Blips.All)
        {
            bundle.Add(blip);
        }

        bundle.Add(BoardScene.Make(new(roads, avenues, sign, premiumSign, clod, anyWoods, wilderness)));

        WildernessPrefabSet.WeightedPrefab[] Weigh(string[] names) =>
            [.. names.CountBy(static n => n).SelectMany(n => n.Key.Length == 0 ? [new(n.Value * 3, grass)] : plants[n.Key].Select(p => new WildernessPrefabSet.WeightedPrefab(n.Value, p)))];
    }

    private static void AddInhabitants(BundleWriter bundle)
    {
        foreach (var (name, model) in VehicleModels.All)
        {
            bundle.Add(Inhabitants.Car(name, model()));
        }

        foreach (var figure in People.Heroes.SelectMany(Inhabitants.Hero).Prepend(Inhabitants.Person(People.Meeple)))
        {
            bundle.Add(figure);
        }

        foreach (var resident in Residents.All)
        {
            bundle.Add(Inhabitants.Figure(resident));
        }

        foreach (var animal in Animals.All.Values)
        {
            bundle.Add(Inhabitants.Animal(animal));
        }

        Array.ForEach([.. Handovers.All], thing => bundle.Add(thing));
        bundle.Add(Inhabitants.Balloon("HotAirBalloon"));
        foreach (var asset in Turns.All.Concat<DataAsset>(ParkPlaces.All))
        {
            bundle.Add(asset);
        }
    }

    private static void AddPictures(BundleWriter bundle)
    {
        foreach (var picture in Pictures.All)
        {
            bundle.Add(picture);
        }
    }

    private static BuildingAsset AddBuilding(BundleWriter bundle, string id, params SceneObject[] looks)
    {
        Array.ForEach(looks, look => bundle.Add(look));
        var asset = new BuildingAsset { Name = id, Variations = [.. looks.Select(static look => new BuildingVariation(look, SiteFor(look)))] };
        bundle.Add(asset);
        return asset;
    }

    private static string SiteFor(SceneObject building)
    {
        var height = building.Find("CoinAnchor")?.Transform.LocalPosition.Y ?? 0;
        return SiteOf(Sites.First(s => height < s.UpTo).Suffix);
    }

    private static string SiteOf(string suffix) => $"Construction_{suffix}";
}
