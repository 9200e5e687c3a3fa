/*
 * Lays a closed track and works out how a train of four cars runs on it. Lay turns the points of
 * Start, a computed looping and End into Way, a fine row of steps with place, distance and angles.
 * Build paves that row and sets posts, station and tents around it. Cars gives every car a clip
 * from Ride, which times the first car over the steps and asks Find where a car further back is at
 * that moment. Track and train stay together because both read Way.
 */
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>A way of rails with a looping, and the train that runs on it by its own weight.</summary>
internal static class Coaster
{
    private const int LoopPoints = 8;
    private const int StepsBetween = 3;
    private const float LoopRadius = 0.29f;
    private const float Foot = 0.13f;
    private const float Pause = 3;

    private static readonly Vector3 LoopFoot = new(-0.1f, Foot, 0.8f);

    // From the station at the street to the right, up to the back, down into the looping, and home over the hill on the left.
    private static readonly Vector3[] Start =
    [
        new(0, Foot, -0.78f), new(0.4f, Foot, -0.78f), new(0.7f, 0.15f, -0.7f), new(0.82f, 0.3f, -0.4f), new(0.84f, 0.64f, -0.04f), new(0.84f, 1, 0.32f),
        new(0.8f, 1.25f, 0.62f), new(0.62f, 1.32f, 0.82f), new(0.42f, 1.16f, 0.86f), new(0.28f, 0.7f, 0.86f), new(0.14f, 0.27f, 0.84f),
    ];

    private static readonly Vector3[] End =
    [
        new(-0.36f, Foot, 0.62f), new(-0.56f, 0.14f, 0.6f), new(-0.72f, 0.19f, 0.5f), new(-0.82f, 0.29f, 0.32f), new(-0.85f, 0.44f, 0.08f), new(-0.85f, 0.52f, -0.14f),
        new(-0.83f, 0.36f, -0.38f), new(-0.74f, 0.17f, -0.63f), new(-0.46f, Foot, -0.78f),
    ];

    /// <summary>
    /// Static fields are set in the order they are written, so this must stay below LoopFoot, Start
    /// and End, which Lay reads, and above Length.
    /// </summary>
    private static readonly Step[] Way = Lay();

    /// <summary>
    /// The last step lies on the first one again, so its distance is that of a whole round.
    /// </summary>
    private static readonly float Length = Way[^1].Along;

    /// <summary>
    /// The cars follow each other by 0.135 along the track. A car is 0.115 long, which leaves a gap
    /// of 0.02.
    /// </summary>
    public static MovingPart[] Cars => [.. Enumerable.Range(0, 4).Select(static number => new MovingPart($"Car{number}", default, kit => Car(kit, number), Ride(number * 0.135f)))];

    public static void Build(Lot lot)
    {
        lot.Lawn(pathLength: 0);
        for (var i = 0; i + 1 < Way.Length; i++)
        {
            Pave(lot.Kit.Detail, Way[i], Way[i + 1]);
            if (i % 4 == 1 && !Way[i].IsInLoop)
            {
                lot.At(Way[i].Place.X, Way[i].Place.Z).Box(0.024f, Way[i].Place.Y - 0.045f, 0.024f, Paints.White);
            }
        }

        // The same track with half the pieces for the distant mesh. Way has 88 steps, so the last
        // turn starts at 86 and would ask for 88; Min holds it at 87 and the ring still closes.
        for (var i = 0; i + 1 < Way.Length; i += 2)
        {
            Pave(lot.Kit.Distant, Way[i], Way[Math.Min(i + 2, Way.Length - 1)]);
        }

        // What holds the looping.
        foreach (var z in (ReadOnlySpan<float>)[0.94f, 0.5f])
        {
            // The beams lean together at the top of the looping. Its z of 0.71 is LoopFoot.Z less
            // half the sideways drift of 0.18, written as a number, so it must follow if either
            // changes.
            lot.Kit.Beam(new(LoopFoot.X - 0.2f, 0, z), new(LoopFoot.X, Foot + (LoopRadius * 2), 0.71f), 0.024f, Paints.White);
            lot.Kit.Beam(new(LoopFoot.X + 0.2f, 0, z), new(LoopFoot.X, Foot + (LoopRadius * 2), 0.71f), 0.024f, Paints.White);
        }

        Station(lot);
        lot.At(0.3f, 0.2f).Tree(0.42f, 1);
        lot.At(0.48f, 0.46f).Tree(0.34f, 2);
        lot.At(-0.5f, 0.16f).Tree(0.38f, 3);
        lot.At(-0.2f, 0.28f).Flowers(0.3f, 0.16f, 1);
        Tent(lot.At(0.36f, -0.26f), Paints.Blue);
        Tent(lot.At(-0.4f, -0.24f), Paints.Yellow);
        lot.At(0, 0.02f, 0.003f).Ground(0.24f, 0.7f, 0xEADBBE, 2);
        for (var i = 0; i < 4; i++)
        {
            lot.At(-0.06f + (i % 2 * 0.13f), -0.24f + (i * 0.13f)).Turned(i * 70).Standing(i + 2);
        }
    }

