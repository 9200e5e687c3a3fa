using System.Numerics;
using Spirefold.Authoring.Models;
using Spirefold.Engine;

namespace Spirefold.Authoring.Board;

/// <summary>The scene around the city: sun, sea, camera, and the views that put the city on it.</summary>
internal static class BoardScene
{
    public const string Name = "Gameboard";

    private const int InterfaceLayer = 5;

    // Tiles from the camera to what it looks at, when the whole island shows and when a street does.
    private const float Far = 92;
    private const float Near = 13;

    private static readonly Vector3 TowardsSun = Vector3.Normalize(new(-0.79f, 0.56f, -0.27f));

    /// <param name="land">The templates that the views take from: roads by letter, signs, and what grows.</param>
    public static SceneObject Make(BoardLand land) => Template.Author(() =>
    {
        var root = new SceneObject(Name);
        AddSun(new SceneObject("Sun", root));
        AddCamera(new SceneObject("Camera", root));
        Templates.Island().Instantiate(root).Name = "Island";
        new SceneObject("Trees", root).Add<TreeDistSystem>().TreeDistConfigs = [new("DefaultWilderness", 1, land.Wilderness, [.. Countryside.Drawn])];
        AddViews(root, land);
        foreach (var (name, type) in ((string, LocatorType)[])[("Traffic", LocatorType.TRAFFIC_ROOT), ("Critters", LocatorType.CRITTER_ROOT), ("Buildings", LocatorType.BUILDING_ROOT)])
        {
            new SceneObject(name, root).Add<Locator>().type = type;
        }

        root.Find("Traffic")!.Add<TrafficStage>();
        new SceneObject("LandBorder", root).Add<LandBorder>().Line = GroundMarks.Border();
        new SceneObject("PassersBy", root).Add<PassersBy>().Figures = Inhabitants.PassersBy();
        root.Find("Critters")!.Add<GameboardViewCritters>();
        return root;
    });

    private static void AddSun(SceneObject sun)
    {
        sun.Transform.LocalRotation = Angles.LookRotation(-TowardsSun);
        var light = sun.Add<Light>();
        (light.Color, light.Intensity) = (new Color(1, 0.835f, 0.622f), 1.42f);
        var look = sun.Add<GlobalShaderManager>();
        look.RimLight = new Color(0.3f, 0.34f, 0.4f);
        look.AmbientLight = new Color(0.42f, 0.5f, 0.645f);
        look.ShadowLight = new Color(0.2f, 0.25f, 0.34f);
        look.CannotAffordMergeTint = Color.Rgb(0xA9B4C4);
        look.MergePulseColor = new Color(1, 0.85f, 0.45f);
        look.MergePulseParams = new Vector3(0.05f, 0.4f, 1);
        // To three quarters, as displayed.
        look.MergeDarkening = 0.55f;
        look.DistanceCueColor = Color.Rgb(0xCDE4F0, 0.15f);
        look.DistanceCueParams = new Vector2(24, 80);
        look.DistanceCueEffect = GlobalShaderManager.CueMode.Overlay;
    }

    private static void AddCamera(SceneObject eye)
    {
        var camera = eye.Add<Camera>();
        (camera.NearPlane, camera.FarPlane) = (2, 400);
        camera.CullingMask = ~(1 << InterfaceLayer);
        camera.BackgroundColor = Color.Rgb(0x2F98C4);
        eye.Add<CameraRTController>();
        eye.Add<SoundListener>();
        eye.Add<Locator>().type = LocatorType.CITY_CAMERA;
        var settings = eye.Add<GameboardCameraSettings>();
        (settings.Min, settings.Max) = (new Vector2(-17, -15), new Vector2(16, 17));
        settings.Land = [.. Coast.Tiles.Select(static tile => tile + new Vector2(0.5f))];
        (settings.minZoomFov, settings.maxZoomFov) = (35, 35);
        (settings.minPitch, settings.maxPitch) = (25, 45);
        (settings.minZoomDistance, settings.maxZoomDistance) = (Far, Near);
        // Each step brings it nearer by the same share of the way. Beyond 1 only the game goes, to show somebody small.
        settings.distanceCurve = Curve.Through([.. Enumerable.Range(0, 12).Select(static i => (i / 8f, (Far - (Far * MathF.Pow(Near / Far, i / 8f))) / (Far - Near)))]);
        (settings.StartingZoom, settings.FartherWhenLarge) = (0.79f, 0.29f);

        // Whoever aims must find the city still: it only goes along when something is carried right to the edge.
        var controller = eye.Add<GameboardCameraController>();
        (controller.EdgeDragScale, controller.EdgeDragThreshold) = (0.1f, 0.9f);

        // Just in front of it, so that nothing hides what is easy to miss.
        var membrane = new SceneObject("Membrane", eye);
        membrane.Add<CityMembrane>().TapRadius = 0.03f;
        var pane = membrane.Add<BoxCollider>();
        (pane.Center, pane.Size) = (new Vector3(0, 0, camera.NearPlane + 0.3f), new Vector3(12, 6, 0.02f));
    }

