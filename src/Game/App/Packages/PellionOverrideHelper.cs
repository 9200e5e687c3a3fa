/*
 * Answers whether an override is active and what it says, for the game server and for the
 * content's address. The device's overrides are read through PellionKeyChainHelper, by the keys in
 * PellionConstants. For the server, a debug switch in memory comes first. Callers ask for the
 * status before the value, as GetContentLocation does.
 */
using Quarn.Core.QLogger;

namespace Spirefold;

/// <summary>Whether a developer has pointed this device at another game server or content host, and at which.</summary>
public static class PellionOverrideHelper
{
    private static readonly LoggerBase Log = LoggerFactory.Instance.ForName(nameof(PellionOverrideHelper));

    /// <summary>Takes the place of the device's own override.</summary>
    public static bool DebugIsPellionServerActive { get; set; }

    /// <summary>
    /// Counts only while DebugIsPellionServerActive is true.
    /// </summary>
    public static string DebugPellionTestServerTarget { get; set; } = "";

    public static bool IsOverrideActive(string key)
    {
        var isActive = PellionKeyChainHelper.Pellion_GetOverrideStatus(key);
        Log.Info("Pellion - Override {0} Active = {1}", key, isActive);
        return isActive;
    }

    public static string GetOverrideValue(string key)
    {
        // A null from the device becomes an empty text, so callers need no test for null. Ask
        // IsOverrideActive first: the desktop's store cannot read a key that has no file.
        var value = PellionKeyChainHelper.Pellion_GetOverrideValue(key) ?? "";
        Log.Info("Pellion - Override {0} Value = {1}", key, value);
        return value;
    }

    /// <summary>
    /// With the debug switch on, the device is not asked and nothing is logged.
    /// </summary>
    public static bool IsServerOverrideActive() => DebugIsPellionServerActive || IsOverrideActive(PellionConstants.ServerOverride);

    public static string GetServerOverrideValue() =>
        DebugIsPellionServerActive ? DebugPellionTestServerTarget : GetOverrideValue(PellionConstants.ServerOverride);

    /// <summary>Asks the device alone, and writes no line about it.</summary>
    public static bool CheckAndGetServerOverrideValue(out string serverOverride)
    {
        var isActive = PellionKeyChainHelper.Pellion_GetOverrideStatus(PellionConstants.ServerOverride);
        // The value is read only when the override is active; otherwise the result is false and
        // the text empty.
        serverOverride = isActive ? PellionKeyChainHelper.Pellion_GetOverrideValue(PellionConstants.ServerOverride) ?? "" : "";
        return isActive;
    }

    public static bool IsDLCPathOverrideActive() => IsOverrideActive(PellionConstants.DlcOverride);

    public static string GetDLCPathOverrideValue() => GetOverrideValue(PellionConstants.DlcOverride);
}
