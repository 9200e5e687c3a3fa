using Spirefold.Engine;

namespace Spirefold;

using Level = KvPerformanceManager.DevicePerformanceLevel;

/// <summary>Fits an object of the scene to what the device can do.</summary>
public abstract class PerformanceControllerBase : Component
{
    /// <summary>Goes by the level that the device was classified at, and not by the one that play has shown since.</summary>
    [Authored] public bool UseDefaultDpl { get; set; } = true;

    /// <summary>The highest before there is a game.</summary>
    protected Level GetDpl() => ModelRoot.InstanceOrNull?.PerformanceSystem?.GetDefaultOrCurrentDpl(UseDefaultDpl) ?? Level.DPL_High;
}
