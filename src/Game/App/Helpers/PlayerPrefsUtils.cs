using Quarn.Core.Tasks;
using Spirefold.Engine;

namespace Spirefold;

public static class PlayerPrefsUtils
{
    /// <summary>For changes that are not worth stopping for: a worker writes them, and the disk may refuse.</summary>
    /// <param name="trackingString">Says who saves, in the breadcrumb that a failure leaves.</param>
    public static void Save(string trackingString) => _ = SaveBehind(trackingString);

    private static async Task SaveBehind(string trackingString)
    {
        try
        {
            await TaskUtil.RunOnWorker(Preferences.Save);
        }
        catch (PreferencesException)
        {
            KvCrashReportingManager.LeaveBreadcrumb("PlayerPrefsUtils", $"Save Exception from {trackingString}");
        }
    }
}
