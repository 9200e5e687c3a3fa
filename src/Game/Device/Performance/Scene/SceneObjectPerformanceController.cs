using Spirefold.Engine;

namespace Spirefold;

using Level = KvPerformanceManager.DevicePerformanceLevel;

/// <summary>Shows objects on devices between two levels only; its own object when none is named.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class SceneObjectPerformanceController : PerformanceControllerBase
{
    [Authored] public Level MinDpl { get; set; } = Level.DPL_Lowest;

    [Authored] public Level MaxDpl { get; set; } = Level.DPL_High;

    [Authored] public SceneObject[] Targets { get; set; } = [];

    protected override void OnStart()
    {
        var level = GetDpl();
        foreach (var target in Targets is [] ? [SceneObject] : Targets)
        {
            target.Active = level >= MinDpl && level <= MaxDpl;
        }
    }
}
