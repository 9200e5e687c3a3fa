using System.Collections;
using System.Numerics;
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The animals and balloons that are seen, and what becomes of them.</summary>
public sealed class GameboardViewCritters : Component
{
    private const float BalloonHeight = 2.5f;
    private const int SoonestBalloon = 150;
    private const int LatestBalloon = 300;
    private const string PlacesEnding = "_places";

    // Canvas units over the park: what an animal brings stands above the bar that it fills.
    private const float GainHeight = 160;
    private const float BarHeight = 140;

    private static readonly RecordName<ProtoSound> ClaimSound = new("CritterClaim");
    private static readonly RecordName<ProtoSound> ParkReadySound = new("ParkLevelReady");

    private readonly List<Animal> wild = [];
    private readonly Dictionary<TileCoordinates, Animal> inParks = [];
    private readonly List<HotAirBalloon> balloons = [];
    private readonly List<Animal> arrived = [];
    private readonly List<Critter> leaving = [];
    private TileCoordinates? inspected;
    private float nextAnimal;
    private float nextBalloon;

    /// <summary>The one that came first of those in the air.</summary>
    public HotAirBalloon? ActiveBalloon => balloons.FirstOrDefault();

    public bool CanSpawnWildernessCritters =>
        !Board.Visiting && IsUnlocked(ProtoFeature.Critters) && wild.Count < (int)Database.GetSetting(Settings.CritterWildernessCap);

    /// <summary>Not over another player's city, nor while a game covers this one.</summary>
    public bool CanSpawnHotAirBalloon =>
        !Board.Visiting
        && ToDoList.Controller is not MinigameController
        && IsUnlocked(ProtoFeature.Balloons)
        && Board.GetWalletCurrency(PlayerBlob.CurrencyCoinId).GetAmount() < (int)Database.GetSetting(Settings.BalloonSpawnCoinLimit);

    private static GameboardModel Board => GameboardModel.Instance;

    private static IProtoDatabase Database => ModelRoot.Instance.ProtoDB;

    /// <summary>The first animal of that kind on open land.</summary>
    public Critter? GetWildernessCritter(string critterId) => wild.Find(c => c.ProtoData.id == critterId);

    public void SpawnWildernessCritter(ProtoCritter protoData, TileCoordinates coord)
    {
        if (Spawn<Animal>(protoData, coord, 0) is { } animal)
        {
            wild.Add(animal);
            animal.ShowPin();
            PlaySound(protoData.SpawnSfx);
        }
    }

    /// <summary>An animal that has lived in a park for long.</summary>
    public void SpawnParkCritter(ProtoCritter protoData, TileCoordinates coord)
    {
        RemoveParkCritter(coord);
        if (Spawn<Animal>(protoData, coord, 0) is { } animal)
        {
            MoveIn(animal, coord);
        }
    }

    public void SpawnHotAirBalloon(ProtoCritter protoData, TileCoordinates coord, bool usePresetColors)
    {
        if (Spawn<HotAirBalloon>(protoData, coord, BalloonHeight, b => b.UsePresetColors = usePresetColors) is { } balloon)
        {
            balloons.Add(balloon);
        }
    }

    public void RemoveParkCritter(TileCoordinates coord)
    {
        if (inParks.Remove(coord, out var animal))
        {
            animal.SceneObject.Destroy();
        }
    }

    internal void OnZoopComplete(Animal animal) => arrived.Add(animal);

    internal void OnBalloonExit(HotAirBalloon balloon) => leaving.Add(balloon);

    internal void ClearAllCritters()
    {
        leaving.AddRange([.. wild, .. inParks.Values, .. balloons]);
        wild.Clear();
        inParks.Clear();
        arrived.Clear();
    }

    /// <summary>Something was built where animals stood.</summary>
    internal void OnEmptyTileFilled(TileCoordinates coord)
    {
        foreach (var animal in wild.Where(a => a.Transform.ToTileCoordinates() == coord).ToArray())
        {
            wild.Remove(animal);
            animal.SceneObject.Destroy();
        }
    }

    internal void OnInspect(TileCoordinates? coord)
    {
        if (inspected == coord)
        {
            return;
        }

        if (inspected is { } before)
        {
            inParks.GetValueOrDefault(before)?.StopInspect();
            ShowReadyPark(before);
        }

        inspected = coord;
        if (coord is { } now)
        {
            inParks.GetValueOrDefault(now)?.StartInspect();
        }
    }

    protected override void OnAwake()
    {
        nextAnimal = DrawAnimalPause();
        nextBalloon = SharedRandom.Int(SoonestBalloon, LatestBalloon);
        Board.CritterSystem.View = this;
    }

    protected override void OnUpdate()
    {
        var dt = Clock.Delta;
        foreach (var animal in wild)
        {
            animal.UpdateCritter(dt);
        }

        foreach (var animal in inParks.Values)
        {
            animal.UpdateCritter(dt);
        }

        // A balloon waits while the player plans, so that it can't be missed.
        if (!BuildModeModel.Instance.IsBuildPanel.Value)
        {
            foreach (var balloon in balloons)
            {
                balloon.UpdateCritter(dt);
            }
        }

        foreach (var animal in arrived)
        {
            Claim(animal);
        }

        arrived.Clear();
        RemoveThoseWhoLeave();
        SpawnInTime(dt);
    }

    protected override void OnDestroy()
    {
        if (ModelRoot.InstanceOrNull?.City is { } city && city.GameboardModel.CritterSystem.View == this)
        {
            city.GameboardModel.CritterSystem.View = null;
        }
    }