    // Red, between white rails.
    private static void Pave(MeshKit kit, Step from, Step to)
    {
        const float Half = 0.042f;
        const float Thickness = -0.022f;
        Paint red = 0xE2504A;
        // The order of the corners decides which way a face looks, so the underside goes round the
        // other way than the top.
        kit.Face(red, from.Aside(-Half), to.Aside(-Half), to.Aside(Half), from.Aside(Half));
        kit.Face(red.Times(0.8f), from.Aside(Half, Thickness), to.Aside(Half, Thickness), to.Aside(-Half, Thickness), from.Aside(-Half, Thickness));
        kit.Face(Paints.White, from.Aside(-Half, Thickness), to.Aside(-Half, Thickness), to.Aside(-Half), from.Aside(-Half));
        kit.Face(Paints.White, from.Aside(Half), to.Aside(Half), to.Aside(Half, Thickness), from.Aside(Half, Thickness));
    }

    private static void Station(Lot lot)
    {
        // The platforms end at z -0.72 and -0.9 and leave the rails, at -0.78 with 0.042 to each
        // side, free between them.
        lot.At(0, -0.66f).Box(0.66f, 0.1f, 0.12f, Paints.PaleWood);
        lot.At(0, -0.93f).Box(0.66f, 0.1f, 0.06f, Paints.PaleWood);
        foreach (var x in (ReadOnlySpan<float>)[-0.3f, 0.3f])
        {
            lot.At(x, -0.62f).Box(0.02f, 0.36f, 0.02f, Paints.White);
            lot.At(x, -0.94f).Box(0.02f, 0.36f, 0.02f, Paints.White);
        }

        lot.At(0, -0.78f, 0.35f).Gable(0.68f, 0.4f, 0.12f, Paints.Teal, Paints.White, 0.02f);
        lot.At(0.14f, -0.64f, 0.1f).Standing(6);
        lot.At(-0.16f, -0.64f, 0.1f).Standing(1);
    }

    private static void Tent(MeshKit kit, Paint cloth)
    {
        kit.Cylinder(0.11f, 0.1f, Paints.White, 8);
        kit.At(y: 0.1f).Striped(8, cloth, Paints.White, (0.14f, 0), (0.05f, 0.08f), (0, 0.16f));
    }

