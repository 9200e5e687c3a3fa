using Quarn.Core.QLogger;
using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

/// <summary>The words under which the steps of a sign-in are counted, each table in its enumeration's order.</summary>
internal static class TrackText
{
    private static readonly Dictionary<Type, (string[] Texts, string Unknown)> Tables = new()
    {
        [typeof(AuthenticationMethod)] = (
            ["sso", "email", "email", "email", "phone", "facebook_auth", "apple_auth", "google_auth", "tarn9_anon", "siwa_auth", "line"], "unknown_auth"),
        [typeof(TrackFlowState)] = (
            [
                "refresh", "connect", "connect_frictionless", "create_confirm", "frictionless_choice", "create", "recover_with_creds", "account_recovery",
                "logout", "verify",
            ],
            "unknown_state"),
        [typeof(TrackPromptAction)] = (["view", "cancel", "submit", "success", "fail", "resend"], "unknown_action"),
        [typeof(TrackAuthCodeReason)] = (
            ["verification", "verification_existing", "security_challenge", "email_update"], "unknown_auth_code_reason"),
        [typeof(TrackEmailLinkReason)] = (["verification", "manual_verification"], "unknown_email_link_reason"),
        [typeof(TrackQisAccount)] = (["game_account", "user_account"], "unknown_qis_account"),
        [typeof(SecurityMethodChoice)] = (["facebook_auth", "auth_code", "password", "captcha"], "unknown_security_method_choice"),
        [typeof(TrackAuthenticationPromptSource)] = (
            ["title_screen", "settings_page", "friends_list", "inbox", "interstitial", "level_leaderboard", "ftue"],
            "unknown_authentication_prompt_source"),
        [typeof(TrackSettingsAction)] = (
            ["logout", "fb_disconnect", "email_verify", "email_update", "password_change"], "unknown_settings_action"),
        [typeof(TrackMigrateState)] = (["assign", "login", "migrate", "roll_back"], "unknown_migrate_state_choice"),
        [typeof(TrackMigrateInfo)] = (["tarn_9", "initiate", "fail", "fall_back", "success", "qis", ""], "unknown_migrate_info_choice"),
        [typeof(TrackMigrateSource)] = (["anon", "fb", "new_install", ""], "unknown_migrate_source_choice"),
        [typeof(TrackMigrateAction)] = (["view", "click", "success", "fail"], "unknown_migrate_action_choice"),
    };

    public static string Of<T>(T value)
        where T : struct, Enum
    {
        var (texts, unknown) = Tables[typeof(T)];
        return texts.ElementAtOrDefault(Convert.ToInt32(value)) ?? Unexpected(value, unknown);
    }

    /// <summary>Reports a value that no enumeration has.</summary>
    public static TText Unexpected<T, TText>(T value, TText text)
        where T : struct, Enum
    {
        Log<AuthenticationFlowTracking>.Error("Unexpected " + typeof(T).Name + ": {0}", value);
        return text;
    }
}
