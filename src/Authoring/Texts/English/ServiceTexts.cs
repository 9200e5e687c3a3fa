namespace Spirefold.Authoring;

/// <summary>What dialogs say of accounts, content, saving, and the player's opinion.</summary>
internal static class ServiceTexts
{
    public static void AddTo(TextBundle dialogs)
    {
        foreach (var (key, text) in Texts)
        {
            dialogs[key] = text;
        }
    }

    private static IReadOnlyDictionary<string, string> Texts => new Dictionary<string, string>
    {
        ["LocalSaveFailure_Dialog_Title"] = "Your city can't be saved",
        ["LocalSaveFailure_Dialog_Message"] = "The disk may be full. What you do now would be lost.",
        ["LocalSaveFailure_Dialog_Button"] = "Try again",
        ["Server_Rollback_Dialog_Title"] = "A step back",
        ["Server_Rollback_Dialog_Message"] = "The game server has an earlier state of your city. We go on from there.",
        ["Server_Rollback_Dialog_Button"] = "Okay",
        ["CityName1"] = "Gull Bay",
        ["CityName2"] = "Fern Hill",
        ["CityName3"] = "Pebble Cove",
        ["CityName4"] = "Willow Bank",
        ["CityName5"] = "Sunny Shore",
        ["CityName6"] = "Clover Point",
        ["CityName7"] = "Otter Creek",
        ["CityName8"] = "Maple Harbor",
        ["RefusedName_Title"] = "Not this name, please",
        ["RefusedName_Body"] = "Other players will read it, and it could hurt somebody. You'll surely find a nicer one.",
        ["RefusedName_Button"] = "Another name",

        ["Compliance_Suspended_Title"] = "Your account is suspended",
        ["Compliance_Suspended_Body"] = "We are sorry. Our support will look at it with you: please give them your number.",
        ["Compliance_PendingDeletion_Title"] = "Your account will be deleted",
        ["Compliance_PendingDeletion_Body"] = "You asked for it. Until then you can change your mind.",
        ["Compliance_Deleted_Title"] = "Your account is deleted",
        ["Compliance_Deleted_Body"] = "All that belonged to it is gone.",

        ["AuthError_ChannelFailedLoginFacebook"] = "The social network did not let you in.",
        ["AuthError_ChannelFailedLoginEmail"] = "Your city can't be sent to the server just now. Please try again.",
        ["AuthError_ChannelFailedLoginSso"] = "The other game did not let you in.",
        ["AuthError_InvalidEmailAddress"] = "This isn't an e-mail address.",
        ["AuthError_AuthMethodAlreadyAttachedFacebook"] = "This profile belongs to another city.",
        ["AuthError_AuthMethodAlreadyAttachedEmail"] = "This e-mail address belongs to another city.",
        ["AuthError_Unknown"] = "That did not work. Please try again later.",

        ["DLC_Dialog_Header_Unknown"] = "Something went wrong",
        ["DLC_Dialog_Header_OutOfContent"] = "One moment",
        ["DLC_Dialog_Header_OutOfStorage"] = "No room left",
        ["DLC_Dialog_Header_Offline"] = "No connection",
        ["DLC_Dialog_Header_EndOfContent"] = "You have seen it all",
        ["DLC_Dialog_Header_RestartRequired"] = "News!",
        ["DLC_Dialog_OutOfContent_Downloading"] = "The next part is on its way.",
        ["DLC_Dialog_OutOfContent_Restart"] = "The next part is here. The game restarts with it.",
        ["DLC_Dialog_EndOfContent_Online"] = "We are building more of it.",
        ["DLC_Dialog_EndOfContent_Offline"] = "Connect to see whether there is more.",
        ["DLC_Dialog_Generic_Restart"] = "Restart",
        ["DLC_Dialog_Generic_Ok"] = "Okay",

        ["Rating_Prompt_Title"] = "What could be better?",
        ["Rating_Feedback_Title"] = "Do you like your city?",
        ["Rating_Prompt_Desc"] = "Give it some stars.",
        ["Rating_Prompt_Submit"] = "Send",
        ["Rating_Prompt_Cancel"] = "Not now",
        ["Rating_Feedback_Desc"] = "Tell us, and we will see to it.",
        ["Rating_Feedback_Submit"] = "Send",
        ["Rating_Feedback_Option1"] = "It is too slow",
        ["Rating_Feedback_Option2"] = "It is too difficult",
        ["Rating_Feedback_Option3"] = "There is too little to do",
        ["Rating_Feedback_Option4"] = "Something does not work",
        ["Rating_Feedback_Option5"] = "Something else",

        ["Push_Notif_Soft_Prompt_Title"] = "Shall we call you?",
        ["Push_Notif_Soft_Prompt_Default_Message"] = "We can tell you when your purse is full.",
        ["Push_Notif_Soft_Prompt_LevelPrompt2_Message"] = "We can tell you when a project is ready.",
        ["Push_Notif_Soft_Prompt_LevelPrompt3_Message"] = "We can tell you when a game is on.",
        ["Push_Notif_Soft_Prompt_Incentive_Message"] = "Say yes, and get something for it.",
        ["Push_Notif_Soft_Prompt_Submit"] = "Yes, please",
        ["Push_Notif_Soft_Prompt_Cancel"] = "No, thanks",
    };
}
