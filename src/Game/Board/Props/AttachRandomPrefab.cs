using Spirefold.Engine;

namespace Spirefold;

/// <summary>Becomes one of several things when it starts.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class AttachRandomPrefab : Component
{
    private int? variation;

    /// <summary>Off, the thing comes below this object.</summary>
    [Authored]
    public bool ReplaceSelfWithAttached { get; set; } = true;

    [Authored]
    public TileCoordinates.RandomType RandomType { get; set; }

    /// <summary>How many random numbers to skip.</summary>
    [Authored]
    public int RandomOffset { get; set; }

    [Authored]
    public SceneObject[] Prefabs { get; set; } = [];

    public bool PrefabIsAttached { get; set; }

    public SceneObject? AttachSceneObject()
    {
        if (Prefabs.Length == 0 || PrefabIsAttached)
        {
            return null;
        }

        variation ??= BoardRandom.Variation(RandomType, Transform.Position, RandomOffset) ?? SharedRandom.Int(0, Prefabs.Length);
        var attached = Prefabs[variation.Value % Prefabs.Length].Instantiate(SceneObject);
        attached.Transform.ResetLocal();
        if (ReplaceSelfWithAttached)
        {
            attached.Transform.SetParent(Transform.Parent);
        }

        PrefabIsAttached = true;
        return attached;
    }

    protected override void OnStart()
    {
        AttachSceneObject();
        if (ReplaceSelfWithAttached)
        {
            SceneObject.Destroy();
        }
    }
}
