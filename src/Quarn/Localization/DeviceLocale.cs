using Spirefold.Engine;

namespace Quarn.Content.QLocalization;

/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public static class DeviceLocale
{
    /// <summary>In the form en_US; a script counts to the region.</summary>
    public static string GetDeviceLocaleCode()
    {
        using var locale = NativeBridge.CallStatic<NativeObject>("java/util/Locale", "getDefault");
        var code = (locale?.Call<string>("toString") ?? "").Replace('-', '_').ToLowerInvariant();
        var language = code.IndexOf('_') is >= 0 and var end ? end : code.Length;
        return code[..language] + code[language..].ToUpperInvariant();
    }
}
