/*
 * Builds the scene objects for buildings, land signs, roads, wild tiles, building sites and the
 * island. The public methods go through Author, which makes a named root, lets the given action
 * fill it and returns it inside Template.Author. The actions hang parts under the root with
 * Ground, Model, Join and Lay, which end in Show, where mesh and material are set. What depends on
 * the height, the anchors and the collider, comes after the parts that decide it. The materials
 * and meshes in the static fields are shared, so a change to one shows wherever it is used.
 */
using System.Numerics;
using Spirefold.Authoring.Board;
using Spirefold.Authoring.Screens;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>Scene objects around the models, with the parts that the board looks for by name.</summary>
internal static class Templates
{
    /// <summary>
    /// How many pieces of shore go into one mesh: 16 pieces would give meshes of 7, 7 and 2. With
    /// more detailed pieces it may have to fall, to stay under the limit named in Island.
    /// </summary>
    private const int MostShores = 7;

    private static readonly Material Lit = new(Shader.Lit, "Models");
    private static readonly Material Grass = new(Shader.Ground, "Grass");
    /// <summary>
    /// A material of its own, though Grass has the same shader: the value that MakeShore sets would
    /// otherwise change the grass too.
    /// </summary>
    private static readonly Material Shore = MakeShore();
    private static readonly Material Smoke = new(Shader.Smoke, "Smoke");
    private static readonly Mesh Tile = NatureModels.Ground();
    private static readonly Mesh Rising = Puffs.Make(7);

    /// <summary>Its own grass, which pictures of it leave out, its model, and the points for what rises from it.</summary>
    public static SceneObject Building(string name, Mesh model, BuildingFamily family) =>
        Building<BuildingViewModel>(name, model, family);

    /// <summary>It twinkles when it can be opened, and bursts when it is.</summary>
    public static SceneObject MysteryBox(string name, Mesh model) => Building<BuildingMysteryBoxViewModel>(name, model, null, static box =>
    {
        // Only a reference to the effect, whereas the twinkle below is instantiated under the box
        // and becomes part of the template.
        box.PrefabOnDestroyVfx = BoardEffects.Confetti;
        BoardEffects.Twinkle.Instantiate(box.SceneObject).Transform.ShownWhen(nameof(BuildingMysteryBoxViewModel.CurrentState), BuildingMysteryBoxViewModel.State.Ready);
    });

    /// <summary>
    /// Without a family the building covers one tile and has no moving pieces. The fill action runs
    /// once the view has its anchors, and before the collider is added.
    /// </summary>
    private static SceneObject Building<T>(string name, Mesh model, BuildingFamily? family, Action<T>? fill = null)
        where T : BuildingViewModel, new() => Author(name, root =>
    {
        var (tilesWide, tilesDeep) = (family?.TilesWide ?? 1, family?.TilesDeep ?? 1);
        var ground = Ground(root);
        // One shared tile is stretched instead of making a mesh per size: a family of 2 by 3 tiles
        // gives a scale of (2, 1, 3).
        ground.Transform.LocalScale = new Vector3(tilesWide, 1, tilesDeep);
        ground.Add<BuildingRemovalTag>().RemoveForMode = BuildingRemovalTag.Mode.UI;
        root.Add<MeshPainter>();
        var part = Model(root, "Model", model);
        part.Add<MeshPainterTarget>();
        part.Add<GhostedHouse>();
        part.Add<AccentPiece>().SpawnData = Accents.Bounce;
        // Starts at the top of the still model and grows with the moving pieces. The coin anchor
        // and the collider both use the result, so they have to come after the loop.
        var height = model.Bounds.Max.Y;
        foreach (var piece in family?.Moving ?? [])
        {
            // A null family gives an empty list above, so the loop body runs only when there is
            // one.
            var moving = piece.AddTo(part, family!.Rise, Lit);
            moving.Add<GhostedHouse>();
            // The top of a piece is the sum of three heights: a rise of 0.5, a place at 0.1 and a
            // mesh 0.3 high reach 0.9.
            height = MathF.Max(height, family.Rise + piece.Place.Y + moving.Get<MeshFilter>()!.Mesh!.Bounds.Max.Y);
        }

        AddSmoke(root, model);
        root.Add<AccentSpawner>();
        var view = AddView<T>(root, height);
        // One number fills the three axes, and the longer side decides: 2 by 3 tiles give a scale
        // of 3.
        view.TapAnchor!.LocalScale = new Vector3(Math.Max(tilesWide, tilesDeep));
        fill?.Invoke(view);
        Block(root, height, tilesWide, tilesDeep).IsExact = true;
    });

