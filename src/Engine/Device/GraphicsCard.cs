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
    private const int PackedFormatCount = 0x86A2;
    private const int PackedFormats = 0x86A3;

    // Every card of OpenGL 3.3 can read these.
    private static readonly string[] PlainFormats = ["RGB24", "ARGB4444", "RGBA4444", "RGB565", "Alpha8"];

    private static readonly (string Name, int Number)[] NamesOfPacked =
        [("ETC_RGB4", 0x8D64), ("ETC2_RGBA8", 0x9278), ("DXT1", 0x83F0), ("DXT5", 0x83F3), ("ASTC_4x4", 0x93B0), ("ASTC_5x5", 0x93B2)];

    private static unsafe delegate* unmanaged<void> flush;

    /// <summary>"None" without a window.</summary>
    public static GraphicsCard Current { get; private set; } = new("None", "None", "None", 0, 4096);

    /// <summary>Of those that games pack their textures in.</summary>
    public IReadOnlyList<string> TextureFormats { get; private init; } = [];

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
            GetNumber(driver, LargestTexture))
        {
            TextureFormats = [.. PlainFormats, .. FindPackedFormats(driver)],
        };
    }

    private static IEnumerable<string> FindPackedFormats(nint driver)
    {
        var numbers = GetNumbers(driver, PackedFormats, GetNumber(driver, PackedFormatCount));
        return NamesOfPacked.Where(f => numbers.Contains(f.Number)).Select(static f => f.Name);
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
    private static int GetNumber(nint driver, int name) => GetNumbers(driver, name, 1)[0];

    private static unsafe int[] GetNumbers(nint driver, int name, int count)
    {
        var read = (delegate* unmanaged<int, int*, void>)NativeLibrary.GetExport(driver, "glGetIntegerv");
        var takeError = (delegate* unmanaged<int>)NativeLibrary.GetExport(driver, "glGetError");
        var numbers = new int[Math.Max(count, 4)];
        fixed (int* first = numbers)
        {
            read(name, first);
        }

        takeError();
        return numbers;
    }
}
