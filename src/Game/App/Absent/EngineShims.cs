using Spirefold.Engine;

namespace Spirefold;

// Facts of the device under other names. Offered to other programs: the game asks the engine itself.

public static class KvPlugin
{
    public static string GetBundleVersion() => Device.ApplicationVersion;

    public static string GetManufacturer() => "";

    public static string GetModel() => QuarnConstants.DeviceName;
}

public static class KvUIHelper
{
    public static bool IsTablet => UIHelper.IsTablet;

    public static bool IsLandscape => false;

    public static bool IsSmallDevice => false;
}

public static class KvQRuntime
{
    public static int GetOrDefault(string key, int defaultValue) => 0;

    public static List<T> GetList<T>(string key) => [];
}

public static class KvGameManager
{
    public static bool CloudSyncIsBusy => false;

    public static int ReloadCount => 0;
}

public sealed class KvDialog
{
    public string Name { get; set; } = "";

    public bool IsGameLocking => false;
}

public sealed class KvUIFollowTarget : Component
{
    [Authored] public Camera? Camera { get; set; }
}

public static class UIGameNotifications
{
    /// <summary>Nobody turns a desktop's screen on its side while he plays.</summary>
    public static event Action? OrientationChanged
    {
        add { }
        remove { }
    }
}
