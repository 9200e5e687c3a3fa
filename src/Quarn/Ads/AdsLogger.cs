using Spirefold.Engine;

namespace Quarn.Ads;

/// <summary>Turns the native library's own log on.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public static class AdsLogger
{
    private static readonly PerHost<bool> IsEnabled = new();

    public static bool Enabled
    {
        get => IsEnabled.Value;
        set
        {
            IsEnabled.Value = value;
            NativeInterface.Call("enableLog", value);
        }
    }

    public static bool MemoryLogEnabled
    {
        set => NativeInterface.Call("enableMemoryLog", value);
    }
}
