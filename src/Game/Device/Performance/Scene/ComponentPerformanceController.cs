using Spirefold.Engine;

namespace Spirefold;

using Level = KvPerformanceManager.DevicePerformanceLevel;

/// <summary>Enables components on devices between two levels only.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class ComponentPerformanceController : PerformanceControllerBase
{
    [Authored] public Level MinDpl { get; set; } = Level.DPL_Lowest;

    [Authored] public Level MaxDpl { get; set; } = Level.DPL_High;

    [Authored] public Component?[] Components { get; set; } = [];

    protected override void OnStart()
    {
        var level = GetDpl();
        foreach (var component in Components)
        {
            if (component is { } switched && switched != null)
            {
                switched.Enabled = level >= MinDpl && level <= MaxDpl;
            }
        }
    }
}
