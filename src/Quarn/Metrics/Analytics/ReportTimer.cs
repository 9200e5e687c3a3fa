namespace Quarn.Metrics.Analytics;

/// <summary>Says when the next report is due. Each waits longer than the one before, so that a long session sends few.</summary>
internal sealed class ReportTimer
{
    private DateTime last;
    private float factor = 1;

    public void Start(DateTime now) => (last, factor) = (now, 1);

    /// <summary>True once for each report.</summary>
    public bool IsDue(DateTime now, TimeSpan interval, float multiplier)
    {
        if (now - last < interval * factor)
        {
            return false;
        }

        (last, factor) = (now, factor * multiplier);
        return true;
    }
}
