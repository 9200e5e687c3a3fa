using Quarn.Core.Platform;
using Quarn.Content.QLocalization;

namespace Spirefold;

/// <summary>What nearly every feature calls: texts, and the arrangement and search of scene objects.</summary>
public static partial class GameHelper
{
    public const string PlatformId = "Android";

    private const double Semitone = 1.05946;

    /// <summary>The name that the player chose, or one for everybody who has chosen none.</summary>
    public static string GetValidPlayerName() => GetValidPlayerName(ModelRoot.InstanceOrNull?.LocalPlayerInfo.Blob);

    public static string GetValidPlayerName(PlayerBlob? blob) => blob?.PlayerName.Value ?? T(DefaultPlayerName);

    /// <summary>The device's language. Simplified Chinese has one code, whatever the region.</summary>
    public static string GetValidatedDeviceLocaleCode() => Validate(DeviceLocale.GetDeviceLocaleCode());

    public static DateTime UnixTimeStampToDateTime(double unixTimeStamp) => DateTime.UnixEpoch.AddSeconds(unixTimeStamp).ToLocalTime();

    /// <summary>The pitch of a degree of the major scale, from 0 to 7 for a whole octave.</summary>
    public static float ShiftAudioPitch(int degree) => (float)Math.Pow(Semitone, degree switch
    {
        <= 2 => 2 * degree,
        <= 6 => (2 * degree) - 1,
        _ => 12,
    });

    public static void Raise(Action? action) => action?.Invoke();

    public static void Raise<T>(Action<T>? action, T argument) => action?.Invoke(argument);

    public static T Raise<T>(Func<T>? function, T defaultValue) => function is null ? defaultValue : function();

    internal static string Validate(string localeCode)
    {
        var lower = localeCode.ToLowerInvariant();
        return lower.StartsWith("zh", StringComparison.Ordinal) && lower.Contains("hans", StringComparison.Ordinal) ? "zh_hans" : localeCode;
    }
}