    // Over the first chimney, and of all second looks over none: a town where each house smokes is a town on fire.
    private static void AddSmoke(SceneObject root, Mesh model)
    {
        // Finds the first corner painted as soot, or -1 when the model has none.
        var sooty = Array.IndexOf(model.Colors, MeshKit.Soot);
        if (sooty < 0 || model.Name.EndsWith('b') || model.Name.EndsWith('d'))
        {
            return;
        }

        var smoke = new SceneObject("Smoke", root);
        // The middle between a corner and the next but one, which is the centre of a four-cornered
        // face: (0, 1, 0) and (0.2, 1, 0.2) give (0.1, 1, 0.1). The first sooty face must
        // therefore list its four corners in order. The model stands at the root's origin, so its
        // coordinates hold here too.
        smoke.Transform.LocalPosition = (model.Vertices[sooty] + model.Vertices[sooty + 2]) / 2;
        smoke.Add<BuildingRemovalTag>().RemoveForMode = BuildingRemovalTag.Mode.UI;
        Show(smoke, Rising, Smoke);
        var renderer = smoke.Get<MeshRenderer>()!;
        renderer.CastsShadow = false;
        // Over all else that is seen through, so that one call draws the smoke of a whole city.
        renderer.SortingOrder = 1;
    }

    /// <summary>Stands on land that is for sale. What that asks for is on a pin over it.</summary>
    public static SceneObject Sign(string name, Mesh model, bool isPremium) => Author(name, root =>
    {
        LandGround(root);
        var sign = root.Add<SubdivisionSign>();
        (sign.SignGO, sign.ReadyVFX) = (Model(root, "Model", model), BoardEffects.Twinkle);
        // Just one of the two tap components is added, and either needs the sign made above.
        if (isPremium)
        {
            root.Add<TapShowSubdivisionPurchaseDialog>().Sign = sign;
        }
        else
        {
            root.Add<TapUnlockSubdivision>().Sign = sign;
        }

        // A sign has the plain building view as well, which gives it the same two anchors.
        AddView<BuildingViewModel>(root, model.Bounds.Max.Y);
        Block(root, model.Bounds.Max.Y);
    });

    public static SceneObject Road(string name, Mesh model) => Author(name, root =>
    {
        Show(root, model, Lit);
        root.Add<RoadViewModel>();
    });

    /// <summary>A tile of grass with what grows on it.</summary>
    public static SceneObject Wild(string name, Mesh? plants) => Author(name, root =>
    {
        LandGround(root);
        if (plants is not null)
        {
            // Get finds the component that LandGround has just added, so that call must come
            // first. Without plants the tile stays bare grass.
            root.Get<Ground>()!.Plants = Model(root, "Plants", plants).Transform;
        }
    });

    /// <summary>Its pieces lie side by side, so that each can grow on its own.</summary>
    public static SceneObject Site(string name, IEnumerable<Mesh> pieces) => Author(name, root =>
    {
        Ground(root);
        // With no pieces it stays 0, and the collider is flat.
        var height = 0f;
        foreach (var (i, piece) in pieces.Index())
        {
            // The first piece bounces and the others drop. Priorities count up with the pieces but
            // stop at 10, so the eleventh and twelfth share the same one.
            var accent = Model(root, piece.Name, piece).Add<AccentPiece>();
            (accent.SpawnData, accent.Priority) = (i == 0 ? Accents.Bounce : Accents.Drop, Math.Min(i, 10));
            height = MathF.Max(height, piece.Bounds.Max.Y);
        }

        root.Add<AccentSpawner>();
        var site = root.Add<ConstructionState>();
        (site.ReadyVFX, site.CompleteVFX, site.CornerVFX) = (BoardEffects.Twinkle, BoardEffects.Puff, BoardEffects.Confetti);
        Block(root, height);
    });

