using System.Numerics;

namespace Spirefold;

public sealed partial class ParkOffset
{
    public enum Shape
    {
        Cube = 0,
        Sphere = 1,
    }

    /// <summary>Something that stands in the way.</summary>
    /// <param name="Dimensions">A sphere's radius is its x.</param>
    public readonly record struct ParkCollider(Vector3 Position, Vector3 Dimensions, Shape Shape)
    {
        public Vector3 RotatedPosition(int rotation) => RotatePoint(Position, rotation);

        /// <summary>Boxes stop nobody.</summary>
        public bool Contains(Vector3 point, int rotation) =>
            Shape == Shape.Sphere && Vector3.DistanceSquared(point, RotatedPosition(rotation)) < Dimensions.X * Dimensions.X;
    }
}
