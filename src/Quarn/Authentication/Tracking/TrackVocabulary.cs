namespace Quarn.Authentication;

// What the steps of a sign-in are called where they are counted.

public enum TrackFlowState
{
    Refresh = 0,
    Connect = 1,
    ConnectFrictionless = 2,
    CreateConfirm = 3,
    FrictionlessChoice = 4,
    Create = 5,
    RecoverWithCredentials = 6,
    AccountRecovery = 7,
    Logout = 8,
    Verify = 9,
}

public enum TrackPromptAction
{
    View = 0,
    Cancel = 1,
    Submit = 2,
    Success = 3,
    Fail = 4,
    Resend = 5,
}

public enum TrackAuthCodeReason
{
    OptionalVerification = 0,
    LoginExisting = 1,
    SecurityChallenge = 2,
    UpdateEmail = 3,
}

public enum TrackEmailLinkReason
{
    OptionalVerification = 0,
    ManualVerification = 1,
}

public enum TrackQisAccount
{
    GameAccount = 0,
    UserAccount = 1,
}

/// <summary>Where the player was when an account was offered.</summary>
public enum TrackAuthenticationPromptSource
{
    TitleScreen = 0,
    SettingsPage = 1,
    FriendsList = 2,
    Inbox = 3,
    Interstitial = 4,
    LevelLeaderboard = 5,
    Ftue = 6,
}

public enum TrackSettingsAction
{
    Logout = 0,
    FacebookDisconnect = 1,
    EmailVerify = 2,
    EmailUpdate = 3,
    PasswordChange = 4,
}
