using Spirefold.Engine;

namespace Spirefold;

/// <summary>The ground of a tile.</summary>
public sealed class Ground : Component
{
    [Authored]
    public MeshRenderer? GroundRenderer { get; set; }

    /// <summary>Neighbours have different colours, like the fields of a chessboard.</summary>
    public void ApplyGroundColor(ColorProfile? colorProfile, TileCoordinates coord)
    {
        if (GroundRenderer?.SceneObject.Get<MeshFilter>() is { } mesh)
        {
            colorProfile?.AssignColorsToMesh(Math.Abs(coord.x + coord.y) % 2, mesh, useSecondaryColor: false);
        }
    }
}
