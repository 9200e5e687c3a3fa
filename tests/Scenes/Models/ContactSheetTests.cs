using System.Numerics;
using Spirefold.Authoring;
using Spirefold.Authoring.Models;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Draws all models into pictures to look at, in "pictures" beside the test program.</summary>
[Trait("Needs", "Window")]
public sealed class ContactSheetTests
{
    // Of 900 buildings in sight a software renderer draws 20 pictures a second only when few are larger.
    private const int MostTriangles = 2600;

    // Leaves and flags may reach over the fence.
    private const float Reach = 0.57f;

    private static readonly string Folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "pictures")).FullName;

    [Fact]
    public void EachFamilyGrows()
    {
        foreach (var family in Buildings.Families.Where(f => f.Levels.Length >= 8))
        {
            var levels = Enumerable.Range(1, family.Levels.Length).Select(l => family.Model(l)).ToArray();
            Assert.All(levels, m => Assert.InRange(m.Parts[0].IndexCount / 3, 200, MostTriangles));
            Assert.All(levels, m => Assert.True(m.Bounds.Min.X > -Reach && m.Bounds.Max.X < Reach && m.Bounds.Min.Z > -Reach && m.Bounds.Max.Z < Reach, $"{m.Name} does not fit its tile."));
            Assert.True(levels[^1].Bounds.Size.Y > 2 * levels[0].Bounds.Size.Y);
            var palettes = BuildingPalettes.For(family).ToArray();
            Assert.True(palettes.Length > 1);
            Draw(family.Name, levels.Length * 1.45f, levels.Max(m => m.Bounds.Size.Y) / 2, stage =>
            {
                for (var i = 0; i < levels.Length; i++)
                {
                    stage.Put(levels[i], ModelStage.OnSheet((i - ((levels.Length - 1) / 2f)) * 1.45f, 0), 180, palettes[i % palettes.Length]);
                }
            });
        }
    }

    /// <summary>What every player sees first, what stands alone, and who lives there.</summary>
    [Fact]
    public void DrawsTheRest()
    {
        var many = Buildings.Families.Where(static f => f.Levels.Length >= 8).ToArray();
        DrawRows("FirstLevels", 7, 1.4f, [.. many.SelectMany(static f => Enumerable.Range(1, 2).Select(l => Standing(f, l)))]);
        DrawRows("GrownLooks", 9, 2.2f, [.. from f in many from level in Enumerable.Range(6, f.Levels.Length - 5) from look in Enumerable.Range(0, f.VariationsOf(level)) where f.VariationsOf(level) > 1 select Standing(f, level, look)]);
        DrawRows("Parks", 5, 1.5f, [.. Enumerable.Range(1, Parks.Family.Levels.Length).Select(static l => Standing(Parks.Family, l)), .. Parks.Ornaments.Select(static f => Standing(f, 1))]);
        DrawRows("CivicBuildings", 5, 1.9f, [.. CivicBuildings.All.Select(static f => Standing(f, 1))]);
        DrawRows("Landmarks", 4, 2.9f, [.. Landmarks.All.Select(static f => Standing(f, 1))]);
        DrawRows("Wonders", 5, 2.3f, [.. Wonders.All.Select(static f => Standing(f, 1))]);
        DrawRows("Sites", 4, 1.5f, [.. from floors in (int[])[1, 3] from pieces in (int[])[1, floors + 2] from yaw in (int[])[0, 180] select Site(floors, pieces, yaw)]);
        DrawRows("Vehicles", 7, 0.6f, [.. VehicleModels.All.Values.Select(static v => (Action<ModelStage, Vector3>)((stage, at) => stage.Put(v(), at, 150)))]);
        DrawRows("People", 7, 0.3f, [.. People.Heroes.Prepend(People.Meeple).Select(static p => Figure(lit => People.Build(p, lit)))]);
        DrawRows("Animals", 6, 0.3f, [.. Animals.All.Values.Select(Figure)]);
    }

    [Fact]
    public void DrawsATown() => Draw("Town", 16, 0, stage => Assert.True(new ModelTown(stage, 21).BuildingCount > 200));

    private static Action<ModelStage, Vector3> Standing(BuildingFamily family, int level, int look = 0) => (stage, at) =>
    {
        var building = stage.Put(family.Model(level, look), at, 180, BuildingPalettes.For(family).FirstOrDefault());
        foreach (var part in family.Moving)
        {
            part.AddTo(building, family.Rise, new Material(Shader.Lit, "Models")).Get<ClipPlayer>()!.Play();
        }
    };

    private static Action<ModelStage, Vector3> Site(int floors, int pieces, int yaw) => (stage, at) =>
    {
        foreach (var piece in SiteModels.Construction(floors).Take(pieces))
        {
            stage.Put(piece, at, yaw);
        }
    };

    private static Action<ModelStage, Vector3> Figure(Func<Material, SceneObject> build) => (_, at) =>
    {
        var figure = build(new Material(Shader.Lit, "Models"));
        figure.Transform.LocalPosition = at;
        figure.Transform.LocalEulerAngles = new Vector3(0, 200, 0);
    };

    private static void DrawRows(string name, int columns, float step, Action<ModelStage, Vector3>[] things) => Draw(name, (columns + 0.7f) * step, 0, stage =>
    {
        var rows = (things.Length + columns - 1) / columns;
        for (var i = 0; i < things.Length; i++)
        {
            things[i](stage, ModelStage.OnSheet(((i % columns) - ((columns - 1) / 2f)) * step, (((rows - 1) / 2f) - (i / columns)) * step * 1.3f));
        }
    });

    private static void Draw(string name, float width, float height, Action<ModelStage> fill)
    {
        DataFolder.Use(Path.Combine(Folder, "data"));
        using var host = new WindowHost("models", 1700, 960);
        var stage = new ModelStage();
        fill(stage);
        stage.Frame(new Vector3(0, height, 0), width);
        host.Run(2);
        Assert.True(host.Capture(Path.Combine(Folder, $"{name}.png")));
    }
}
