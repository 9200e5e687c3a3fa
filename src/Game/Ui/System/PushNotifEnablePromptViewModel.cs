using Quarn.Content.QLocalization;
using Quarn.Core.Util;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Asks whether messages are welcome, before the device itself asks. A template sets what it shows. Desktops get no push messages, so that
/// nothing here opens it.
/// </summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class PushNotifEnablePromptViewModel : ViewModelBase
{
    public enum PNSoftPromptType
    {
        Recurring = 0,
        LevelPrompt1 = 1,
        LevelPrompt2 = 2,
        LevelPrompt3 = 3,
    }

    public enum IncentiveChestState
    {
        Available = 0,
        Claimed = 1,
    }

    [Authored] public PNSoftPromptType ImageOption { get; set; }

    [Authored] public int GoldIncentiveAmount { get; set; }

    [Authored] public IncentiveChestState CurrentChestState { get; set; }

    public IncentiveChestState IncentiveChest => CurrentChestState;

    public bool IsIncentiveChestAvailable => false;

    public string PushNotifSoftPromptTitleText => "Push_Notif_Soft_Prompt_Title";

    public string PushNotifSoftPromptMessageText => ImageOption switch
    {
        PNSoftPromptType.LevelPrompt2 => "Push_Notif_Soft_Prompt_LevelPrompt2_Message",
        PNSoftPromptType.LevelPrompt3 => "Push_Notif_Soft_Prompt_LevelPrompt3_Message",
        _ => "Push_Notif_Soft_Prompt_Default_Message",
    };

    public string PushNotifSoftPromptIncentiveMessageText => "Push_Notif_Soft_Prompt_Incentive_Message";

    public string PushNotifSoftPromptSubmitLocText => "Push_Notif_Soft_Prompt_Submit";

    public string PushNotifSoftPromptCancelLocText => "Push_Notif_Soft_Prompt_Cancel";

    public string PushNotifSoftPromptIncentiveAmount => ConvertInvariant.ToString(GoldIncentiveAmount);

    public LocalizerToken IncentiveGold => GameHelper.TK("Items", "gold", GoldIncentiveAmount);
}
