using Spirefold.Engine;

namespace Spirefold;

public static class PlayerPrefsUtils
{
    /// <summary>For changes that are not worth stopping for when the disk refuses them.</summary>
    /// <param name="trackingString">Says who saves, in the breadcrumb that a failure leaves.</param>
    public static void Save(string trackingString)
    {
        try
        {
            Preferences.Save();
        }
        catch (PreferencesException)
        {
            KvCrashReportingManager.LeaveBreadcrumb("PlayerPrefsUtils", $"Save Exception from {trackingString}");
        }
    }
}
