using System.Diagnostics;
using System.Globalization;
using System.Net.NetworkInformation;
using System.Reflection;
using System.Runtime.InteropServices;
using Microsoft.Win32;

namespace Spirefold.Engine;

/// <summary>Facts of the machine and of the program.</summary>
public static class Device
{
    private const double Megabyte = 1024 * 1024;

    public static string Model { get; } = $"PC {RuntimeInformation.OSArchitecture}";

    public static string Manufacturer => "PC";

    public static string Name => Environment.MachineName;

    public static string OperatingSystem => RuntimeInformation.OSDescription;

    /// <summary>0 where the system doesn't tell.</summary>
    public static int ProcessorMHz { get; } = FindProcessorMHz();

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

    private static int FindProcessorMHz()
    {
        const string Facts = "/proc/cpuinfo";
        if (System.OperatingSystem.IsWindows())
        {
            return Registry.GetValue(@"HKEY_LOCAL_MACHINE\HARDWARE\DESCRIPTION\System\CentralProcessor\0", "~MHz", null) is int speed ? speed : 0;
        }

        var line = File.Exists(Facts) ? File.ReadLines(Facts).FirstOrDefault(static l => l.StartsWith("cpu MHz", StringComparison.Ordinal)) : null;
        return float.TryParse(line?[(line.IndexOf(':') + 1)..], CultureInfo.InvariantCulture, out var found) ? (int)found : 0;
    }
}
