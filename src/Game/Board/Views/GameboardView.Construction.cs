namespace Spirefold;

public abstract partial class GameboardView
{
    private const float ShortestConstruction = 0.1f;

    /// <summary>Begins as soon as the site stands. What a merge leaves takes far longer than its own record says, and is to be seen all that time.</summary>
    protected static void ScheduleGrowth(Data entry) => Timeline.RealtimeInstance.Insert(0, new ConstructionPhase(entry));

    /// <summary>Lets a building site grow for as long as the building takes from now on.</summary>
    private sealed class ConstructionPhase(Data data) : ITimelineAction
    {
        public void TimelineAction()
        {
            if (data is { Go: { } go, Tile: { } tile } && go != null && go.Get<ConstructionState>() is { } site)
            {
                var left = (float)(tile.ConstructionTime - ModelRoot.Instance.TimeContext.UtcNow).TotalSeconds;
                site.ConstructionTime = MathF.Max(ShortestConstruction, left);
                site.Construct();
            }
        }

        public string DebugString() => data.Tile?.ZoneType(Database).ToString() ?? "";
    }
}
