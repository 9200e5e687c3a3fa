namespace Spirefold;

/// <summary>Help pages and letters to the makers. No help desk is configured, so that asking for one fails.</summary>
public sealed class SupportDeskManager
{
    public bool IsSupportDeskEnabled => true;

    public object SupportInstance => InitializeSupportDesk();

    public static object InitializeSupportDesk() => throw new NotImplementedException("The support SDK is not configured.");

    public void ShowFAQ() => InitializeSupportDesk();

    public void ShowConversation() => InitializeSupportDesk();
}
