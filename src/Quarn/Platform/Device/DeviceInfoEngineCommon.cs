using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Quarn.Core.Platform;

/// <summary>What the engine answers in the same way everywhere. What a derived class does not answer is unknown.</summary>
public abstract class DeviceInfoEngineCommon : DeviceInfoWrapper
{
    private const string deviceIdKey = "Quarn_Core_EngineUtil_DeviceInfo_DeviceUniqueIdentifierKey";

    private protected DeviceInfoEngineCommon()
        : base(new DeviceInfoDefault())
    {
    }

    public override string? PersistentDataPath => DataFolder.Path;

    /// <summary>Made at the first start and kept in the preferences.</summary>
    public override string? DeviceUniqueIdentifier => Preferences.GetText(deviceIdKey, null) ?? CreateIdentifier();

    private static string CreateIdentifier()
    {
        var identifier = Guid.NewGuid().ToString();
        try
        {
            Preferences.Set(deviceIdKey, identifier);
            Preferences.Save();
        }
        catch (PreferencesException e)
        {
            Log<DeviceInfoEngineCommonLog>.Error(
                e,
                "msg=\"Caught exception\" class=\"DeviceInfoEngineCommon\" key=\"{0}\" value=\"{1}\"",
                deviceIdKey,
                identifier);
        }

        return identifier;
    }
}
