using Spirefold.Engine;

namespace Schedulers;

/// <summary>Runs on game time, which stands still while the game is paused.</summary>
public sealed class EngineSimulationTimeScheduler : Spirefold.UnsortedListScheduler
{
    public override TimeSpan Elapsed => TimeSpan.FromSeconds(Clock.Game);
}

/// <summary>Runs on real time.</summary>
public sealed class EngineRealtimeScheduler : Spirefold.UnsortedListScheduler
{
    public override TimeSpan Elapsed => TimeSpan.FromSeconds(Clock.Real);
}