    // It runs towards +z.
    private static void Car(MeshKit kit, int number)
    {
        Paint paint = number == 0 ? Paints.Yellow : Paints.Blue;
        kit.At(y: 0.008f).Closed(0.085f, 0.04f, 0.115f, paint);
        kit.At(0, 0.046f, -0.045f).Box(0.08f, 0.035f, 0.018f, paint.Times(0.9f));
        if (number == 0)
        {
            // Tilted by 90 degrees, the taper lies down and points to +z as the nose of the train.
            kit.At(0, 0.01f, 0.055f).Tilted(90).Taper(0.08f, 0.036f, 0.05f, 0.03f, 0.02f, Paints.Yellow);
        }

        foreach (var x in (ReadOnlySpan<float>)[-0.02f, 0.02f])
        {
            kit.At(x, 0.044f, -0.005f).Box(0.03f, 0.03f, 0.025f, number % 2 == 0 ? Paints.Red : Paints.White);
            kit.At(x, 0.072f, -0.005f).Box(0.028f, 0.028f, 0.026f, 0xE9BE94);
            // All have their hands up.
            kit.Detail.At(x * 1.9f, 0.066f).Box(0.009f, 0.055f, 0.009f, 0xE9BE94);
        }
    }

    /// <param name="behind">The first car, in tiles.</param>
    private static AnimationClip Ride(float behind)
    {
        // Time runs for the first car, and the others take their keys at the same moments, so
        // their distance along the track stays the same at any speed. Starting at Pause leaves
        // room for the stop.
        var (keys, time) = (new List<(float Time, Step At)>(), Pause);
        for (var i = 0; i < Way.Length; i++)
        {
            keys.Add((time, Find(Way[i].Along - behind)));
            if (i + 1 < Way.Length)
            {
                var middle = (Way[i].Place.Y + Way[i + 1].Place.Y) / 2;
                // Pulled up the right side, until shortly before the crest. This wins over braking
                // where both hold.
                var isPulled = Way[i].Place.X > 0.6f && Way[i].Place.Z < 0.75f;
                var isBraked = i < 3 || i > Way.Length - 5;
                // Speed comes from height: about 0.65 near the crest at 1.32 and 2.06 at the foot
                // of 0.13. A point higher than about 1.45 would make the root negative and the
                // times NaN.
                var pace = isPulled ? 0.42f : isBraked ? 0.35f : MathF.Sqrt(0.3f + (3.2f * (1.36f - middle)));
                time += (Way[i + 1].Along - Way[i].Along) / pace;
            }
        }

        var clip = new AnimationClip("Ride") { Loops = true };
        foreach (var (value, read) in ((AnimatedValue, Func<Step, float>)[])
            [(AnimatedValue.X, static s => s.Place.X), (AnimatedValue.Y, static s => s.Place.Y), (AnimatedValue.Z, static s => s.Place.Z), (AnimatedValue.Pitch, static s => s.Pitch), (AnimatedValue.Yaw, static s => s.Yaw)])
        {
            // The extra key at 0 repeats the first one, so the train waits in the station until
            // Pause is over.
            clip.Animate("", value, Curve.Through([(0, read(keys[0].At)), .. keys.Select(k => (k.Time, read(k.At)))]));
        }

        return clip;
    }

    private static Step Find(float along)
    {
        // The last cars stand where the way ends, a round earlier.
        var (rounds, rest) = along < 0 ? (-1, along + Length) : (0, along);
        // A rest of 0 finds step 0, which has none before it, so the search is held at 1 or more.
        var next = Math.Clamp(Array.FindIndex(Way, s => s.Along >= rest), 1, Way.Length - 1);
        var (a, b) = (Way[next - 1], Way[next]);
        var share = (rest - a.Along) / (b.Along - a.Along);
        // Over a round the angles don't come back to their first values, as the looping adds a
        // full turn of pitch. Taking that off for a car still behind the start lets its angles run
        // on smoothly when it passes the start.
        var (pitch, yaw) = (Way[^1].Pitch - Way[0].Pitch, Way[^1].Yaw - Way[0].Yaw);
        return new Step(Vector3.Lerp(a.Place, b.Place, share), along, float.Lerp(a.Pitch, b.Pitch, share) + (rounds * pitch), float.Lerp(a.Yaw, b.Yaw, share) + (rounds * yaw), a.IsInLoop);
    }