    private static bool IsUnlocked(ProtoFeature feature) => ModelRoot.Instance.FeatureMonitoringSystem.IsFeatureUnlocked(feature);

    private static float DrawAnimalPause() =>
        SharedRandom.Int(Database.GetSetting(Settings.CritterMinSpawnTime), Database.GetSetting(Settings.CritterMaxSpawnTime));

    private static void PlaySound(string? sound)
    {
        if (!string.IsNullOrEmpty(sound))
        {
            SoundSystem.RaiseAudio(sound);
        }
    }

    private static bool IsReadyToGrow(ProtoBuilding park, int xp) => park.ConstructionData is { UpgradeTo.Length: > 0 } levels && xp >= levels.UpgradeXp;

    private static T? Spawn<T>(ProtoCritter protoData, TileCoordinates coord, float height, Action<T>? prepare = null)
        where T : Critter
    {
        if (UIContext.Instance.CritterRoot is not { } root)
        {
            return null;
        }

        if (KvAssetManager.Load<SceneObject>(protoData.Prefab) is not { } template || template.Get<T>() is null)
        {
            Log<GameboardViewCritters>.Error("Could not find critter prefab: {0}", protoData.Prefab);
            return null;
        }

        var critter = GameHelper.AddChild<T>(root, template)!;
        critter.Transform.LocalPosition = new Vector3(coord.x + 0.5f, height, coord.y + 0.5f);
        prepare?.Invoke(critter);
        critter.Init(protoData);
        return critter;
    }

    private void SpawnInTime(float dt)
    {
        nextAnimal -= dt;
        if (nextAnimal <= 0)
        {
            Board.CritterSystem.TrySpawnWildernessCritter();
            nextAnimal = DrawAnimalPause();
        }

        nextBalloon -= dt;
        if (nextBalloon <= 0)
        {
            nextBalloon = SoonestBalloon;
            if (CanSpawnHotAirBalloon)
            {
                Board.CritterSystem.SpawnHotAirBalloon(usePresetColors: false);
                nextBalloon = SharedRandom.Int(SoonestBalloon, LatestBalloon);
            }
        }
    }

    private void RemoveThoseWhoLeave()
    {
        foreach (var critter in leaving)
        {
            balloons.RemoveAll(b => b == critter);
            critter.SceneObject.Destroy();
        }

        leaving.Clear();
    }

    /// <summary>An empty park takes the animal in; any other one only learns from it.</summary>
    private void Claim(Animal animal)
    {
        var coord = animal.Transform.ToTileCoordinates();
        SoundSystem.RaiseAudio(ClaimSound);
        StartRoutine(Celebrate(coord, animal.ProtoData));
        var isNewHome = !inParks.ContainsKey(coord);
        wild.Remove(animal);
        BuildModeModel.Instance.AddCritterXP(coord, animal.ProtoData, isNewHome);
        if (isNewHome)
        {
            MoveIn(animal, coord);
        }
        else
        {
            animal.SceneObject.Destroy();
        }
    }

    private void MoveIn(Animal animal, TileCoordinates coord)
    {
        RemoveParkCritter(coord);
        inParks[coord] = animal;
        var tile = Board.Get(coord);
        var look = Board.GetBuilding?.Invoke(coord)?.SceneObject.Name.Replace("(Clone)", "", StringComparison.Ordinal);
        animal.SetParkDetails(tile?.Rotation ?? 0, look is null ? null : KvAssetManager.Load<ParkOffset>(look + PlacesEnding));
    }

    /// <summary>Tells what the park has learnt, and who is new to the player.</summary>
    private IEnumerator Celebrate(TileCoordinates coord, ProtoCritter critter)
    {
        if (Board.GetBuilding?.Invoke(coord) is not { BuildingData: { } park } view || Board.Get(coord) is not { } tile)
        {
            yield break;
        }

        var isDiscovery = !LocalPlayerInfo.Instance.Blob.DiscoveredIds.Contains(critter.id);
        view.OnCritterClaimed();
        var levels = park.ConstructionData;
        if (!IsReadyToGrow(park, tile.Xp) && !string.IsNullOrEmpty(levels.UpgradeTo))
        {
            Raise(Board.SpawnCityFlyoff?.Invoke(view.SceneObject, "CritterXpFlyoff", critter.Xp), GainHeight);
            var bar = Board.SpawnCityProgressBarFlyoff?.Invoke(view.SceneObject, "RatioSprite", tile.Xp, levels.UpgradeXp, critter.Xp, park.Level(Database) + 1, "xpcritter");
            Raise(bar, BarHeight);
            yield return Wait.Seconds(bar?.DurationSeconds ?? 1);
            if (IsReadyToGrow(park, tile.Xp + critter.Xp))
            {
                SoundSystem.RaiseAudio(ParkReadySound);
                ShowReadyPark(coord);
            }
        }

        if (isDiscovery)
        {
            ProjectCompleteDialogController.Show(ProjectCompleteDialogController.AnnouncementType.CritterDiscovered, critter.id);
        }
    }

    private static void Raise(ViewModelBase? flyoff, float height) => flyoff?.Transform.LocalPosition += new Vector3(0, height, 0);

    private void ShowReadyPark(TileCoordinates coord)
    {
        if (coord != inspected && Board.GetBuilding?.Invoke(coord) is { BuildingData: { } park } view && IsReadyToGrow(park, Board.Get(coord)?.Xp ?? 0))
        {
            MaterialMapper.RemapMaterials(view.SceneObject, MaterialMapper.MaterialMapType.SHEEN);
        }
    }
}