    private static void AddViews(SceneObject root, BoardLand land)
    {
        // All that stands in the city, whichever view shows it.
        var planning = new SceneObject("Planning", root);
        planning.Add<Locator>().type = LocatorType.CITY_PLANNING;
        var city = Add<GameboardViewCity>("City");
        (city.TapEffectPrefab, city.HoldEffectPrefab) = (BoardEffects.Tap, BoardEffects.Loosened);
        city.MovingTruckBurstVFX = BoardEffects.MovingIn;
        city.SparklePrefab = BoardEffects.TileSparkle;
        (city.CityFlyoffPrefab, city.CityFlyoffDiscoveryPrefab, city.CityFlyoffVisitorPrefab) = (CityFlyoffs.Amount, CityFlyoffs.Discovery, CityFlyoffs.Visitor);
        (city.CityFlyoffRelocatePrefab, city.CityProgressBarFlyoffPrefab) = (CityFlyoffs.Relocation, CityFlyoffs.Progress);
        // It gives way, then stretches towards the hand.
        city.HoldTargetYScaleCurve = Curve.Through((0, 0), (0.45f, -0.12f), (1, 0.1f));
        city.LotPrefab = GroundMarks.Lot();
        city.GroundCheckerColorProfile = GroundMarks.Lawns;
        (city.HeartBlipPrefabPlus, city.HeartBlipPrefabMinus) = (BoardEffects.HeartPlus, BoardEffects.HeartMinus);
        (city.GlowTerminatorRoad, city.GlowTerminatorRoadLX, city.GlowTerminatorRoadLZ) = (GlowEnds.Ahead, GlowEnds.FromRight, GlowEnds.FromLeft);
        (city.GlowTerminatorBuilding, city.GlowSourceBuilding) = (GlowEnds.Arrival, GlowEnds.Source);
        city.GlowTerminatorAnchor = new SceneObject("GlowTerminators", city.SceneObject).Transform;

        var empty = Add<GameboardViewEmpty>("Land");
        empty.GroundCheckerColorProfile = GroundMarks.Lawns;
        empty.HolePlugPrefab = land.Clod;
        empty.TileUnlockYOffsetCurve = Curve.Through((0, 0), (0.42f, 0.6f), (0.9f, 0), (1, 0));
        empty.TileUnlockXRotationCurve = Curve.Ease(0, 0, 0.9f, 360);
        (empty.TileUnlockTileFlipInitialDelay, empty.TileUnlockTileFlipDuration) = (0.5f, 0.55f);
        (empty.TileUnlockTileSwapDelay, empty.TileUnlockDelayBetweenTiles) = (0.23f, 0.09f);
        empty.TileUnlockLandVfx = BoardEffects.NewLand;

        var build = Add<GameboardViewBuild>("Plan");
        build.City = city;
        build.Materials = new(Ghost(0xF4C6A0), Ghost(0xF3DE9C), Ghost(0xA6CBE8), Ghost(0xCDB6C6));
        build.RoadSwaps = [new(land.Roads['I'].Get<MeshRenderer>()!.SharedMaterial, Ghost(0xBFE4F2))];
        build.ZoneAnchor = new SceneObject("Ghosts", build.SceneObject);
        build.DemolishVFX = build.DemolishVFXRoad = BoardEffects.Puff;

        var merge = Add<GameboardViewMerge>("Merge");
        merge.City = city;
        merge.MergeHighlightPrefab = GroundMarks.MergeHighlight.Template;
        merge.FootprintPrefab = GroundMarks.Footprint.Template;

        T Add<T>(string name)
            where T : GameboardView, new()
        {
            var view = new SceneObject(name, typeof(T) == typeof(GameboardViewEmpty) ? root : planning).Add<T>();
            (view.RoadE, view.RoadC, view.RoadI, view.RoadL, view.RoadT, view.RoadX) = (land.Roads['E'], land.Roads['C'], land.Roads['I'], land.Roads['L'], land.Roads['T'], land.Roads['X']);
            view.Avenues = land.Avenues;
            (view.EmptyLocked, view.EmptyLockedSign, view.EmptyLockedPremiumSign) = (land.Woods, land.Sign, land.PremiumSign);
            view.SubdivisionColor = new SingleColorPalette { Name = "Parcels", Colors = [Paints.Meadow.Color] };
            view.Target = view is GameboardViewCity ? GameboardModel.CellTarget.BLOB : GameboardModel.CellTarget.PLANNING;
            return view;
        }
    }

    private static Material Ghost(uint color)
    {
        var material = new Material(Shader.Lit, "Ghost") { Color = Color.Rgb(color) };
        material.EnableKeyword("GHOST");
        return material;
    }
}

/// <summary>What the board is made of.</summary>
internal sealed record BoardLand(
    IReadOnlyDictionary<char, SceneObject> Roads, SceneObject[] Avenues, SceneObject Sign, SceneObject PremiumSign, SceneObject Clod, BuildingAsset Woods, WildernessPrefabSet Wilderness);
