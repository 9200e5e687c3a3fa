using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Flat pictures in the world: what lies further up lies further back.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public static class SpriteUtil
{
    private const float DepthStep = 25;
    private const float Front = -2.4f;

    public static float GetZSortingOrder(float yPos, float offset = 0) => MathF.Abs(yPos / DepthStep) + Front + offset;

    /// <summary>The place of a picture on a slope, as deep as one that stands there.</summary>
    public static Vector3 GetSlopeLocalPosition(Vector2 position, float offset = 0) => new(position, GetZSortingOrder(position.Y, offset));

    public static void SetPositionWithSortingOrder(Transform trans, float sortingOrder) =>
        trans.LocalPosition = trans.LocalPosition with { Z = GetZSortingOrder(trans.LocalPosition.Y, sortingOrder) };

    public static void SetSortingOrder(SceneObject sprite, int sortingOrder, float offset = 0) =>
        SetPositionWithSortingOrder(sprite.Transform, (sortingOrder / DepthStep) + offset);

    public static int GetSortingOrder(SceneObject? sprite) => sprite == null ? 0 : (int)sprite.Transform.LocalPosition.Z;

    public static void SetColor(SceneObject sprite, Color color)
    {
        if (sprite.Get<SpriteRenderer>() is { } renderer)
        {
            renderer.Color = color;
        }
    }

    public static SceneObject CreateSpriteRendererObject(Sprite sprite)
    {
        var shown = new SceneObject(sprite.Name);
        shown.Add<SpriteRenderer>().Sprite = sprite;
        return shown;
    }

    /// <summary>Fills the rectangle with the object's picture.</summary>
    public static void FitSpriteToRect(SceneObject spriteObject, Rect rect, float z)
    {
        if (spriteObject.Get<SpriteRenderer>()?.Sprite is { } sprite)
        {
            var corner = sprite.Bounds.Max;
            spriteObject.Transform.LocalPosition = new(rect.X, rect.Y, z);
            spriteObject.Transform.LocalScale = new(rect.Width / corner.X, rect.Height / corner.Y, 1);
        }
    }
}