    public static SceneObject Plain(string name, Mesh model) => Author(name, root => Show(root, model, Lit));

    /// <summary>What is never built on: beach, sea, and what lies there.</summary>
    public static SceneObject Island() => Author("Island", root =>
    {
        // The graphics card counts to 65,535 corners in a mesh.
        foreach (var shores in IslandModels.Shores().Chunk(MostShores))
        {
            // Each chunk becomes an object of its own, with one part per piece of shore.
            Join("Shore", root, shores, Shore).Get<MeshRenderer>()!.CastsShadow = false;
        }

        // The object is moved to the water level, so heights in the sea's mesh count from there.
        Join("Sea", root, IslandModels.Sea(), new Material(Shader.Water, "Sea")).Transform.LocalPosition = new Vector3(0, Coast.WaterLevel, 0);
        // What lies in the same chunk becomes one part of the joined mesh. Sorting by key keeps
        // the order of the parts independent of the order in which the things are listed.
        Join("Beach", root, BeachLife.All().GroupBy(static t => IslandModels.ChunkOf(t.Place)).OrderBy(static g => g.Key).Select(static g => g.Select(static t => (t.Mesh, t.Matrix)).ToArray()), Lit);

        foreach (var track in Tracks.All)
        {
            Lay(AddScenery(root, track.Name, track.Tiles), track.Mesh, Lit);
        }

        foreach (var scene in CountryLife.All)
        {
            // Scenery outside the village is marked as wild; the tracks above keep the default and
            // are not.
            scene.Build(AddScenery(root, scene.Name, [.. scene.Tiles], !scene.IsInVillage), Lit);
        }

        var gull = ShoreModels.Gull();
        foreach (var (x, z, reach, seconds) in ((float, float, float, float)[])[(-3.5f, -7, 1.7f, 17), (3, -6, 2.3f, 23), (-6, -8.5f, 1.3f, 14)])
        {
            AddGulls(root, gull, new Vector3(x, 1.3f, z), reach, seconds);
        }
    });

    /// <summary>
    /// The component sits on the outer object and the visible things belong under Shown, which is
    /// returned. Building into the outer object instead would leave them out of what Shown can
    /// hide.
    /// </summary>
    private static SceneObject AddScenery(SceneObject root, string name, int[] tiles, bool isWild = false)
    {
        var scenery = new SceneObject(name, root).Add<Scenery>();
        (scenery.Tiles, scenery.IsWild, scenery.Shown) = (tiles, isWild, new SceneObject("Shown", scenery.SceneObject));
        return scenery.Shown;
    }

    // Two that follow each other in a circle.
    private static void AddGulls(SceneObject root, Mesh gull, Vector3 middle, float reach, float seconds)
    {
        var circle = new SceneObject("Gulls", root);
        circle.Transform.LocalPosition = middle;
        foreach (var (turn, rise) in ((float, float)[])[(0, 0), (38, 0.2f)])
        {
            var bird = Model(circle, "Gull", gull);
            // The angle counts from +z towards +x: with a reach of 1.7, the bird at 38 degrees is
            // at about x 1.05 and z 1.34. Its yaw grows by the same 38, so both birds keep the
            // same angle to the circle.
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(turn));
            bird.Transform.LocalPosition = new Vector3(sin * reach, rise, cos * reach);
            // Leaning into the turn.
            bird.Transform.LocalEulerAngles = new Vector3(0, turn - 90, 18);
        }

