using System.Runtime.InteropServices;

namespace Spirefold.Engine;

/// <summary>Facts of the graphics card that draws the window.</summary>
public sealed record GraphicsCard(string Name, string Vendor, string Version, int MemoryMB, int MaxTextureSize)
{
    private const int VendorName = 0x1F00;
    private const int RendererName = 0x1F01;
    private const int VersionName = 0x1F02;
    private const int LargestTexture = 0x0D33;
    private const int DedicatedMemory = 0x9047;
    private const int FreeTextureMemory = 0x87FC;

    private static unsafe delegate* unmanaged<void> flush;

    /// <summary>"None" without a window.</summary>
    public static GraphicsCard Current { get; private set; } = new("None", "None", "None", 0, 4096);

    /// <summary>What shaders can do, on the scale that game data uses: 50 is all that this program needs.</summary>
    public int ShaderLevel => 50;

    /// <summary>A guess before there is a window to ask.</summary>
    internal static bool IsExpected =>
        !OperatingSystem.IsLinux() || (Directory.Exists("/dev/dri") && Environment.GetEnvironmentVariable("LIBGL_ALWAYS_SOFTWARE") is null or "" or "0");

    /// <summary>The processor draws, there is no card.</summary>
    public bool IsSoftware => Name.Contains("llvmpipe", StringComparison.OrdinalIgnoreCase) || Name.Contains("software", StringComparison.OrdinalIgnoreCase);

    /// <summary>Begins at once with what was drawn so far, instead of with the whole frame.</summary>
    internal static unsafe void Flush()
    {
        if (flush != null)
        {
            flush();
        }
    }

    /// <summary>Asks the driver; the window must be open.</summary>
    internal static unsafe void Read()
    {
        var library = OperatingSystem.IsWindows() ? "opengl32"
            : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL"
            : "libGL.so.1";
        if (!NativeLibrary.TryLoad(library, out var driver))
        {
            return;
        }

        flush = (delegate* unmanaged<void>)NativeLibrary.GetExport(driver, "glFlush");
        Current = new GraphicsCard(
            GetText(driver, RendererName),
            GetText(driver, VendorName),
            GetText(driver, VersionName),
            FindMemory(driver),
            GetNumber(driver, LargestTexture));
    }

    // Two makers tell, in kilobytes. Others mostly share the machine's own memory.
    private static int FindMemory(nint driver)
    {
        var known = Math.Max(GetNumber(driver, DedicatedMemory), GetNumber(driver, FreeTextureMemory)) / 1024;
        return known > 0 ? known : (int)(Device.MemoryMB / 4);
    }

    private static unsafe string GetText(nint driver, int name)
    {
        var read = (delegate* unmanaged<int, nint>)NativeLibrary.GetExport(driver, "glGetString");
        return Marshal.PtrToStringUTF8(read(name)) ?? "Unknown";
    }

    // A name that the driver does not know leaves the numbers at 0, and an error mark that must not surprise others.
    private static unsafe int GetNumber(nint driver, int name)
    {
        var read = (delegate* unmanaged<int, int*, void>)NativeLibrary.GetExport(driver, "glGetIntegerv");
        var takeError = (delegate* unmanaged<int>)NativeLibrary.GetExport(driver, "glGetError");
        var numbers = stackalloc int[4];
        numbers[0] = 0;
        read(name, numbers);
        takeError();
        return numbers[0];
    }
}
