namespace Spirefold;

/// <summary>Help pages and letters to the makers. No help desk is configured, so that asking for one fails.</summary>
public sealed class SupportDeskManager
{
    private const string CustomMetadata = "customMetadata";
    private const string Tags = "tags";

    public bool IsSupportDeskEnabled => true;

    public object SupportInstance => InitializeSupportDesk();

    public static object InitializeSupportDesk() => throw new NotImplementedException("The support SDK is not configured.");

    public void ShowFAQ() => InitializeSupportDesk();

    public void ShowConversation() => InitializeSupportDesk();

    /// <summary>What a help desk is told: which pages to show, and who asks.</summary>
    /// <param name="tags">Only pages that have them; null shows all.</param>
    /// <param name="tagOperator">How the tags belong together, such as "or".</param>
    /// <param name="isFeedback">The player has something to say, and no trouble.</param>
    public Dictionary<string, object> GetFAQConfig(string[]? tags, string tagOperator, bool isFeedback)
    {
        var config = new Dictionary<string, object>
        {
            [CustomMetadata] = new Dictionary<string, object>
            {
                [Tags] = new[] { QuarnConstants.SupportDeskGameTag, QuarnConstants.Platform },
                ["qid"] = ModelRoot.Instance.LocalPlayerInfo.Pid.Value.ToString(),
                ["Date of Last Purchase"] = "Todo",
                ["Lifetime Purchase Amount"] = "unknown",
                ["Premium Purchase Amount"] = "Todo",
                ["Install Date"] = "Todo",
                ["Premium Currency Total"] = "Todo",
                ["Last Played Date"] = QuarnUtil.CurrentUnix,
                ["Origin"] = isFeedback ? "feedback" : "ticket",
            },
        };
        if (tags is not null)
        {
            config["withTagsMatching"] = new Dictionary<string, object> { ["operator"] = tagOperator, [Tags] = tags };
        }

        return config;
    }
}