        var player = circle.Add<ClipPlayer>();
        // Only the middle turns and carries the birds along. 360 degrees is the same as 0, so the
        // loop has no visible jump, and a larger number of seconds makes a slower flight.
        player.Clips = [new AnimationClip("Circle") { Loops = true }.Animate("", AnimatedValue.Yaw, Curve.Line(0, 360, seconds, 0))];
        player.PlaysWhenEnabled = true;
    }

    /// <summary>Shows nothing: the island shines through.</summary>
    public static SceneObject Bare(string name) => Author(name, static _ => { });

    private static SceneObject Author(string name, Action<SceneObject> fill) => Template.Author(() =>
    {
        var root = new SceneObject(name);
        fill(root);
        return root;
    });

    /// <summary>
    /// Returns the new object because buildings still have to stretch and tag it.
    /// </summary>
    private static SceneObject Ground(SceneObject root)
    {
        var ground = new SceneObject("Ground", root);
        Lay(ground, Tile, Grass);
        return ground;
    }

    // Land tells which parcel it belongs to.
    private static void LandGround(SceneObject root) => root.Add<Ground>().GroundRenderer = Ground(root).Get<MeshRenderer>();

    private static T AddView<T>(SceneObject root, float height)
        where T : BuildingViewModel, new()
    {
        var view = root.Add<T>();
        // The coin anchor floats 0.05 above the highest part, while the tap anchor lies on the
        // ground.
        view.CoinAnchor = Anchor(root, "CoinAnchor", height + 0.05f);
        view.TapAnchor = Anchor(root, "TapAnchor", 0);
        return view;
    }

    /// <summary>
    /// Half the height as centre lets the box stand on the ground. The factor 0.9 leaves a margin
    /// to the neighbours: 0.05 on each side of one tile, 0.1 for two.
    /// </summary>
    private static BoxCollider Block(SceneObject root, float height, int tilesWide = 1, int tilesDeep = 1)
    {
        var box = root.Add<BoxCollider>();
        box.Center = new Vector3(0, height / 2, 0);
        box.Size = new Vector3(tilesWide * 0.9f, height, tilesDeep * 0.9f);
        return box;
    }

    private static SceneObject Model(SceneObject root, string name, Mesh mesh)
    {
        var part = new SceneObject(name, root);
        Show(part, mesh, Lit);
        return part;
    }

    private static void Show(SceneObject part, Mesh mesh, Material material)
    {
        part.Add<MeshFilter>().Mesh = mesh;
        part.Add<MeshRenderer>().SharedMaterial = material;
    }

    /// <summary>
    /// Makes each mesh a part by itself, left where its own coordinates put it.
    /// </summary>
    private static SceneObject Join(string name, SceneObject root, IEnumerable<Mesh> pieces, Material material) =>
        Join(name, root, pieces.Select(static p => new[] { (p, Matrix4x4.Identity) }), material);

    private static SceneObject Join(string name, SceneObject root, IEnumerable<IReadOnlyList<(Mesh Mesh, Matrix4x4 Place)>> parts, Material material)
    {
        var (whole, mesh) = (new SceneObject(name, root), JoinedMesh.Make(name, parts));
        Show(whole, mesh, material);
        // Replaces the single material from Show with one entry for each part: a mesh of three
        // parts lists the same material three times.
        whole.Get<MeshRenderer>()!.SharedMaterials = Enumerable.Repeat(material, mesh.Parts.Length).ToArray();
        return whole;
    }

    // Shade falls on the ground, and never from it.
    private static void Lay(SceneObject part, Mesh ground, Material material)
    {
        Show(part, ground, material);
        part.Get<MeshRenderer>()!.CastsShadow = false;
    }

    private static Transform Anchor(SceneObject root, string name, float height)
    {
        var anchor = new SceneObject(name, root).Transform;
        anchor.LocalPosition = new Vector3(0, height, 0);
        return anchor;
    }

    // Without the lines between the tiles of the board.
    private static Material MakeShore()
    {
        var shore = new Material(Shader.Ground, "Shore");
        shore.Values.SetFloat(ShaderProperty.Id("_GridFade"), 0);
        return shore;
    }
}
