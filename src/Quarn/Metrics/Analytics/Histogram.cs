namespace Quarn.Metrics.Analytics;

/// <summary>Counts samples in buckets of a fixed size in memory: when one is full, all are halved.</summary>
internal sealed class Histogram(int size)
{
    private readonly ushort[] counts = new ushort[size];
    private readonly float[] totals = new float[size];

    public int Count => counts.Sum(static count => count);

    public double Total => totals.Sum(static total => (double)total);

    public float Max { get; private set; }

    /// <param name="bucket">What lies beyond the last one counts there.</param>
    /// <param name="value">Adds to the bucket's total.</param>
    /// <param name="peak">Counts for <see cref="Max"/>.</param>
    public void Add(int bucket, double value, double peak)
    {
        bucket = Math.Clamp(bucket, 0, counts.Length - 1);
        if (counts[bucket] == ushort.MaxValue)
        {
            for (var i = 0; i < counts.Length; i++)
            {
                counts[i] >>= 1;
                totals[i] /= 2;
            }
        }

        counts[bucket]++;
        totals[bucket] += (float)value;
        Max = Math.Max(Max, (float)peak);
    }

    /// <summary>The mean of the bucket that holds this sample, when all stand in ascending order.</summary>
    public float MeanAt(int position)
    {
        for (var i = 0; i < counts.Length; i++)
        {
            if ((position -= counts[i]) < 0)
            {
                return totals[i] / counts[i];
            }
        }

        return 0;
    }

    public void Clear()
    {
        Array.Clear(counts);
        Array.Clear(totals);
        Max = 0;
    }
}
