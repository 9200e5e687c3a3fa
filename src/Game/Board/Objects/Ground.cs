using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The ground of a tile.</summary>
public sealed class Ground : Component
{
    [Authored]
    public MeshRenderer? GroundRenderer { get; set; }

    /// <summary>What grows on it.</summary>
    [Authored]
    public Transform? Plants { get; set; }

    /// <summary>Turned by quarters, a few plants look like many.</summary>
    public void TurnPlants(int quarters)
    {
        if (Plants is { } plants)
        {
            plants.LocalEulerAngles = new Vector3(0, quarters * 90, 0);
        }
    }

    /// <summary>Neighbours have different colours, like the fields of a chessboard.</summary>
    public void ApplyGroundColor(ColorProfile? colorProfile, TileCoordinates coord)
    {
        if (GroundRenderer?.SceneObject.Get<MeshFilter>() is { } mesh)
        {
            colorProfile?.AssignColorsToMesh(Math.Abs(coord.x + coord.y) % 2, mesh, useSecondaryColor: false);
        }
    }
}
