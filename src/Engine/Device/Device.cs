using System.Diagnostics;
using System.Net.NetworkInformation;
using System.Reflection;
using System.Runtime.InteropServices;

namespace Spirefold.Engine;

/// <summary>Facts of the machine and of the program.</summary>
public static class Device
{
    private const double Megabyte = 1024 * 1024;

    public static string Model { get; } = $"PC {RuntimeInformation.OSArchitecture}";

    public static string Manufacturer => "PC";

    public static string Name => Environment.MachineName;

    public static string OperatingSystem => RuntimeInformation.OSDescription;

    public static double MemoryMB => GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / Megabyte;

    /// <summary>What this program holds.</summary>
    public static double UsedMemoryMB
    {
        get
        {
            using var self = Process.GetCurrentProcess();
            return self.WorkingSet64 / Megabyte;
        }
    }

    public static double FreeMemoryMB
    {
        get
        {
            var memory = GC.GetGCMemoryInfo();
            return Math.Max(0, memory.TotalAvailableMemoryBytes - memory.MemoryLoadBytes) / Megabyte;
        }
    }

    /// <summary>"LAN", or "None" without a network.</summary>
    public static string ConnectionType => NetworkInterface.GetIsNetworkAvailable() ? "LAN" : "None";

    /// <summary>Numbers joined by dots.</summary>
    public static string ApplicationVersion { get; } =
        (Assembly.GetEntryAssembly() ?? typeof(Device).Assembly).GetName().Version?.ToString(3) ?? "0.0.0";

    public static string EngineVersion { get; } = typeof(Device).Assembly.GetName().Version?.ToString(3) ?? "0.0.0";
}
