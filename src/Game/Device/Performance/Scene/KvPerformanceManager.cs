/*
 * Passes calls from scene components on to the PerformanceSystem that ModelRoot holds, so levels
 * and the graveyard are kept there and not here.
 */
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The way from objects of the scene to the performance system.</summary>
public class KvPerformanceManager : Component
{
    /// <summary>
    /// Ordered from slowest to fastest: controllers compare levels with &lt; and &lt;=, and
    /// DebugDplOverride saves the number.
    /// </summary>
    public enum DevicePerformanceLevel
    {
        DPL_Lowest = 0,
        DPL_Low = 1,
        DPL_LowMediumHybrid = 2,
        DPL_Medium = 3,
        DPL_High = 4,
        /// <summary>
        /// Stands for no override; ranges ending at DPL_High exclude it.
        /// </summary>
        DPL_UnAssigned = 5,
    }

    public PerformanceSystem PerformanceSystem { get; private set; } = null!;

    public DevicePerformanceLevel CurrentDevicePerfLevel => PerformanceSystem.CurrentDevicePerfLevel;

    public DevicePerformanceLevel GetDevicePerformanceLevel() => CurrentDevicePerfLevel;

    public bool ShouldUseLowResImpactText() => PerformanceSystem.ShouldUseLowResImpactText();

    public void CreateGraveyardObject() => PerformanceSystem.CreateGraveyardObject();

    public void DumpGraveyard() => PerformanceSystem.DumpGraveyard();

    public void KillObject(EngineObject obj, float delay = 0) => PerformanceSystem.KillObject(obj, delay);

    /// <summary>
    /// Until this has run, PerformanceSystem is null and the forwarding members throw.
    /// </summary>
    protected override void OnAwake() => PerformanceSystem = ModelRoot.Instance.PerformanceSystem;
}
