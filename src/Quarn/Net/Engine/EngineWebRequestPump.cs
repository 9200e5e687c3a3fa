using System.Collections;
using Quarn.Core.Tasks;
using Spirefold.Engine;

namespace Quarn.Core.Net.EngineWebRequestImplementation;

/// <summary>Watches all transfers under way from one routine, so that their number costs little and has no limit.</summary>
internal static class EngineWebRequestPump
{
    private static readonly PerHost<List<EngineWebRequestWrapper>> underWay = new(static () => []);
    private static readonly PerHost<Routine?> routine = new();

    private static List<EngineWebRequestWrapper> UnderWay => underWay.Value;

    public static void Add(EngineWebRequestWrapper attempt)
    {
        if (routine.Value is { IsRunning: true })
        {
            UnderWay.Add(attempt);
            return;
        }

        // What a routine that was stopped left behind is nobody's business any more.
        UnderWay.Clear();
        UnderWay.Add(attempt);
        routine.Value = EngineTaskUtil.Runner.RunCoroutine(Watch());
    }

    private static IEnumerator Watch()
    {
        var over = new HashSet<EngineWebRequestWrapper>();
        while (UnderWay.Count > 0)
        {
            yield return null;

            // The end of an attempt may start others: they come to the end of the list, and their turn is the next frame.
            var count = UnderWay.Count;
            for (var i = 0; i < count; i++)
            {
                if (UnderWay[i].Step())
                {
                    over.Add(UnderWay[i]);
                }
            }

            if (over.Count > 0)
            {
                UnderWay.RemoveAll(over.Contains);
                over.Clear();
            }
        }
    }
}
