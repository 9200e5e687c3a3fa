using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Colours the image on its object by four corners, and blends between them.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class SpriteGradient : Component, IMeshModifier
{
    private const int QuadCorners = 4;
    private const int SlicedCorners = 9 * QuadCorners;

    [Authored] public Color LowerLeft = Color.White;
    [Authored] public Color UpperLeft = Color.White;
    [Authored] public Color UpperRight = Color.White;
    [Authored] public Color LowerRight = Color.White;

    public void ModifyMesh(CanvasMesh mesh)
    {
        var isWhole = SceneObject.Get<Image>()?.Type switch
        {
            ImageType.Simple => mesh.VertexCount == QuadCorners,
            ImageType.Sliced => mesh.VertexCount == SlicedCorners,
            _ => false,
        };
        if (!isWhole)
        {
            return;
        }

        // Quads begin at their lower left, and the last corner but one is their upper right.
        var low = mesh[0].Position;
        var size = mesh[mesh.VertexCount - 2].Position - low;
        for (var i = 0; i < mesh.VertexCount; i++)
        {
            ref var vertex = ref mesh[i];
            var place = (vertex.Position - low) / size;
            vertex.Color = FourWayColorLerp(place.X, place.Y);
        }
    }

    private Color FourWayColorLerp(float x, float y) => Color.Lerp(Color.Lerp(LowerLeft, UpperLeft, y), Color.Lerp(LowerRight, UpperRight, y), x);
}
