namespace Quarn.Authentication;

/// <summary>A page that only people can answer. The game shows it and says how it ended.</summary>
public abstract class CaptchaChallengeFlowBase
{
    public abstract Uri? CaptchaUrl { get; }

    public abstract void Cancel();

    public abstract void Fail(CaptchaChallengeFlowError error);

    /// <param name="token">What the page gave for the answer.</param>
    public abstract void CompleteChallenge(string? token);
}

public enum CaptchaChallengeFlowError
{
    Internal = -1,
    Network = -2,
    Cancel = -3,
    NotSupported = -4,
    Preconditions = -5,
}
