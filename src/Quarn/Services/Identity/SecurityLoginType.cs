namespace Quarn.Qdk.Services.Identity;

/// <summary>A way to answer a <see cref="SecurityChallengeInfo"/>.</summary>
public enum SecurityLoginType
{
    QuarnEmailAuth = 0,
    QuarnEmailPassword = 1,
    Facebook = 2,
    Captcha = 3,
}
