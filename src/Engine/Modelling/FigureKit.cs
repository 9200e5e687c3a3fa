using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Builds figures that clips can move: people, animals, anything with limbs.</summary>
/// <example><code>
/// var figure = new FigureKit("Citizen");
/// figure.Joint("body", 0, 0.1f, 0).Box(0.06f, 0.08f, 0.04f, shirt);
/// figure.Joint("body/arm", 0.04f, 0.17f, 0).Turned(180).Box(0.02f, 0.07f, 0.02f, skin);
/// var citizen = figure.Build(material);
/// </code></example>
public sealed class FigureKit
{
    private readonly MeshKit kit = new();
    private readonly List<(string Path, Vector3 Pivot)> joints = [];
    private readonly string name;

    public FigureKit(string name) => this.name = name;

    /// <summary>What stays with the figure's own object.</summary>
    public MeshKit Root => kit;

    /// <summary>Adds a joint that turns about a point, in tiles from the figure's feet. The kit builds there, and what it builds moves with it.</summary>
    /// <param name="path">Its name, after that of the joint it hangs on: "body/arm".</param>
    public MeshKit Joint(string path, float x, float y, float z)
    {
        joints.Add((path, new Vector3(x, y, z)));
        return kit.Joint(joints.Count).At(x, y, z);
    }

    /// <summary>The figure with its joints below it. Part of a template when called where templates are authored.</summary>
    public SceneObject Build(Material material)
    {
        var root = new SceneObject(name);
        var transforms = new List<Transform> { root.Transform };
        foreach (var (path, pivot) in joints)
        {
            var slash = path.LastIndexOf('/');
            var above = slash < 0 ? root : root.Find(path[..slash]) ?? throw new ArgumentException($"{name}: there is no joint for {path} to hang on.");
            var joint = new SceneObject(path[(slash + 1)..], above).Transform;
            joint.Position = root.Transform.ToWorld(pivot);
            transforms.Add(joint);
        }

        var renderer = root.Add<JointedRenderer>();
        renderer.Mesh = kit.ToMesh(name);
        renderer.SharedMaterial = material;
        renderer.Joints = transforms;
        return root;
    }
}
