namespace Spirefold;

/// <summary>Nobody delivers push messages to a desktop.</summary>
internal sealed class DesktopPush
{
    public static void _RegisterForFCM(object activity, string callbackKey) => Engine.MainThread.Post(() => QuarnCallbackHelper.HandleCallbacks(
        $$"""{"callbackKey":"{{callbackKey}}","responseError":"Push messages are not available on this device."}"""));
}
