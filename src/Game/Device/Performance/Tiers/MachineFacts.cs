using Spirefold.Engine;

namespace Spirefold;

/// <summary>What rules may ask about the machine.</summary>
/// <param name="Model">As in records of devices.</param>
/// <param name="Platform">"Linux", "Windows" or "MacOS".</param>
/// <param name="MemoryMB">Of the whole machine.</param>
/// <param name="GraphicsName">"None" without a window.</param>
/// <param name="GraphicsMemoryMB">A quarter of the machine's memory when the card doesn't tell.</param>
/// <param name="ShaderLevel">What the card's programs can do.</param>
public sealed record MachineFacts(string Model, string Platform, int MemoryMB, string GraphicsName, int GraphicsMemoryMB, int ShaderLevel)
{
    public static MachineFacts OfThisMachine => new(
        QuarnConstants.DeviceName,
        OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "MacOS" : "Linux",
        (int)Device.MemoryMB,
        GraphicsCard.Current.Name,
        GraphicsCard.Current.MemoryMB,
        GraphicsCard.Current.ShaderLevel);

    internal Dictionary<string, object?> ToInputs() => new()
    {
        ["DeviceModel"] = Model,
        ["IsEditor"] = false,
        ["Platform"] = Platform,
        ["SysMemMB"] = MemoryMB,
        ["GpuMemMB"] = GraphicsMemoryMB,
        ["GpuName"] = GraphicsName,
        ["ShaderLevel"] = ShaderLevel,
        ["IosGen"] = 0,
    };
}
