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

    /// <summary>Turned and scaled a little, a few plants look like many.</summary>
    public void VaryPlants(GameboardRandom random)
    {
        if (Plants is { } plants)
        {
            plants.LocalEulerAngles = new Vector3(0, random.Next(360), 0);
            plants.LocalScale = new Vector3(0.86f + (random.Next(30) / 100f));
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
