using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The way back to where one came from: a drawn line that starts at the origin towards +z and is walked at an even pace.</summary>
public sealed class UTurn
{
    private const float SampleDistance = 1 / 60f;

    private Vector3[]? points;

    /// <summary>Without it the line is straight.</summary>
    public Curve? X { get; init; }

    /// <summary>Without it the line goes ahead at a pace of one.</summary>
    public Curve? Z { get; init; }

    public float Length => SampleDistance * (Points.Length - 1);

    private Vector3[] Points => points ??= Walk();

    /// <param name="distance">Along the line.</param>
    public Vector3 Sample(float distance)
    {
        var steps = distance / SampleDistance;
        var i = Math.Clamp((int)steps, 0, Points.Length - 1);
        var next = Math.Min(i + 1, Points.Length - 1);
        return Vector3.Lerp(Points[i], Points[next], Math.Clamp(steps - i, 0, 1));
    }

    private static float CurveDuration(Curve? curve) => curve is null || curve.Keys.IsEmpty ? 1 : curve.Duration;

    private Vector3[] Walk()
    {
        var duration = Math.Max(CurveDuration(X), CurveDuration(Z));
        var last = PointAt(0);
        var walked = 0f;
        List<Vector3> line = [last];
        for (var step = 0; step * SampleDistance < duration; step++)
        {
            var point = PointAt(step * SampleDistance);
            walked += Vector3.Distance(last, point);
            last = point;
            if (walked > SampleDistance)
            {
                line.Add(point);
                walked -= SampleDistance;
            }
        }

        return [.. line];
    }

    private Vector3 PointAt(float time) => new(X?.Evaluate(time) ?? 0, 0, Z?.Evaluate(time) ?? time);
}
