using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Quarn.Core.Platform;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The game's view of the clock, and ids made of chance.</summary>
/// <remarks>Values of decoded JSON are read with the getters of <see cref="Quarn.Core.Util.CollectionsUtil"/>.</remarks>
public static class QuarnUtil
{
    private const int PasswordSize = 32;
    private const string PasswordChars = "bcdfghjkmnpqrstv";

    private static readonly PerHost<int> Offset = new(static () => 0);

    /// <summary>Seconds by which the game's clock is ahead of the device's.</summary>
    public static int CurrentTimeOffset
    {
        get => Offset.Value;
        set => Offset.Value = value;
    }

    public static DateTime CurrentTime => Clock.Now.DateTime.AddSeconds(CurrentTimeOffset);

    public static DateTime CurrentUTCTime => Clock.UtcNow.UtcDateTime.AddSeconds(CurrentTimeOffset);

    public static long CurrentUnix => ToUnixTime(CurrentUTCTime);

    /// <summary>The nearest whole second since 1970.</summary>
    public static long ToUnixTime(DateTime date) => (long)Math.Round((date.ToUniversalTime() - DateTime.UnixEpoch).TotalSeconds, MidpointRounding.ToEven);

    /// <summary>Of the operating system, the largest first; empty when it doesn't tell.</summary>
    public static int[] GetVersionNumbers() => GetVersionNumbers(Device.OperatingSystem);

    internal static int[] GetVersionNumbers(string system)
    {
        var version = system.Split(' ').FirstOrDefault(static part => part.Length > 0 && char.IsAsciiDigit(part[0])) ?? "";
        return [.. version.Split('.').Select(static n => n.TakeWhile(char.IsAsciiDigit).ToArray()).TakeWhile(static n => n.Length > 0).Select(static n => int.Parse(n, CultureInfo.InvariantCulture))];
    }

    public static string GetMd5Hash(string input) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(input)));

    /// <summary>Made of the device and the moment, in the letters of a password.</summary>
    public static string GenerateDeviceAndTimeHashGuid()
    {
        var digest = MD5.HashData(Encoding.UTF8.GetBytes(string.Create(CultureInfo.InvariantCulture, $"{DeviceInformation.Get().DeviceUniqueIdentifier}{CurrentTime.Ticks}")));
        return string.Concat(digest.Select(static b => $"{PasswordChars[b >> 4]}{PasswordChars[b & 15]}"));
    }

    public static string GeneratePsuedoGuid() => RandomNumberGenerator.GetString(PasswordChars, PasswordSize);
}