    private static Step[] Lay()
    {
        var loop = Enumerable.Range(0, LoopPoints + 1).Select(static i =>
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / LoopPoints);
            // A circle that first goes left, then up, and drifts 0.18 towards the street, so that
            // the way out passes beside the way in.
            return LoopFoot + new Vector3(-sin * LoopRadius, (1 - cos) * LoopRadius, -0.18f * i / LoopPoints);
        });
        Vector3[] points = [.. Start, .. loop, .. End];
        var (steps, along) = (new List<Step>(), 0f);
        // Goes one step past the last point on purpose: it wraps to the first and closes the ring.
        for (var i = 0; i <= points.Length * StepsBetween; i++)
        {
            var (from, share) = (i / StepsBetween, i % StepsBetween / (float)StepsBetween);
            Vector3 Point(int offset) => points[(from + offset + points.Length) % points.Length];
            var place = Smooth(Point(-1), Point(0), Point(1), Point(2), share);
            // The direction is taken from a second point just ahead on the same curve. Where the
            // looping stands upright hardly any x is left, so the small drift in z would swing the
            // yaw if it were kept.
            var ahead = Smooth(Point(-1), Point(0), Point(1), Point(2), share + 0.01f) - place;
            var isInLoop = from >= Start.Length && from < Start.Length + LoopPoints;
            if (isInLoop)
            {
                // Sideways it moves so little that the cars need not turn.
                ahead.Z = 0;
            }

            // For the first step this is all zero, which makes Turn begin upright.
            var last = steps.Count > 0 ? steps[^1] : default;
            along += steps.Count > 0 ? Vector3.Distance(last.Place, place) : 0;
            steps.Add(Turn(place, along, Vector3.Normalize(ahead), last, isInLoop));
        }

        return [.. steps];
    }

    // Of the two ways to look ahead, upright or upside down, the one that is nearer to the last.
    private static Step Turn(Vector3 place, float along, Vector3 ahead, Step last, bool isInLoop)
    {
        // Asin needs a direction of length 1. Yaw 0 looks to +z, as the cars do, and a climb has a
        // negative pitch.
        var (yaw, pitch) = (MathF.Atan2(ahead.X, ahead.Z) * 180 / MathF.PI, -MathF.Asin(ahead.Y) * 180 / MathF.PI);
        // Both pairs look the same way, but one is upside down. Going up the looping, pitch passes
        // -45 and -90; then yaw would flip and pitch return to -45, while the other pair keeps the
        // yaw and goes on to -135, which is nearer.
        return ((ReadOnlySpan<(float Yaw, float Pitch)>)[(yaw, pitch), (yaw + 180, 180 - pitch)]).ToArray()
            .Select(t => new Step(place, along, Near(t.Pitch, last.Pitch), Near(t.Yaw, last.Yaw), isInLoop))
            .MinBy(s => MathF.Abs(s.Pitch - last.Pitch) + MathF.Abs(s.Yaw - last.Yaw));
    }

    /// <summary>
    /// Adds whole turns until the angle is within half a turn of the last: 90 after -250 becomes
    /// -270. Without it the cars would spin round between two keys.
    /// </summary>
    private static float Near(float angle, float last) => angle + (360 * MathF.Round((last - angle) / 360));

    /// <summary>
    /// A Catmull-Rom curve: it passes through from at share 0 and to at 1, while before and after
    /// just shape the bend.
    /// </summary>
    private static Vector3 Smooth(Vector3 before, Vector3 from, Vector3 to, Vector3 after, float share)
    {
        var (square, cube) = (share * share, share * share * share);
        return 0.5f * ((2 * from) + ((to - before) * share) + (((2 * before) - (5 * from) + (4 * to) - after) * square) + (((3 * from) - before - (3 * to) + after) * cube));
    }

    /// <param name="Along">Tiles from the start.</param>
    private readonly record struct Step(Vector3 Place, float Along, float Pitch, float Yaw, bool IsInLoop)
    {
        /// <summary>A point beside the middle of the way.</summary>
        public Vector3 Aside(float x, float y = 0) => Place + Vector3.Transform(new Vector3(x, y, 0), Angles.FromEuler(Pitch, Yaw, 0));
    }
}
