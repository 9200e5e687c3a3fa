using Spirefold.Engine;

namespace Quarn.Core.Platform;

/// <summary>For tools that run the engine without a device: its screen and memory, and nothing else. Whoever wants it installs it.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class DeviceInfoEngineEditor : DeviceInfoEngineCommon
{
    public override Platform Platform => Platform.Android;

    public override double DeviceMemoryMB => Device.MemoryMB;

    public override double CurrentMemoryMB => GC.GetTotalMemory(forceFullCollection: false) / 1024.0 / 1024.0;

    public override int ScreenHeight => Screen.Height;

    public override int ScreenWidth => Screen.Width;

    public override double ScreenDpi => Screen.Density;
}
