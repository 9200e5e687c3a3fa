namespace Quarn.Authentication;

/// <summary>Why a code that the player typed is no good.</summary>
public enum AuthSecretError
{
    Unknown = 0,
    Invalid = 1,
    NotFound = 2,
    Inactive = 3,
    ServerInternal = 4,

    /// <summary>Too old, or tried too often. Unless the address was to change, a new one is on its way.</summary>
    Expired = 5,
    Cancel = 6,
    Preconditions = 7,
    RequestDenied = 8,
    InvalidEmailAddress = 9,
    UndeliverableEmailAddress = 10,
}
