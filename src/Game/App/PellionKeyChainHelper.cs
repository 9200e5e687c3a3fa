/*
 * Passes each request on to a native class by the names of its methods. On the desktop
 * PellionSharedFiles answers under that class name.
 */
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Reads and writes developer overrides, which a native class keeps outside the game's own data.</summary>
public static class PellionKeyChainHelper
{
    private const string ClassName = "com.quarn.pellion.SharedFiles";

    /// <summary>
    /// A static constructor runs before the first use of the class, so the name is registered
    /// before any call needs it.
    /// </summary>
    static PellionKeyChainHelper() => NativeBridge.Register<PellionSharedFiles>(ClassName);

    /// <summary>
    /// The answer is a text. Anything but exactly "true", null included, counts as not active.
    /// </summary>
    public static bool Pellion_GetOverrideStatus(string key) => Call<string>("DoesSharedFileExist", key) == "true";

    public static string? Pellion_GetOverrideValue(string key) => Call<string>("ReadFileFromSharedContext", key);

    public static void Pellion_SetOverride(bool active, string value, string key)
    {
        if (active)
        {
            Call<object>("WriteFileToSharedContext", key, value);
        }
        else
        {
            // Switching off removes the entry, and value is ignored.
            Call<object>("RemoveSharedFile", key);
        }
    }

    private static T? Call<T>(string method, params string[] arguments)
    {
        // The context goes first and the other arguments follow in their order, as the called
        // methods expect. It is released once the call has returned.
        using var context = NativeBridge.Activity.Call<NativeObject>("getApplicationContext");
        return NativeBridge.CallStatic<T>(ClassName, method, [context, .. arguments]);
    }
}
