using System.Numerics;

namespace Spirefold.Engine;

/// <summary>
/// What one camera sees of see-through things, from back to front. Only those that overlap on the picture have to keep that order:
/// all others join those that look like them, so that a few calls draw them.
/// </summary>
internal sealed class SeeThrough
{
    // Farther back in the order nothing is looked for.
    private const int MostRuns = 12;

    // Comparing takes time, too. Beyond that many in a frame only neighbours join.
    private const int MostComparisons = 40_000;

    // Towards the edges of the picture a ball covers more than its circle.
    private const float Stretch = 1.15f;

    private const float Nearest = 0.001f;
    private const int None = -1;

    private readonly List<BlendedInstance> sorted = [];
    private readonly List<(int First, int Last)> runs = [];
    private int[] followers = new int[256];
    private Vector3 eye;
    private Vector3 right;
    private Vector3 up;
    private Vector3 forward;
    private bool isOrthographic;

    public void Clear() => sorted.Clear();

    public void Begin(Camera camera)
    {
        Clear();
        var at = camera.Transform;
        (eye, right, up, forward, isOrthographic) = (at.Position, at.Right, at.Up, at.Forward, camera.IsOrthographic);
    }

    /// <param name="index">Of the instance, or <see cref="BlendedInstance.All"/>.</param>
    /// <param name="sphere">Around it in the world.</param>
    public void Add(Batch batch, int index, Vector4 sphere)
    {
        var way = new Vector3(sphere.X, sphere.Y, sphere.Z) - eye;
        var distance = Vector3.Dot(way, forward);
        var (middle, front) = isOrthographic ? (1, 1) : (MathF.Max(distance, Nearest), MathF.Max(distance - sphere.W, Nearest));
        var cover = new Vector3(Vector3.Dot(way, right) / middle, Vector3.Dot(way, up) / middle, sphere.W * Stretch / front);
        sorted.Add(new BlendedInstance(batch, index, distance, cover));
    }

    public void AddTo(DrawList list)
    {
        sorted.Sort();
        Join();
        foreach (var (first, _) in runs)
        {
            for (var i = first; i != None; i = followers[i])
            {
                var (batch, index) = (sorted[i].Batch, sorted[i].Index);
                if (index == BlendedInstance.All)
                {
                    list.AddAll(batch);
                }
                else
                {
                    list.Add(batch, index);
                }
            }
        }
    }

    private void Join()
    {
        runs.Clear();
        if (followers.Length < sorted.Count)
        {
            followers = new int[sorted.Count * 2];
        }

        var comparisons = 0;
        for (var i = 0; i < sorted.Count; i++)
        {
            followers[i] = None;
            var run = FindRun(i, ref comparisons);
            if (run == None)
            {
                runs.Add((i, i));
            }
            else
            {
                followers[runs[run].Last] = i;
                runs[run] = (runs[run].First, i);
            }
        }
    }

    private int FindRun(int index, ref int comparisons)
    {
        var instance = sorted[index];
        for (var run = runs.Count - 1; run >= Math.Max(runs.Count - MostRuns, 0); run--)
        {
            if (sorted[runs[run].First].Batch.Key.LooksLike(instance.Batch.Key))
            {
                return run;
            }

            for (var i = runs[run].First; i != None; i = followers[i])
            {
                if (++comparisons > MostComparisons || instance.Overlaps(sorted[i]))
                {
                    return None;
                }
            }
        }

        return None;
    }
}
