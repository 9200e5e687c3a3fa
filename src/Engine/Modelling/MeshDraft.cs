using System.Numerics;

namespace Spirefold.Engine;

/// <summary>The faces of a model in the making, each a convex polygon with a paint.</summary>
internal sealed class MeshDraft
{
    public List<Vector3> Points { get; } = [];

    public List<DraftFace> Faces { get; } = [];
}
