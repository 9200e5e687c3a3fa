namespace Quarn.Authentication;

/// <summary>Why nobody was signed in.</summary>
public sealed record LoginErrorInfo(LoginError LoginError);

public enum LoginError
{
    Unknown = 0,
    Preconditions = 1,
    SecuringCanceledLogin = 4,
    NoLoginAvailable = 7,
    NoConnection = 11,
    AccountNotFound = 15,
    RequestDenied = 19,
    InvalidInstallCredentials = 20,
}
