/*
 * Moves the tints of graphics towards their targets over time, through one shared list. Start
 * enters a fade or sets the tint at once, and each call of Advance works out the tint from the
 * time passed and drops what is finished or destroyed.
 */
namespace Spirefold.Engine;

/// <summary>The tints that are on their way to another colour.</summary>
internal static class TintFade
{
    private static readonly List<(Graphic Graphic, Color From, Color To, double Start, float Seconds)> Running = [];

    public static void Start(Graphic graphic, Color target, float seconds)
    {
        // Two fades of one graphic would overwrite each other's tint. The new one starts from the
        // tint reached so far.
        Running.RemoveAll(f => ReferenceEquals(f.Graphic, graphic));
        if (seconds <= 0)
        {
            graphic.Tint = target;
        }
        else if (graphic.Tint != target)
        {
            Running.Add((graphic, graphic.Tint, target, Clock.Real, seconds));
        }
    }

    public static void Clear() => Running.Clear();

    public static void Advance()
    {
        // Backwards, so that removing an entry doesn't shift those still to be visited.
        for (var i = Running.Count - 1; i >= 0; i--)
        {
            var (graphic, from, to, start, seconds) = Running[i];
            var progress = (float)((Clock.Real - start) / seconds);
            if (!graphic.IsDestroyed)
            {
                graphic.Tint = progress >= 1 ? to : Color.Lerp(from, to, progress);
            }

            if (progress >= 1 || graphic.IsDestroyed)
            {
                Running.RemoveAt(i);
            }
        }
    }
}
