using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>All models of the game, as the templates that it puts on the board.</summary>
internal static class ModelBundles
{
    private static readonly Material Lit = new(Shader.Lit, "Models");

    public static IReadOnlyList<ModelBundle> All { get; } =
    [
        new("buildings", AddBuildings),
    ];

    private static void AddBuildings(BundleWriter bundle)
    {
        var levels = BuildingModels.Families.SelectMany(static f => Enumerable.Range(1, f.Levels.Length).Select(level => (Family: f, Level: level)));
        var models = levels.AsParallel().AsOrdered().Select(static l => (Name: l.Family.IdOf(l.Level), Mesh: l.Family.Model(l.Level)));
        foreach (var (name, mesh) in models.ToArray())
        {
            bundle.Add(ModelTemplate(mesh), name);
        }
    }

    private static SceneObject ModelTemplate(Mesh mesh) => Template.Author(() =>
    {
        var root = new SceneObject(mesh.Name);
        root.Add<MeshFilter>().Mesh = mesh;
        root.Add<MeshRenderer>().SharedMaterial = Lit;
        return root;
    });
}
